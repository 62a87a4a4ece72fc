namespace Dova.Common;

/// <summary>Says that a whole number is the index of a layer.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class LayerAttribute : Attribute;
