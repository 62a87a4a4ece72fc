/*
 * Keeps HasAlert in step with the quests and milestones that can be claimed. Initialize listens to
 * their flags and judges once for what was already set; Dispose walks the same flags, which the
 * data manager keeps for its whole life.
 */
using Dova.Engine.Injection;
using Vell;

namespace Dova.Quests;

/// <summary>Whether a quest or a milestone waits to be claimed.</summary>
public sealed class QuestsAlertsDispatcher(QuestsDataManager data) : IInitializable, IDisposable
{
    public ObservableVariable<bool> HasAlert { get; } = new(false);

    IEnumerable<ObservableVariable<bool>> Flags => data.Quests.SelectMany(quest => new[] { quest.IsCompleted, quest.IsClaimed })
        .Concat(data.Milestones.SelectMany(milestone => new[] { milestone.IsCompleted, milestone.IsClaimed }));

    public void Initialize()
    {
        foreach (var flag in Flags)
            flag.Changed += Evaluate;
        Evaluate(false);
    }

    public void Dispose()
    {
        foreach (var flag in Flags)
            flag.Changed -= Evaluate;
    }

    /// <summary>
    /// Judges the whole set, because one claim needn't end the alert.
    /// </summary>
    void Evaluate(bool _) =>
        HasAlert.Value = data.Quests.Any(quest => quest.IsClaimable) || data.Milestones.Any(milestone => milestone.IsClaimable);
}
