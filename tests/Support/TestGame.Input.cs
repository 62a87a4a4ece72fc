using Dova.Engine;
using Dova.Engine.Input;
using Dova.Engine.Interface;

namespace Dova.Testing;

// The player's hands. They act through the devices only, so what they can't reach no player can.
sealed partial class TestGame
{
    /// <summary>Seconds that a player waits for a control that is still on its way.</summary>
    const float Patience = 3;

    /// <summary>Every text that is switched on, in the order of the tree.</summary>
    public static string[] Texts(SceneObject? within = null) => [.. Below<RichText>(within).Select(text => text.Text)];

    /// <summary>All controls that a click would reach now.</summary>
    public static Selectable[] Controls(SceneObject? within = null) => [.. Below<Selectable>(within).Where(control => Hindrance(control.Owner) == null)];

    public static Vector2 PlaceOf(SceneObject element) => element.Transform.Rectangle!.WorldRect.Center;

    public static void Press(Key key) => Tap(() => Devices.Press(key), () => Devices.Release(key));

    public static void Press(GamepadButton button) => Tap(() => Devices.Press(button), () => Devices.Release(button));

    /// <summary>Whatever lies there.</summary>
    public static void ClickAt(Vector2 point)
    {
        Devices.MoveMouse(point);
        ClickAgain();
    }

    /// <summary>Without moving the mouse.</summary>
    public static void ClickAgain() => Tap(() => Devices.Press(MouseButton.Left), () => Devices.Release(MouseButton.Left));

    public static void Drag(Vector2 from, Vector2 to, float seconds = 0.3f)
    {
        Devices.MoveMouse(from);
        Devices.Press(MouseButton.Left);
        for (var time = 0f; time < seconds + Frame; time += Frame)
        {
            FrameLoop.RunFrames(1, Frame);
            Devices.MoveMouse(Vector2.Lerp(from, to, Math.Min(1, time / seconds)));
        }
        Devices.Release(MouseButton.Left);
        FrameLoop.RunFrames(2, Frame);
    }

    /// <summary>Clicks the control whose object has this name, or that shows this text or a part of this name.</summary>
    public void Click(string name, SceneObject? within = null) => Click(name, () => Below<Selectable>(within)
        .Select(control => control.Owner)
        .Where(control => control.GetComponentsInChildren<Component>().Any(part => part.Owner.Name == name || (part as RichText)?.Text == name))
        .OrderBy(control => control.Name != name));

    /// <summary>Fails when it is covered, off the screen or blocked. Lists are scrolled to it.</summary>
    public void Click(SceneObject control) => Click(control.Name, () => [control]);

    /// <summary>Turns the wheel over the list that hides the control.</summary>
    public static void ScrollTo(SceneObject control)
    {
        if (!control.IsAlive() || control.GetComponentInParent<ScrollRect>()?.Transform.Rectangle!.WorldRect is not { } list || list.Contains(PlaceOf(control)))
            return;
        var way = PlaceOf(control) - list.Center;
        Devices.MoveMouse(list.Center);
        Devices.Scroll(new Vector2(0, MathF.Abs(way.Y) > list.Height / 2 ? MathF.Sign(way.Y) : -MathF.Sign(way.X)));
    }

    static IEnumerable<T> Below<T>(SceneObject? within) where T : Component =>
        (within?.GetComponentsInChildren<T>() ?? Scenes.FindComponents<T>()).Where(found => found.IsActiveAndEnabled);

    static void Tap(Action press, Action release)
    {
        press();
        FrameLoop.RunFrames(2, Frame);
        release();
        FrameLoop.RunFrames(2, Frame);
    }

    static string? Hindrance(SceneObject control)
    {
        if (!control.IsAlive() || !control.IsActive)
            return "it isn't shown";
        if (control.GetComponent<Selectable>() is { IsReachable: false })
            return "it is blocked";
        if (!new Rect(0, 0, Screen.Width, Screen.Height).Contains(PlaceOf(control)))
            return "it is off the screen";
        var found = GraphicRaycaster.Find(PlaceOf(control))?.Owner;
        for (var at = found; at != null; at = at.Parent)
            if (at == control)
                return null;
        return found == null ? "nothing catches the pointer there" : $"'{found.Name}' covers it";
    }

    void Click(string name, Func<IEnumerable<SceneObject>> candidates)
    {
        SceneObject? control = null;
        Vector2? lastPlace = null;
        if (!RunUntil(HasComeToRest, Patience))
            throw new InvalidOperationException(
                $"'{name}' can't be clicked on {Window}: {(control == null ? "there is none" : Hindrance(control) ?? "it keeps moving")}.");
        ClickAt(PlaceOf(control!));

        bool HasComeToRest()
        {
            control = candidates().OrderBy(candidate => Hindrance(candidate) != null).FirstOrDefault();
            var before = lastPlace;
            lastPlace = control != null && Hindrance(control) == null ? PlaceOf(control) : null;
            if (control != null && lastPlace == null)
                ScrollTo(control);
            return (lastPlace - before)?.Length() < 2;
        }
    }
}
