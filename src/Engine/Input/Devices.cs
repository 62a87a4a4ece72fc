using Dova.Engine.Interface;

namespace Dova.Engine.Input;

/// <summary>What the player plays with; a pointer is a mouse or a finger.</summary>
public enum InputDevice { Keys, Pointer, Gamepad }

/// <summary>
/// Takes what keyboards, mice, touch screens and gamepads report, in order. The window reports here; a script that plays in place of a
/// person does the same. Reports act with the next frame, and one that would hide another within the same frame waits for the one
/// after: nothing that was pressed is ever lost.
/// </summary>
public static class Devices
{
    const string LastUsedKey = "last_used_device";

    static readonly List<Report> Reports = [];
    static bool isHeldBack, isInUse;

    static Devices()
    {
        Attach();
        App.Resetting += () =>
        {
            Reports.Clear();
            (InUse, isInUse) = (InputDevice.Keys, false);
            GamepadLost = null;
            Control.Forget();
            TouchScreen.Forget();
            Mouse.Position = default;
            InterfaceKeys.Reset();
            Attach();
        };
    }

    /// <summary>The gamepad that the player was using is gone: unplugged, or its battery is empty.</summary>
    public static event Action? GamepadLost;

    /// <summary>The one on which something was last pressed, for texts that name a control.</summary>
    public static InputDevice InUse { get; private set; }

    /// <summary>Counts presses on any device, for those who only ask whether there was one.</summary>
    public static int Presses { get; private set; }

    /// <summary>Counts the frames that took reports, also while the game is paused.</summary>
    internal static long Frame { get; private set; }

    /// <summary>The key stays down until its release is reported.</summary>
    public static void Press(Key key) => Reports.Add(new Report(Keyboard.Of(key), Vector2.UnitX) { Key = key });

    public static void Release(Key key) => Reports.Add(new Report(Keyboard.Of(key), Vector2.Zero) { Key = key });

    /// <summary>Letters as they come out of the keyboard's layout.</summary>
    public static void Type(string text) => Reports.Add(new Report { Kind = Kind.Text, Text = text });

    /// <summary>In pixels with y up, like all positions here.</summary>
    public static void MoveMouse(Vector2 position) => Reports.Add(new Report { Kind = Kind.MouseMove, Value = position });

    /// <summary>At the place that the mouse was last moved to.</summary>
    public static void Press(MouseButton button) => Reports.Add(new Report(Mouse.Of(button), Vector2.UnitX) { Kind = Kind.MouseButton, Id = (int)button });

    public static void Release(MouseButton button) => Reports.Add(new Report(Mouse.Of(button), Vector2.Zero) { Kind = Kind.MouseButton, Id = (int)button });

    /// <summary>Notches of the wheel, y away from the player.</summary>
    public static void Scroll(Vector2 notches) => Reports.Add(new Report { Kind = Kind.Wheel, Value = notches });

    /// <summary>A finger; the first one has the number 0.</summary>
    public static void Touch(int id, TouchPhase phase, Vector2 position) =>
        Reports.Add(new Report { Kind = Kind.Touch, Id = id, Phase = phase, Value = position });

    /// <summary>All gamepads count as one.</summary>
    public static void Press(GamepadButton button) =>
        Reports.Add(new Report(Gamepad.Of(button), Vector2.UnitX) { Kind = Kind.GamepadButton, Id = (int)button });

    public static void Release(GamepadButton button) =>
        Reports.Add(new Report(Gamepad.Of(button), Vector2.Zero) { Kind = Kind.GamepadButton, Id = (int)button });

    /// <summary>Sticks from -1 to 1 with y up, triggers from 0 to 1 in x.</summary>
    public static void Move(GamepadAxis axis, Vector2 value) => Reports.Add(new Report(Gamepad.Of(axis), value));

    /// <summary>Lets go of everything at once, as when another window comes to the front.</summary>
    public static void ReleaseAll()
    {
        Reports.Clear();
        foreach (var touch in TouchScreen.Touches)
            EventSystem.PointerCancel(touch.Id);
        TouchScreen.CancelAll();
        Control.ReleaseAll();
        isHeldBack = true;
    }

    /// <summary>Who played with one last time, or never yet, reads its buttons before he has pressed any.</summary>
    internal static void FindGamepad()
    {
        if (!isInUse && Preferences.GetInt(LastUsedKey, (int)InputDevice.Gamepad) == (int)InputDevice.Gamepad)
            InUse = InputDevice.Gamepad;
    }

    /// <summary>Without another one the player has to do with keys until it is back.</summary>
    internal static void LoseGamepad(bool isLast)
    {
        if (InUse != InputDevice.Gamepad)
            return;
        if (isLast)
            (InUse, isInUse) = (InputDevice.Keys, false);
        GamepadLost?.Invoke();
    }

    /// <summary>Forgets the last press of a mouse button that hasn't acted yet, and its release.</summary>
    internal static void TakeBack(MouseButton button)
    {
        for (var i = Reports.Count - 1; i >= 0; i--)
        {
            if (Reports[i] is not { Kind: Kind.MouseButton } report || report.Id != (int)button)
                continue;
            Reports.RemoveAt(i);
            if (report.Value != Vector2.Zero)
                return;
        }
    }

    static void Attach()
    {
        FrameLoop.Add(FramePhase.Events, TakeReports, EventOrder.Devices);
        App.FocusChanged += isFocused =>
        {
            if (!isFocused)
                ReleaseAll();
        };
    }

    static void TakeReports()
    {
        Frame++;
        // Touches that were cancelled outside this step are seen as cancelled for a whole frame.
        if (!isHeldBack)
            TouchScreen.BeginFrame();
        isHeldBack = false;

        var kept = 0;
        for (var i = 0; i < Reports.Count; i++)
        {
            var report = Reports[i];
            if (MustWait(report, kept))
                Reports[kept++] = report;
            else
                Take(report);
        }
        Reports.RemoveRange(kept, Reports.Count - kept);
        InterfaceKeys.Follow();
    }

    static bool MustWait(in Report report, int kept)
    {
        // What waits already holds back all that follows it on the same device.
        for (var i = 0; i < kept; i++)
            if (Reports[i].IsOfSameDevice(report))
                return true;
        return report.Kind switch
        {
            Kind.Touch => TouchScreen.MustWait(report.Id),
            Kind.MouseMove => TouchScreen.MustWait(PointerEvent.Mouse),
            Kind.MouseButton => report.Control!.MustWait(report.Value) || (report.Id == 0 && TouchScreen.MustWait(PointerEvent.Mouse)),
            _ => report.Control?.MustWait(report.Value) == true,
        };
    }

    /// <summary>A mouse that is only pushed, a stick that drifts and what is let go say nothing.</summary>
    static InputDevice? DeviceOf(in Report report) => report switch
    {
        { IsPress: false } => null,
        { Kind: Kind.MouseButton or Kind.Touch } => InputDevice.Pointer,
        { Kind: Kind.GamepadButton } => InputDevice.Gamepad,
        { Kind: Kind.Control } when report.Value.Length() > 0.5f => report.Key != Key.None ? InputDevice.Keys : InputDevice.Gamepad,
        _ => null,
    };

    static void Take(in Report report)
    {
        if (DeviceOf(report) is { } device)
        {
            if (!isInUse || InUse != device)
                Preferences.SetInt(LastUsedKey, (int)device);
            (InUse, isInUse) = (device, true);
            Presses++;
        }
        switch (report.Kind)
        {
            case Kind.MouseMove:
                Mouse.Position = report.Value;
                TouchScreen.Report(PointerEvent.Mouse, TouchPhase.Moved, report.Value);
                EventSystem.PointerMove(PointerEvent.Mouse, report.Value);
                break;
            case Kind.MouseButton:
                TakeMouseButton(report);
                break;
            case Kind.Wheel:
                EventSystem.Scroll(PointerEvent.Mouse, Mouse.Position, report.Value);
                break;
            case Kind.Touch:
                TouchScreen.Report(report.Id, report.Phase, report.Value);
                TellInterface(report.Id, report.Phase, report.Value);
                break;
            case Kind.Text:
                EventSystem.Type(report.Text!);
                break;
            case Kind.GamepadButton:
                report.Control!.Set(report.Value);
                if (report.Value != Vector2.Zero)
                    InterfaceKeys.Press((GamepadButton)report.Id);
                break;
            case Kind.Control:
                // A key that the interface has used does nothing else.
                var isTaken = report.Key != Key.None && report.Value != Vector2.Zero && InterfaceKeys.Press(report.Key);
                if (!isTaken)
                    report.Control!.Set(report.Value);
                break;
        }
    }

    static void TakeMouseButton(in Report report)
    {
        var isDown = report.Value != Vector2.Zero;
        if ((MouseButton)report.Id == MouseButton.Left)
            TouchScreen.Report(PointerEvent.Mouse, isDown ? TouchPhase.Began : TouchPhase.Ended, Mouse.Position);
        if (isDown)
            EventSystem.PointerDown(PointerEvent.Mouse, Mouse.Position, (PointerButton)report.Id);
        else
            EventSystem.PointerUp(PointerEvent.Mouse, Mouse.Position, (PointerButton)report.Id);
        report.Control!.Set(report.Value);
    }

    static void TellInterface(int id, TouchPhase phase, Vector2 position)
    {
        switch (phase)
        {
            case TouchPhase.Began:
                EventSystem.PointerDown(id, position);
                break;
            case TouchPhase.Moved:
                EventSystem.PointerMove(id, position);
                break;
            case TouchPhase.Ended:
                EventSystem.PointerUp(id, position);
                EventSystem.PointerLeave(id);
                break;
            case TouchPhase.Canceled:
                EventSystem.PointerCancel(id);
                break;
        }
    }

    enum Kind { Control, MouseMove, MouseButton, Wheel, Touch, Text, GamepadButton }

    record struct Report(Control? Control, Vector2 Value)
    {
        public Kind Kind;
        public Key Key;
        public int Id;
        public TouchPhase Phase;
        public string? Text;

        /// <summary>The mouse keeps its moves and buttons in order; so does each finger, and each key for itself.</summary>
        public readonly bool IsOfSameDevice(in Report other) => (IsMouse && other.IsMouse) || (Kind == Kind.Touch && other.Kind == Kind.Touch && Id == other.Id)
            || (Control != null && Control == other.Control);

        /// <summary>And no release.</summary>
        public readonly bool IsPress => Kind == Kind.Touch ? Phase == TouchPhase.Began : Value != Vector2.Zero;

        readonly bool IsMouse => Kind is Kind.MouseMove or Kind.MouseButton or Kind.Wheel;
    }
}
