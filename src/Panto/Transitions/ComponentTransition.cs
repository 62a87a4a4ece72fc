using Dova.Engine;
using Vell;

namespace Panto;

/// <summary>A transition that templates are furnished with. It may take values from view models.</summary>
public abstract class ComponentTransition : ComponentBinder, ITransition
{
    [Authored] Transform? overrideTarget;

    /// <summary>Animated in place of the view, while it exists.</summary>
    public Transform? OverrideTarget
    {
        get => overrideTarget;
        set => overrideTarget = value;
    }

    public void Prepare(Transform target) => PrepareInternal(overrideTarget.OrNull() ?? target);

    public Task Animate(Transform target) => AnimateInternal(overrideTarget.OrNull() ?? target);

    public void Cleanup(Transform target) => CleanupInternal(overrideTarget.OrNull() ?? target);

    /// <summary>Brings the target back to where the animation started.</summary>
    internal void Rewind(Transform target)
    {
        Prepare(target);
        Cleanup(target);
    }

    /// <summary>A newer run has taken the widget over: what this one hasn't started yet would undo that.</summary>
    internal virtual void Overtake() { }

    protected virtual void PrepareInternal(Transform target) { }

    protected abstract Task AnimateInternal(Transform target);

    protected virtual void CleanupInternal(Transform target) { }
}
