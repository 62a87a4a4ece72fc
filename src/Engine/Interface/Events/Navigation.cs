namespace Dova.Engine.Interface;

/// <summary>Finds where keys and gamepads take the selection.</summary>
public static class Navigation
{
    static readonly List<Selectable> Reachable = [];

    /// <summary>The first control in reading order that the player can reach.</summary>
    public static Selectable? First() => Next(null, backwards: false);

    /// <summary>The main control that came last, of those that the player can reach; a way out only when there is no other.</summary>
    public static Selectable? MainControl() =>
        Latest(static control => control is { IsMain: true } and not Button { IsWayOut: true }) ?? Latest(static control => control.IsMain);

    /// <summary>What looks chosen, of the controls that the player can reach.</summary>
    public static Selectable? Chosen() => Latest(static control => control is { IsChosen: true, IsNavigable: true });

    /// <summary>The way out that came last, of those that the player can reach.</summary>
    public static Selectable? WayOut() => Latest(static control => control is Button { IsWayOut: true });

    /// <summary>The control after another in reading order, round and round. A list is read to its end before what stands beside it.</summary>
    public static Selectable? Next(Selectable? current, bool backwards)
    {
        var list = ListOf(current);
        Collect();
        Reachable.Sort(static (a, b) => ReadingOrder(Place(a), Place(b)));
        var order = Reachable.Where(IsInView).GroupBy(control => (object?)ListOf(control) ?? control)
            .SelectMany(group => group.Key == list || group.Key is ScrollRect { HasBeenRead: true }
                ? Reachable.Where(control => ListOf(control) == group.Key) : group)
            .ToList();
        if (order.Count == 0)
            return null;
        var at = current == null ? -1 : order.IndexOf(current);
        var next = at < 0 ? order[backwards ? ^1 : 0] : order[(at + (backwards ? order.Count - 1 : 1)) % order.Count];
        if (ListOf(next) != list)
            list?.HasBeenRead = true;
        return next;
    }

    /// <summary>
    /// The nearest control in a direction; what lies straight ahead counts as nearer than what lies aside. A list scrolls on to its end before it
    /// is left.
    /// </summary>
    public static Selectable? Neighbour(Selectable current, MoveDirection direction)
    {
        const float Elsewhere = 1e6f;

        var ahead = direction switch
        {
            MoveDirection.Left => -Vector2.UnitX,
            MoveDirection.Right => Vector2.UnitX,
            MoveDirection.Up => Vector2.UnitY,
            _ => -Vector2.UnitY,
        };
        var list = ListOf(current);
        Collect();
        var from = Place(current);
        var screen = ScreenOf(current);
        Selectable? best = null;
        var bestDistance = float.PositiveInfinity;
        foreach (var other in Reachable)
        {
            // Of other lists, only what can be seen.
            if (other == current || ListOf(other) != list && !IsInView(other))
                continue;
            var to = Place(other);
            var way = to.Center - from.Center;
            var forward = Vector2.Dot(way, ahead);
            if (forward <= 1)
                continue;
            // Aside counts only the gap between the two, so that a wide control below is reached from all above it.
            var gap = Vector2.Max(Vector2.Zero, Vector2.Abs(way) - (from.Size + to.Size) / 2);
            var (between, aside) = ahead.X != 0 ? (gap.X, gap.Y) : (gap.Y, gap.X);
            var drift = ahead.X != 0 ? Math.Abs(way.Y) : Math.Abs(way.X);
            // What overlaps with it from above isn't to the left.
            if (aside > (between > 0 ? forward * 3 : 0))
                continue;
            var distance = between + aside * 3 + drift * 0.2f + forward * 0.1f;
            if (list != null && ListOf(other) != list && (list.Takes(ahead) || !LiesBeyond(list.Window.WorldRect, to.Center, ahead)))
                distance += Elsewhere;
            // To the other side of a screen it is often farther than to a bar above or below.
            if (ahead.X != 0 && aside > 0 && ScreenOf(other) != screen)
                distance += Elsewhere;
            if (distance < bestDistance)
                (best, bestDistance) = (other, distance);
        }
        return best;
    }

    /// <summary>The outermost element that fades as a whole: a window, or a bar that lies over it.</summary>
    static RectTransform? ScreenOf(Selectable selectable)
    {
        RectTransform? screen = null;
        for (var at = selectable.Transform.Rectangle; at != null; at = at.Parent)
            if (at.Group != null)
                screen = at;
        return screen;
    }

    /// <summary>What stands above a list isn't to the right of anything in it. What lies on top of it can be.</summary>
    static bool LiesBeyond(Rect list, Vector2 point, Vector2 ahead) =>
        list.Contains(point) || Vector2.Dot(point - list.Center, ahead) > Math.Abs(Vector2.Dot(list.Size, ahead)) / 2;

    static Selectable? Latest(Predicate<Selectable> fits)
    {
        for (var i = Selectable.All.Count - 1; i >= 0; i--)
            if (Selectable.All[i] is var control && fits(control) && control.IsReachable && !IsCovered(control))
                return control;
        return null;
    }

    static void Collect()
    {
        Reachable.Clear();
        foreach (var selectable in Selectable.All)
            if (selectable.IsNavigable && selectable.IsReachable && !IsCovered(selectable))
                Reachable.Add(selectable);
    }

    /// <summary>
    /// Whether something in front, such as a pop-up, keeps the pointer off a control. What is only scrolled away isn't covered.
    /// </summary>
    public static bool IsCovered(Selectable selectable)
    {
        var element = selectable.Transform.Rectangle!;
        var window = element;
        var point = Place(selectable).Center;
        for (var at = element; at.Canvas is not { OverrideSorting: true } && at.Parent is { } above; at = above)
            if (above.Mask != null && !above.ContainsScreenPoint(point))
                (window, point) = (above, above.WorldRect.Center);
        if (GraphicRaycaster.Find(point) is not { } found)
            return false;
        for (var at = found; at != null; at = at.Parent)
            if (at == window)
                return false;
        return !IsBehind(found, element);
    }

    /// <summary>A panel that carries the control catches the pointer where the control itself has no surface.</summary>
    static bool IsBehind(RectTransform found, RectTransform element)
    {
        for (var at = element.Parent; at != null; at = at.Parent)
            if (at == found)
                return true;
        return false;
    }

    static ScrollRect? ListOf(Selectable? selectable) => selectable?.Owner.Parent?.GetComponentInParent<ScrollRect>();

    static Rect Place(Selectable selectable) => selectable.Transform.Rectangle!.WorldRect;

    static bool IsInView(Selectable selectable) => ListOf(selectable)?.Window.WorldRect.Contains(Place(selectable).Center) != false;

    static int ReadingOrder(Rect a, Rect b)
    {
        var isSameLine = Math.Abs(a.Center.Y - b.Center.Y) < Math.Min(a.Height, b.Height) / 2;
        return isSameLine ? a.X.CompareTo(b.X) : b.Center.Y.CompareTo(a.Center.Y);
    }
}
