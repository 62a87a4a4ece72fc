namespace Weftline;

/// <summary>Tells a tool that the field holds a curve's pitch, heading and bank.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class RacetrackCurveAnglesAttribute : Attribute;

/// <summary>Tells a tool that the field holds a curve's length.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class RacetrackCurveLengthAttribute : Attribute;
