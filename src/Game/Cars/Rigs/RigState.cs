namespace Dova.Core.Cars;

/// <summary>What the features of a rig tell each other.</summary>
public sealed class RigState
{
    /// <summary>The rider pushes off with his foot and doesn't lean meanwhile.</summary>
    public bool IsPushing;
    public bool IsLanding;
    public float PedalingSpeedMultiplier;
    public bool IsPedaling;

    /// <summary>-1 (left) to 1.</summary>
    public float CurrentLean;
}
