namespace Weftline;

/// <summary>The distance at which the spaced parts below it repeat. One rhythm a slot runs on from copy to copy.</summary>
public sealed class RacetrackSpacingGroup : Component
{
    /// <summary>The slot, 0 to 15.</summary>
    public int Index;
    public float SpacingBefore = 10;
    public float SpacingAfter = 10;

    public float Spacing => SpacingBefore + SpacingAfter;

    /// <summary>A group with the same values that belongs to no object.</summary>
    public RacetrackSpacingGroup Clone() => new() { Index = Index, SpacingBefore = SpacingBefore, SpacingAfter = SpacingAfter };
}

/// <summary>A part that stands at regular distances along the track and is never bent.</summary>
public sealed class RacetrackSpaced : Component
{
    public bool IsVertical;

    /// <summary>The steepest bank and pitch in degrees at which it is placed.</summary>
    public float MaxZAngle = 90;
    public float MaxXAngle = 90;

    /// <summary>Moves outwards where the track is wider.</summary>
    public bool ApplyWidening;
}

/// <summary>Where the rhythm of one slot stands while the track is laid out.</summary>
public struct RacetrackSpacingGroupState
{
    public bool IsActive;

    /// <summary>Track distance at which the next slot begins.</summary>
    public float ZOffset;
    public float SpacingBefore;
    public float SpacingAfter;

    public readonly float Spacing => SpacingBefore + SpacingAfter;

    /// <summary>Moves on until the next item stands at the distance or beyond.</summary>
    internal void AdvanceTo(float z)
    {
        while (Spacing > 0 && ZOffset + SpacingBefore < z)
            ZOffset += Spacing;
    }
}
