using Dova.Engine;
using Dova.Engine.Interface;

namespace Dova.UI.Components;

/// <summary>On a screen without a main control, keys that are nowhere set out from the first control in view of this list.</summary>
[Companion(typeof(ScrollRect))]
public sealed class KeysSetOut : Component
{
    /// <summary>The part of the list that the player has come for: its controls go first.</summary>
    public SceneObject? Part { get; set; }

    protected override void OnLateUpdate()
    {
        // Only while they are in use: Enter after a click would buy what nobody sees selected.
        if (EventSystem.IsNavigating && !EventSystem.IsSomewhere && (FirstInView(Part) ?? FirstInView(Owner)) is { } first)
            EventSystem.SetOutFrom(first);
    }

    Selectable? FirstInView(SceneObject? part) => part.OrNull()?.GetComponentsInChildren<Selectable>()
        .Find(control => control.IsReachable && Transform.Rectangle!.WorldRect.Contains(control.Transform.Rectangle!.WorldRect.Center));
}
