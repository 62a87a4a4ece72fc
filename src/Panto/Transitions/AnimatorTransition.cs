using Dova.Engine;
using Dova.Engine.Animation;
using Dova.Engine.Tasks;

namespace Panto;

/// <summary>Lasts until the target's animator has played a state.</summary>
public sealed class AnimatorTransition : ComponentTransition
{
    /// <summary>The state to play.</summary>
    public string stateName = "";

    /// <summary>Lets the animator begin anew, for objects that have changed meanwhile.</summary>
    public bool rebindOnPlay;

    protected override async Task AnimateInternal(Transform target)
    {
        if (target.Owner.GetComponent<Animator>() is not { } animator)
            return;
        if (rebindOnPlay)
            animator.Rebind();
        animator.Play(stateName);
        await Wait.NextFrame();
        await Wait.Until(() => !animator.IsAlive() || !animator.IsActiveAndEnabled
            || animator.GetCurrentState() is { NormalizedTime: >= 1 } state && state.IsName(stateName));
    }
}
