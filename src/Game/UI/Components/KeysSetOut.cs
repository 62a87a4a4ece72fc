using Dova.Engine;
using Dova.Engine.Interface;

namespace Dova.UI.Components;

/// <summary>On a screen without a main control, keys that are nowhere set out from the first control in view of this list.</summary>
[Companion(typeof(ScrollRect))]
public sealed class KeysSetOut : Component
{
    /// <summary>Something has been selected since the list came.</summary>
    bool isInUse;

    /// <summary>The part of the list that the player has come for: its controls go first.</summary>
    public SceneObject? Part { get; set; }

    protected override void OnEnable() => isInUse = false;

    protected override void OnLateUpdate()
    {
        // Only while they are in use: Enter after a click would buy what nobody sees selected.
        if (!EventSystem.IsNavigating)
            return;
        // When what they were on has gone, like the last advert of the hour, the next press isn't meant for the price beside it.
        if (!EventSystem.IsSomewhere && (FirstInView(Part) ?? FirstInView(Owner)) is { } first)
            EventSystem.SetOutFrom(first, isSelected: !isInUse);
        isInUse |= EventSystem.IsSomewhere;
    }

    Selectable? FirstInView(SceneObject? part) => part.OrNull()?.GetComponentsInChildren<Selectable>()
        .Find(control => control.IsReachable && Transform.Rectangle!.WorldRect.Contains(control.Transform.Rectangle!.WorldRect.Center));
}
