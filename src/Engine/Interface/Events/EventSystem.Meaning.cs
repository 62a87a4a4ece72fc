namespace Dova.Engine.Interface;

/// <summary>What a press is meant for, when another control has come under the player's hand by itself.</summary>
public static partial class EventSystem
{
    // Presses that follow each other faster are all meant for the same thing.
    const float MeantSeconds = 0.4f;

    // Whoever taps on for so long has seen what is there now.
    const float SeenSeconds = 1.1f;

    // Those of a pointer only this near to each other, in parts of the screen's height: a finger doesn't come down on the same pixel again.
    const float MeantDistance = 0.03f;

    static readonly LastPress[] LastPresses = new LastPress[Enum.GetValues<Press>().Length];

    // Where a pointer has pressed nothing, and until when whoever presses there again hasn't paused.
    static (Vector2 Place, double End) emptyPress;

    enum Press { Pointer, Submit, Cancel }

    /// <summary>The earliest moment of a press that is heard now: it has waited for this frame, and a busy machine's are long.</summary>
    static double PressedFrom => Time.RealNow - Time.UnscaledDeltaTime;

    static void Remember(SceneObject? control, Press by, Vector2 place = default)
    {
        // Whoever has pressed something since isn't on his way back any more.
        heldCancel = default;
        // Keys come by themselves to a main control, as from an upgrade at its end, and nobody leaves at once a till that he has opened.
        var isLate = control?.GetComponent<Selectable>() is { IsMain: false } pressed && (by == Press.Submit || pressed.IsCostly);
        LastPresses[(int)by] = new()
        {
            Control = control,
            Place = place,
            MainFrom = Time.RealNow + (isLate ? SeenSeconds : MeantSeconds),
            OthersFrom = Time.RealNow + SeenSeconds,
        };
        Wait(by);
    }

    static void Wait(Press by)
    {
        // Who presses two keys in turns doesn't pause either.
        foreach (var kind in (ReadOnlySpan<Press>)(by == Press.Pointer ? [Press.Pointer] : [Press.Submit, Press.Cancel]))
            LastPresses[(int)kind].Until = Time.RealNow + MeantSeconds;
    }

    /// <summary>The player has moved on himself: whatever he presses next, he means it.</summary>
    static void MoveOn()
    {
        foreach (ref var press in LastPresses.AsSpan())
            press.Until = 0;
    }

    static bool IsMeant(SceneObject? control, Press by, Vector2 place = default)
    {
        ref readonly var last = ref LastPresses[(int)by];
        return PressedFrom >= last.Until || control == last.Control || Time.RealNow >= AnswersFrom(control, by)
            || !AreNear(place, last.Place);
    }

    /// <summary>
    /// When it answers to somebody who taps on, however fast. What costs something waits until he pauses, unless a lesson asks for it.
    /// </summary>
    static double AnswersFrom(SceneObject? control, Press by) => control?.GetComponent<Selectable>() switch
    {
        null when control == null => double.PositiveInfinity,
        { IsCostly: true, IsMain: false } => double.PositiveInfinity,
        { OnlyGives: true } => 0,
        Button { LeadsBack: true } => by == Press.Cancel ? 0 : LastPresses[(int)by].OthersFrom,
        { IsCostly: false } free when free.IsMain || by == Press.Cancel => LastPresses[(int)by].MainFrom,
        _ => LastPresses[(int)by].OthersFrom,
    };

    /// <summary>True for a press that isn't meant for the control.</summary>
    static bool Ignores(SceneObject? control, Press by, Vector2 place = default)
    {
        var isNewPrice = by == Press.Pointer && FollowEmptyPress(control, place);
        if (IsMeant(control, by, place))
            return isNewPrice;
        Wait(by);
        if (control != null)
            return true;
        // What comes next, as from behind a load screen, he hasn't seen yet. A pointer may just have missed by a pixel what is there.
        ref var last = ref LastPresses[(int)by];
        last.OthersFrom = Time.RealNow + SeenSeconds;
        if (by != Press.Pointer)
            last.MainFrom = Math.Max(last.MainFrom, last.Until);
        return true;
    }

    /// <summary>Gives true for a price that has come where the player was pressing nothing, until he pauses.</summary>
    static bool FollowEmptyPress(SceneObject? control, Vector2 place)
    {
        var goesOn = PressedFrom < emptyPress.End && AreNear(place, emptyPress.Place);
        var isNew = goesOn && control?.GetComponent<Selectable>() is { IsCostly: true, IsMain: false };
        if (isNew || control == null && (goesOn || IsEmpty(place)))
            emptyPress = (goesOn ? emptyPress.Place : place, Time.RealNow + MeantSeconds);
        else
            emptyPress = default;
        return isNew;
    }

    /// <summary>Whoever presses what still comes or goes means what he sees there, and beside a price he may have missed it by a pixel.</summary>
    static bool IsEmpty(Vector2 place)
    {
        if (GraphicRaycaster.Find(place) != GraphicRaycaster.Find(place, findsCutOff: true))
            return false;
        var around = new Edges(-MeantDistance * Screen.Height);
        foreach (var control in Selectable.All)
            if (control.IsCostly && around.Inset(control.Transform.Rectangle!.WorldRect).Contains(place) && IsWithinReach(control))
                return false;
        return true;
    }

    static bool AreNear(Vector2 one, Vector2 other) => Vector2.Distance(one, other) <= MeantDistance * Screen.Height;

    /// <summary>Whoever presses the same again still means its control, whatever is there by now.</summary>
    struct LastPress
    {
        public SceneObject? Control;
        public Vector2 Place;

        /// <summary>When he has paused.</summary>
        public double Until;

        /// <summary>When main controls, and all others that cost nothing, answer although he hasn't.</summary>
        public double MainFrom, OthersFrom;
    }
}
