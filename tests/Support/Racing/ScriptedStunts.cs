using Dova.CarPhysics;
using Dova.Core.Cars;
using Dova.Engine;
using Dova.Engine.Input;

namespace Dova.Testing;

/// <summary>The right thumb of a scripted rider: it fires nitro, and flicks the stick for tricks.</summary>
sealed class ScriptedStunts(RiderSkill skill, CarScope player, RandomSource dice)
{
    /// <summary>Seconds after the take-off at which he may begin a trick.</summary>
    static readonly float[] Moments = [0.2f, 1];
    static readonly Vector2[] Flicks = [Vector2.UnitY, Vector2.UnitX, -Vector2.UnitX];

    readonly CarNitroSystem nitro = player.Resolve<CarNitroSystem>();
    readonly CarController body = player.Resolve<CarController>();
    readonly CarTrackController track = player.Resolve<CarTrackController>();
    float fullTime, airTime;
    int nextMoment;
    bool isPressing;

    public void Act(float frame)
    {
        if (isPressing)
        {
            Devices.Release(GamepadButton.South);
            Devices.Move(GamepadAxis.RightStick, Vector2.Zero);
            isPressing = false;
        }
        fullTime = nitro is { IsFullyCharged: true, CanStart: true } ? fullTime + frame : 0;
        if (fullTime > skill.NitroDelay && (body.IsGrounded || track.UseFreeFly))
        {
            Devices.Press(GamepadButton.South);
            (fullTime, isPressing) = (0, true);
        }

        (airTime, nextMoment) = body.IsGrounded || track.UseFreeFly ? (0, 0) : (airTime + frame, nextMoment);
        if (nextMoment == Moments.Length || airTime < Moments[nextMoment])
            return;
        var dares = dice.Chance(skill.Daring);
        nextMoment = dares ? nextMoment + 1 : Moments.Length;
        if (!dares)
            return;
        Devices.Move(GamepadAxis.RightStick, Flicks[dice.Range(0, Flicks.Length)]);
        isPressing = true;
    }
}
