/*
 * Switches a raycaster on and off with the InteractionBlockingTracker found on or above its
 * object. The tracker is looked up at the start and after each change of parent, and let go on
 * destruction.
 */
using Dova.Engine;
using Dova.Engine.Interface;

namespace Panto;

/// <summary>Opens and closes the raycaster of its object with the nearest tracker on or above it.</summary>
[Companion(typeof(GraphicRaycaster))]
public sealed class InteractionBlocker : Component
{
    GraphicRaycaster raycaster = null!;
    InteractionBlockingTracker? currentTracker;

    protected override void OnCreate() => raycaster = GetComponent<GraphicRaycaster>()!;

    protected override void OnStart() => Follow();

    protected override void OnParentChanged() => Follow();

    protected override void OnDestroy() => Unfollow();

    void Follow()
    {
        // Leaving the old tracker first keeps a second call from subscribing twice. The state is
        // then copied by hand, since the event tells only of later changes.
        Unfollow();
        currentTracker = Owner.GetComponentInParent<InteractionBlockingTracker>();
        if (currentTracker == null)
            return;
        raycaster.Enabled = currentTracker.IsInteractable;
        currentTracker.IsInteractableChanged += OnIsInteractableChanged;
    }

    void Unfollow()
    {
        if (currentTracker != null)
            currentTracker.IsInteractableChanged -= OnIsInteractableChanged;
        currentTracker = null;
    }

    void OnIsInteractableChanged(bool isInteractable) => raycaster.Enabled = isInteractable;
}
