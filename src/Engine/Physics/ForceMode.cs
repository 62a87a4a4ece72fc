namespace Dova.Engine.Physics;

/// <summary>What the vector of a push means.</summary>
public enum ForceMode
{
    /// <summary>Newtons over the step.</summary>
    Force,

    /// <summary>Metres a second squared over the step, whatever the mass.</summary>
    Acceleration,

    /// <summary>Newton seconds at once.</summary>
    Impulse,

    /// <summary>Metres a second at once, whatever the mass.</summary>
    VelocityChange,
}
