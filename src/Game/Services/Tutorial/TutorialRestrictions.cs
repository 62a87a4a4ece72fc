using Dova.Restrictions;

namespace Dova.Tutorial;

public sealed class IsTutorialActiveRestriction : IRestriction
{
    /// <summary>Empty for any tutorial.</summary>
    public string? TutorialId;
    public bool Invert;
}

public sealed class IsTutorialActiveRestrictionProcessor(TutorialController tutorials) : RestrictionProcessor<IsTutorialActiveRestriction>
{
    protected override bool IsPassedInternal(IsTutorialActiveRestriction restriction) => restriction.Invert
        != (tutorials.IsActive && (string.IsNullOrEmpty(restriction.TutorialId) || tutorials.ActiveTutorialId == restriction.TutorialId));
}

public sealed class IsTutorialCompletedRestriction : IRestriction
{
    public string? TutorialId;
    public bool Invert;
}

public sealed class IsTutorialCompletedRestrictionProcessor(TutorialController tutorials)
    : RestrictionProcessor<IsTutorialCompletedRestriction>
{
    protected override bool IsPassedInternal(IsTutorialCompletedRestriction restriction) =>
        tutorials.IsTutorialCompleted(restriction.TutorialId) != restriction.Invert;
}
