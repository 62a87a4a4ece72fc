using Dova.Engine;

namespace Panto;

/// <summary>Plays the transitions of one widget and switches its object on and off around them.</summary>
public sealed class TransitionHandler
{
    int lastRun;
    ITransition? lastTransition;
    ComponentTransition? unfinishedHide;

    /// <summary>Gives false when a newer run has overtaken this one, which then leaves the target alone.</summary>
    public async Task<bool> Show(Transform target, ITransition? transition)
    {
        var run = Begin(transition);
        // Nothing else might bring back what has half gone: a view that grows in leaves its opacity alone.
        unfinishedHide?.Rewind(target);
        unfinishedHide = null;
        target.Owner.SetActive(true);
        await Play(target, transition);
        return run == lastRun;
    }

    /// <inheritdoc cref="Show"/>
    public async Task<bool> Hide(Transform target, ITransition? transition)
    {
        var run = Begin(transition);
        unfinishedHide = transition as ComponentTransition;
        var isSound = await Play(target, transition);
        if (run != lastRun)
            return false;
        unfinishedHide = null;
        target.Owner.SetActive(false);
        // Unseen, it becomes again what it was before it left: it may come back without a transition.
        if (isSound && run == lastRun)
            (transition as ComponentTransition)?.Rewind(target);
        return run == lastRun;
    }

    int Begin(ITransition? transition)
    {
        (lastTransition as ComponentTransition)?.Overtake();
        lastTransition = transition;
        return ++lastRun;
    }

    /// <summary>Gives false when a step has failed.</summary>
    static async Task<bool> Play(Transform target, ITransition? transition)
    {
        if (transition == null)
            return true;
        try
        {
            transition.Prepare(target);
            await transition.Animate(target);
            transition.Cleanup(target);
            return true;
        }
        catch (Exception e)
        {
            Log.Exception(e, target.Owner);
            return false;
        }
    }
}
