namespace Dova.Engine.Interface;

/// <summary>What a press is meant for, when another control has come under the player's hand by itself.</summary>
public static partial class EventSystem
{
    // Presses that follow each other faster are all meant for the same thing.
    const float MeantSeconds = 0.4f;

    // Those of a pointer only this near to each other, in parts of the screen's height: a finger doesn't come down on the same pixel again.
    const float MeantDistance = 0.03f;

    // Whoever presses the same again still means this control, whatever is there by now: until a time that is 0 once he has moved on himself.
    static (SceneObject? Control, Press By, Vector2 Place) lastPress;
    static double meantUntil;

    // From what was pressed last, one may tap on to a main control.
    static bool leadsOn;

    enum Press { Pointer, Submit, Cancel }

    static void Remember(SceneObject? control, Press by, Vector2 place = default)
    {
        lastPress = (control, by, place);
        leadsOn = control == null || IsMain(control);
        Wait();
    }

    static void Wait() => meantUntil = Time.RealNow + MeantSeconds;

    /// <summary>The selection has come by itself to what may have a price: whoever is still submitting doesn't pay it.</summary>
    static void WaitToSubmit()
    {
        if (lastPress.By == Press.Submit)
            Wait();
    }

    static bool IsMeant(SceneObject? control, Press by, Vector2 place = default) =>
        Time.RealNow >= meantUntil || control == lastPress.Control || by != lastPress.By
        || Vector2.Distance(place, lastPress.Place) > MeantDistance * Screen.Height
        || control?.GetComponent<Selectable>() is { OnlyGives: true };

    static bool IsMain(SceneObject? control) => control?.GetComponent<Selectable>() is { IsMain: true };

    /// <summary>
    /// True for a press that isn't meant for the control. Who taps on gets from one main control to the next, since none has a price, and by
    /// Cancel from one way out to the next, unless it refuses something. Any other waits until he has stopped.
    /// </summary>
    static bool Ignores(SceneObject? control, Press by, Vector2 place = default)
    {
        if (IsMeant(control, by, place))
            return false;
        if (by == Press.Cancel ? control?.GetComponent<Button>() is not { IsRefusal: false } : !leadsOn || !IsMain(control))
            Wait();
        return true;
    }
}
