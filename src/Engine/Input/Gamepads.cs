namespace Dova.Engine.Input;

/// <summary>
/// Makes one gamepad of all that are plugged in. The one last used on purpose leads: what another does on the table changes nothing.
/// </summary>
public sealed class Gamepads
{
    /// <summary>Worn sticks and triggers never come back to exactly 0.</summary>
    const float Rest = 0.15f;

    /// <summary>Nobody moves a stick or trigger this far by chance.</summary>
    const float Purpose = 0.5f;

    readonly Dictionary<uint, Pad> pads = [];
    Pad? lead;

    public void Add(uint id, ButtonSigns signs)
    {
        var pad = pads[id] = new Pad(id, signs);
        Devices.FindGamepad();
        if (lead == null)
            Follow(pad);
    }

    /// <summary>What it held is let go.</summary>
    public void Remove(uint id)
    {
        if (!pads.Remove(id, out var pad) || pad != lead)
            return;
        Follow(pads.Values.FirstOrDefault());
        Devices.LoseGamepad(isLast: lead == null);
    }

    public void Press(uint id, GamepadButton button)
    {
        if (!pads.TryGetValue(id, out var pad))
            return;
        Follow(pad);
        pad.Held.Add(button);
        Devices.Press(button);
    }

    public void Release(uint id, GamepadButton button)
    {
        if (pads.TryGetValue(id, out var pad) && pad.Held.Remove(button))
            Devices.Release(button);
    }

    /// <summary>As the device reports it: sticks from -1 to 1 with y up, triggers from 0 to 1 in x.</summary>
    public void Move(uint id, GamepadAxis axis, Vector2 value)
    {
        if (!pads.TryGetValue(id, out var pad))
            return;
        ref var place = ref pad.Axes[(int)axis];
        var before = place;
        place = Rested(value);
        if (pad == lead)
            Devices.Move(axis, place);
        else if (before.Length() < Purpose && place.Length() >= Purpose)
            Follow(pad);
    }

    /// <summary>With the window's focus everything was let go, and a trigger that is held all the while reports nothing anew.</summary>
    public void RepeatAxes()
    {
        foreach (var axis in Enum.GetValues<GamepadAxis>())
            Devices.Move(axis, lead?.Axes[(int)axis] ?? Vector2.Zero);
    }

    void Follow(Pad? pad)
    {
        if (pad == lead)
            return;
        foreach (var button in lead?.Held ?? [])
            Devices.Release(button);
        lead?.Held.Clear();
        lead = pad;
        RepeatAxes();
        Gamepad.Leading = pad?.Id ?? 0;
        if (pad != null)
            Gamepad.Signs = pad.Signs;
    }

    static Vector2 Rested(Vector2 value)
    {
        var length = value.Length();
        return length <= Rest ? Vector2.Zero : value / length * Math.Min(1, (length - Rest) / (1 - Rest));
    }

    sealed class Pad(uint id, ButtonSigns signs)
    {
        public readonly Vector2[] Axes = new Vector2[Enum.GetValues<GamepadAxis>().Length];
        public readonly HashSet<GamepadButton> Held = [];

        public uint Id => id;

        public ButtonSigns Signs => signs;
    }
}
