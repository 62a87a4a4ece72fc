using Dova.Engine;

namespace Panto;

/// <summary>Plays the transitions of one widget and switches its object on and off around them.</summary>
public sealed class TransitionHandler
{
    int lastRun;
    ITransition? lastTransition;

    /// <summary>Gives false when a newer run has overtaken this one, which then leaves the target alone.</summary>
    public async Task<bool> Show(Transform target, ITransition? transition)
    {
        var run = Begin(transition);
        target.Owner.SetActive(true);
        await Play(target, transition);
        return run == lastRun;
    }

    /// <inheritdoc cref="Show"/>
    public async Task<bool> Hide(Transform target, ITransition? transition)
    {
        var run = Begin(transition);
        await Play(target, transition);
        if (run != lastRun)
            return false;
        target.Owner.SetActive(false);
        return true;
    }

    int Begin(ITransition? transition)
    {
        (lastTransition as ComponentTransition)?.Overtake();
        lastTransition = transition;
        return ++lastRun;
    }

    static async Task Play(Transform target, ITransition? transition)
    {
        if (transition == null)
            return;
        try
        {
            transition.Prepare(target);
            await transition.Animate(target);
            transition.Cleanup(target);
        }
        catch (Exception e)
        {
            Log.Exception(e, target.Owner);
        }
    }
}
