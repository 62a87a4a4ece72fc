namespace Dova.Engine;

/// <summary>Which tangents of a key have a weight of their own.</summary>
[Flags]
public enum WeightedMode { None = 0, In = 1, Out = 2, Both = 3 }

/// <summary>
/// A point that a curve runs through, with its slopes before and after. An infinite slope holds the earlier value until the next key.
/// A weight is the part of the way to the neighbour over which the slope pulls.
/// </summary>
public record struct Keyframe(float Time, float Value, float InTangent = 0, float OutTangent = 0,
    WeightedMode WeightedMode = WeightedMode.None, float InWeight = 0, float OutWeight = 0);
