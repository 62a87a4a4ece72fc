using System.Runtime.InteropServices;

namespace Dova.Engine.Interface;

/// <summary>
/// Lets the pointer, the keyboard and the gamepad reach the elements below it. Switched off, it ends every press that is under way.
/// The nearest one on or above an element counts.
/// </summary>
[Companion(typeof(RectTransform))]
public sealed class GraphicRaycaster : Component
{
    /// <summary>Grows each time the elements below it are cut off.</summary>
    internal int Interruptions { get; private set; }

    /// <summary>The foremost element that catches the pointer at a point of the screen.</summary>
    /// <param name="findsCutOff">Also one that takes no input for now, as on a screen that comes or goes.</param>
    public static RectTransform? Find(Vector2 point, bool findsCutOff = false)
    {
        var canvases = Canvas.InOrder;
        for (var i = canvases.Count - 1; i >= 0; i--)
        {
            var start = canvases[i].Transform.Rectangle!;
            if (!canvases[i].IsActiveAndEnabled)
                continue;
            var state = new State(point, IsOpen(start), BlocksAbove(start)) { FindsCutOff = findsCutOff && Of(start) != null };
            if (Find(start, state, isStart: true) is { } found)
                return found;
        }
        return null;
    }

    /// <summary>False while the pointer is kept off the element, as it is from a screen that comes or goes.</summary>
    public static bool IsOpen(RectTransform element) => Of(element) is { IsActiveAndEnabled: true };

    /// <summary>The nearest raycaster on or above an element.</summary>
    internal static GraphicRaycaster? Of(RectTransform element)
    {
        for (var at = element; at != null; at = at.Parent)
            if (at.Raycaster is { } raycaster && raycaster.Life == LifeState.Alive)
                return raycaster;
        return null;
    }

    internal override void OnAttached()
    {
        if (Transform.Rectangle is { } element)
            element.Raycaster = this;
    }

    internal override void EndLifetime()
    {
        base.EndLifetime();
        if (Transform.Rectangle is { } element && element.Raycaster == this)
            element.Raycaster = null;
    }

    protected internal override void OnDisable() => Interruptions++;

    static RectTransform? Find(RectTransform element, State state, bool isStart)
    {
        if (element.Canvas is { OverrideSorting: true } && !isStart)
            return null;
        if (element.Raycaster is { Life: LifeState.Alive } raycaster)
            state.IsOpen = raycaster.IsActiveAndEnabled;
        if (element.Group is { } group)
            state.Blocks = group.BlocksRaycasts && (state.Blocks || group.IgnoreParentGroups);

        if (element.Mask == null || element.Mask.Padding.Inset(element.Rect).Contains(element.ScreenToLocal(state.Point)))
        {
            var children = CollectionsMarshal.AsSpan(element.Owner.ChildList);
            foreach (var inFront in (ReadOnlySpan<bool>)[true, false])
                for (var i = children.Length - 1; i >= 0; i--)
                    if (children[i] is { IsActive: true, Transform.Rectangle: { } child } && child.IsInFront == inFront
                        && Find(child, state, isStart: false) is { } found)
                        return found;
        }
        return state.Blocks && (state.IsOpen || state.FindsCutOff) && element.Graphic is { RaycastTarget: true }
            && TouchArea(element).Contains(element.ScreenToLocal(state.Point)) ? element : null;
    }

    /// <summary>Small controls catch the pointer in a margin around them, wide enough for a thumb.</summary>
    static Rect TouchArea(RectTransform element)
    {
        var area = element.Rect;
        if (element.Owner.GetComponent<Selectable>() == null)
            return area;
        var missing = Vector2.Max(Vector2.Zero, new Vector2(Selectable.SmallestTouchArea) - area.Size) / 2;
        return new Rect(area.X - missing.X, area.Y - missing.Y, area.Width + missing.X * 2, area.Height + missing.Y * 2);
    }

    static bool BlocksAbove(RectTransform element)
    {
        for (var at = element.Parent; at != null; at = at.Parent)
            if (at.Group is { } group)
            {
                if (!group.BlocksRaycasts)
                    return false;
                if (group.IgnoreParentGroups)
                    return true;
            }
        return true;
    }

    struct State(Vector2 point, bool isOpen, bool blocks)
    {
        public readonly Vector2 Point = point;
        public bool IsOpen = isOpen;
        public bool Blocks = blocks;
        public bool FindsCutOff;
    }
}
