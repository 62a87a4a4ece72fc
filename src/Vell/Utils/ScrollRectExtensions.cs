using Dova.Engine.Interface;

namespace Vell.Utils;

/// <summary>What binders ask of scroll views.</summary>
public static class ScrollRectExtensions
{
    /// <summary>Scrolls a child into view, also one that was added in this frame and has no place yet.</summary>
    public static void FocusOnChild(this ScrollRect scrollRect, RectTransform? child, Vector2 margin)
    {
        if (child == null)
            return;
        Layout.Update();
        scrollRect.Show(child, margin);
    }
}
