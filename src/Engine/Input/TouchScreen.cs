namespace Dova.Engine.Input;

/// <summary>What a touch has done in this frame.</summary>
public enum TouchPhase { None, Began, Moved, Stationary, Ended, Canceled }

/// <summary>A finger on the screen, or the mouse with its button down.</summary>
public readonly record struct Touch(int Id, TouchPhase Phase, Vector2 Position, Vector2 Delta, Vector2 StartPosition)
{
    /// <summary>False in the last frame, in which it has ended.</summary>
    public bool IsPressed => Phase is TouchPhase.Began or TouchPhase.Moved or TouchPhase.Stationary;
}

/// <summary>
/// The touches of this frame, in pixels with y up. Each has at least a frame in which it begins and another in which it ends, however
/// short it was.
/// </summary>
public static class TouchScreen
{
    static readonly List<Touch> Current = [];

    /// <summary>The oldest touch; its phase is None when there is no touch.</summary>
    public static Touch Primary => Current.Count > 0 ? Current[0] : default;

    /// <summary>Oldest first. One that has ended stays for one frame.</summary>
    public static IReadOnlyList<Touch> Touches => Current;

    /// <summary>Whether any finger is down.</summary>
    public static bool IsPressed
    {
        get
        {
            foreach (var touch in Current)
                if (touch.IsPressed)
                    return true;
            return false;
        }
    }

    internal static void BeginFrame()
    {
        for (var i = Current.Count - 1; i >= 0; i--)
            if (Current[i].IsPressed)
                Current[i] = Current[i] with { Phase = TouchPhase.Stationary, Delta = Vector2.Zero };
            else
                Current.RemoveAt(i);
    }

    /// <summary>A touch that began or ended in this frame keeps that phase to its end.</summary>
    internal static bool MustWait(int id) => Find(id) is >= 0 and var at && Current[at].Phase is not (TouchPhase.Stationary or TouchPhase.Moved);

    internal static void Report(int id, TouchPhase phase, Vector2 position)
    {
        var at = Find(id);
        if (phase == TouchPhase.Began)
        {
            if (at < 0)
                Current.Add(new Touch(id, phase, position, Vector2.Zero, position));
            return;
        }
        if (at < 0)
            return;
        var touch = Current[at];
        var delta = position - touch.Position;
        if (phase == TouchPhase.Moved && delta == Vector2.Zero)
            return;
        Current[at] = touch with { Phase = phase, Position = position, Delta = touch.Delta + delta };
    }

    /// <summary>Ends all touches without a release by the player.</summary>
    internal static void CancelAll()
    {
        for (var i = 0; i < Current.Count; i++)
            if (Current[i].IsPressed)
                Current[i] = Current[i] with { Phase = TouchPhase.Canceled, Delta = Vector2.Zero };
    }

    internal static void Forget() => Current.Clear();

    static int Find(int id)
    {
        for (var i = 0; i < Current.Count; i++)
            if (Current[i].Id == id)
                return i;
        return -1;
    }
}
