using Dova.Engine;

namespace Panto;

/// <summary>Plays several transitions at once.</summary>
public sealed class ParallelTransition : ComponentTransition
{
    /// <summary>Each may have a target of its own.</summary>
    public List<ComponentTransition> transitions = [];

    internal override void Overtake() => transitions.ForEach(transition => transition.Overtake());

    protected override void PrepareInternal(Transform target)
    {
        foreach (var transition in transitions)
            transition.Prepare(target);
    }

    protected override Task AnimateInternal(Transform target) => Task.WhenAll([.. transitions.Select(transition => transition.Animate(target))]);

    protected override void CleanupInternal(Transform target)
    {
        foreach (var transition in transitions)
            transition.Cleanup(target);
    }
}

/// <summary>Plays several transitions one after another. All are prepared before the first is played.</summary>
public sealed class SequentialTransition : ComponentTransition
{
    /// <summary>Each may have a target of its own.</summary>
    public List<ComponentTransition> transitions = [];
    int overtakings;

    internal override void Overtake()
    {
        overtakings++;
        transitions.ForEach(transition => transition.Overtake());
    }

    protected override void PrepareInternal(Transform target)
    {
        foreach (var transition in transitions)
            transition.Prepare(target);
    }

    protected override async Task AnimateInternal(Transform target)
    {
        var before = overtakings;
        foreach (var transition in transitions)
            if (overtakings == before)
                await transition.Animate(target);
    }

    protected override void CleanupInternal(Transform target)
    {
        foreach (var transition in transitions)
            transition.Cleanup(target);
    }
}
