/*
 * Fires nitro and does tricks through keys, mouse or gamepad, whichever the device says. Act runs
 * once a frame: it lets go of what was pressed since its last call, then decides on nitro by how
 * long a full meter has waited, and on a trick by the time in the air. FireNitro and DoTrick may
 * also be called directly, but their buttons stay down until the next Act.
 */
using Dova.CarPhysics;
using Dova.Core.Cars;
using Dova.Engine;
using Dova.Engine.Input;

namespace Dova.Testing;

/// <summary>The other hand of a scripted rider: it fires nitro and does tricks.</summary>
sealed class ScriptedStunts(RiderSkill skill, CarScope player, RandomSource dice, InputDevice device)
{
    /// <summary>Seconds after the take-off at which he may begin a trick.</summary>
    static readonly float[] Moments = [0.2f, 1];
    static readonly Vector2[] Flicks = [Vector2.UnitY, Vector2.UnitX, -Vector2.UnitX];
    /// <summary>
    /// Shares its index with Flicks, so both need the same length and order.
    /// </summary>
    static readonly Key[] TrickKeys = [Key.Up, Key.E, Key.Q];

    readonly CarNitroSystem nitro = player.Resolve<CarNitroSystem>();
    readonly CarController body = player.Resolve<CarController>();
    readonly CarTrackController track = player.Resolve<CarTrackController>();
    float fullTime, airTime;
    int nextMoment;
    /// <summary>
    /// Gathers releases, as nitro and a trick may fall into one frame.
    /// </summary>
    Action? release;

    public void Act(float frame)
    {
        release?.Invoke();
        release = null;
        fullTime = nitro is { IsFullyCharged: true, CanStart: true } ? fullTime + frame : 0;
        if (fullTime > skill.NitroDelay && (body.IsGrounded || track.UseFreeFly))
        {
            FireNitro();
            fullTime = 0;
        }

        (airTime, nextMoment) = body.IsGrounded || track.UseFreeFly ? (0, 0) : (airTime + frame, nextMoment);
        // The length is checked first, as it also means that this jump gets no more tricks.
        if (nextMoment == Moments.Length || airTime < Moments[nextMoment])
            return;
        // One roll for each moment, and a refusal ends the jump's tricks. With a daring of 0.65 a
        // long jump has a first trick in 65% of cases and a second in about 42%.
        var dares = dice.Chance(skill.Daring);
        nextMoment = dares ? nextMoment + 1 : Moments.Length;
        if (dares)
            DoTrick(dice.Range(0, Flicks.Length));
    }

    public void FireNitro()
    {
        if (device == InputDevice.Keys)
            Tap(Key.LeftShift);
        else if (device == InputDevice.Pointer)
        {
            Devices.Press(MouseButton.Right);
            release += static () => Devices.Release(MouseButton.Right);
        }
        else
        {
            Devices.Press(GamepadButton.South);
            release += static () => Devices.Release(GamepadButton.South);
        }
    }

    public void DoTrick(int kind = 0)
    {
        if (device == InputDevice.Keys)
            Tap(TrickKeys[kind]);
        else if (device == InputDevice.Pointer)
            Devices.MoveMouse(Mouse.Position + Flicks[kind] * Screen.Height * 0.25f);
        else
        {
            Devices.Move(GamepadAxis.RightStick, Flicks[kind]);
            release += static () => Devices.Move(GamepadAxis.RightStick, Vector2.Zero);
        }
    }

    void Tap(Key key)
    {
        Devices.Press(key);
        release += () => Devices.Release(key);
    }
}
