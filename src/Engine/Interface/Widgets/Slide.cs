namespace Dova.Engine.Interface;

/// <summary>Where the value grows.</summary>
public enum SlideDirection { LeftToRight, RightToLeft, BottomToTop, TopToBottom }

static class SlideDirections
{
    public static Axis Axis(this SlideDirection direction) =>
        direction is SlideDirection.LeftToRight or SlideDirection.RightToLeft ? Interface.Axis.Horizontal : Interface.Axis.Vertical;

    public static bool IsBackwards(this SlideDirection direction) => direction is SlideDirection.RightToLeft or SlideDirection.TopToBottom;

    /// <summary>1 when the move raises the value, -1 when it lowers it, 0 when it goes across.</summary>
    public static int StepOf(this SlideDirection direction, MoveDirection move)
    {
        var (up, down) = direction.Axis() == Interface.Axis.Horizontal ? (MoveDirection.Right, MoveDirection.Left)
            : (MoveDirection.Up, MoveDirection.Down);
        var step = move == up ? 1 : move == down ? -1 : 0;
        return direction.IsBackwards() ? -step : step;
    }

    /// <summary>Ties an element to a part of its parent along the direction.</summary>
    public static void Place(this SlideDirection direction, RectTransform? element, float from, float to)
    {
        if (!element.IsAlive())
            return;
        if (direction.IsBackwards())
            (from, to) = (1 - to, 1 - from);
        var at = (int)direction.Axis();
        var (min, max) = (element.AnchorMin, element.AnchorMax);
        (min[at], max[at]) = (from, to);
        element.AnchorMin = min;
        element.AnchorMax = max;
    }

    /// <summary>Where a point of the screen lies along an element, 0 to 1 in the direction.</summary>
    public static float PartAt(this SlideDirection direction, RectTransform element, Vector2 screenPoint)
    {
        var rect = element.Rect;
        var at = (int)direction.Axis();
        if (rect.Size[at] <= 0)
            return 0;
        var part = Math.Clamp((element.ScreenToLocal(screenPoint) - rect.Min)[at] / rect.Size[at], 0, 1);
        return direction.IsBackwards() ? 1 - part : part;
    }
}
