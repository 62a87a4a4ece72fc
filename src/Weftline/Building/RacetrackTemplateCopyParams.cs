namespace Weftline;

/// <summary>All that shapes one copy of a template along the track.</summary>
sealed class RacetrackTemplateCopyParams
{
    /// <summary>The curve on which the copy starts.</summary>
    public required RacetrackCurve Curve { get; init; }
    public required RacetrackMeshTemplate Template { get; init; }

    /// <summary>Measured on the template that the curves name, also where an override replaces it.</summary>
    public required RacetrackMeshInfoCache.TemplateInfo TemplateInfo { get; init; }
    public required RacetrackPathSection PathSection { get; init; }
    public required RacetrackSpacingGroupState[] SpacingGroupStates { get; init; }
    public bool RemoveStartFaces { get; init; }
    public bool RemoveEndFaces { get; init; }
    public float ZScale { get; init; }

    public int CalcHash(IHasher hasher)
    {
        hasher.RoundedFloat(ZScale).Bool(RemoveStartFaces).Bool(RemoveEndFaces);
        PathSection.CalcHash(hasher);
        return hasher.Hash;
    }

    public int CalcSpacingGroupsHash(IHasher hasher)
    {
        foreach (var state in SpacingGroupStates)
            if (state.IsActive)
                hasher.Float(state.SpacingBefore).Float(state.SpacingAfter).RoundedFloat(state.ZOffset - PathSection.StartZ);
            else
                hasher.Int(0);
        return hasher.Hash;
    }
}
