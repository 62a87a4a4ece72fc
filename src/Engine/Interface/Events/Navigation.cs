namespace Dova.Engine.Interface;

/// <summary>Finds where keys and gamepads take the selection.</summary>
public static class Navigation
{
    static readonly List<Selectable> Reachable = [];

    /// <summary>The first control in reading order that the player can reach.</summary>
    public static Selectable? First() => Next(null, backwards: false);

    /// <summary>The main control that came last, of those that the player can reach.</summary>
    public static Selectable? MainControl() => Latest(static control => control.IsMain);

    /// <summary>What looks chosen, of the controls that the player can reach.</summary>
    public static Selectable? Chosen() => Latest(static control => control is { IsChosen: true, IsNavigable: true });

    /// <summary>The way out that came last, of those that the player can reach.</summary>
    public static Selectable? WayOut() => Latest(static control => control is Button { IsWayOut: true });

    /// <summary>The control after another in reading order, round and round.</summary>
    public static Selectable? Next(Selectable? current, bool backwards)
    {
        Collect();
        if (Reachable.Count == 0)
            return null;
        Reachable.Sort(static (a, b) => ReadingOrder(Place(a), Place(b)));
        var at = current == null ? -1 : Reachable.IndexOf(current);
        if (at < 0)
            return Reachable[backwards ? ^1 : 0];
        return Reachable[(at + (backwards ? Reachable.Count - 1 : 1)) % Reachable.Count];
    }

    /// <summary>The nearest control in a direction; what lies straight ahead counts as nearer than what lies aside.</summary>
    public static Selectable? Neighbour(Selectable current, MoveDirection direction)
    {
        var ahead = direction switch
        {
            MoveDirection.Left => -Vector2.UnitX,
            MoveDirection.Right => Vector2.UnitX,
            MoveDirection.Up => Vector2.UnitY,
            _ => -Vector2.UnitY,
        };
        Collect();
        var from = Place(current);
        Selectable? best = null;
        var bestDistance = float.PositiveInfinity;
        foreach (var other in Reachable)
        {
            if (other == current)
                continue;
            var to = Place(other);
            var way = to.Center - from.Center;
            var forward = Vector2.Dot(way, ahead);
            if (forward <= 1)
                continue;
            // Aside counts only the gap between the two, so that a wide control below is reached from all above it.
            var gap = Vector2.Max(Vector2.Zero, Vector2.Abs(way) - (from.Size + to.Size) / 2);
            var aside = ahead.X != 0 ? gap.Y : gap.X;
            var drift = ahead.X != 0 ? Math.Abs(way.Y) : Math.Abs(way.X);
            if (aside > forward * 3)
                continue;
            var distance = (ahead.X != 0 ? gap.X : gap.Y) + aside * 3 + drift * 0.2f + forward * 0.1f;
            if (distance < bestDistance)
                (best, bestDistance) = (other, distance);
        }
        return best;
    }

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

    static Rect Place(Selectable selectable) => selectable.Transform.Rectangle!.WorldRect;

    static int ReadingOrder(Rect a, Rect b)
    {
        var isSameLine = Math.Abs(a.Center.Y - b.Center.Y) < Math.Min(a.Height, b.Height) / 2;
        return isSameLine ? a.X.CompareTo(b.X) : b.Center.Y.CompareTo(a.Center.Y);
    }
}
