/*
 * Refuses a level plan whose gaps can't be cleared at plain speed, or whose boosted jumps would
 * come down beyond the straight road. Check walks the stretches, takes the speeds of the vehicle
 * ridden at each gap, and hands both to CheckJump, which treats the jump as a throw without drag.
 */
using Dova.CarPhysics;
using Dova.Core.Cars;
using Dova.Engine;
using Dova.Engine.Physics;
using static Dova.Core.Levels.LevelRules;

namespace Dova.Core.Levels;

/// <summary>What the jumps of a level must keep to at the speeds that the cars are tuned for.</summary>
public static class JumpRules
{
    public static void Check(LevelPlan plan)
    {
        var first = Assets.Require<LevelConfig>(LevelFiles.RaceOf(plan.Name)).DefaultVehicle;
        foreach (var (index, (stretch, from, _, _)) in plan.Walk().Index())
            if (stretch.IsGap && !plan.IsFlown(from))
            {
                // The gate before the gap decides the vehicle; without one it is the level's
                // default.
                var (plain, boosted) = SpeedsOf(plan.GateBefore(from)?.Vehicle ?? first);
                CheckJump(plan, index, plain, boosted, $"stretch {index + 1}, at {from} m");
            }
    }

    /// <summary>Alone, and with a pad or nitro on top. Overrides don't count: whoever tries a stronger nitro would lose tracks by it.</summary>
    static (float Plain, float Boosted) SpeedsOf(VehicleType vehicle)
    {
        var rig = Assets.ReadAnew<VehicleRigConfig>($"configs/cars/rigs/{vehicle}Rig");
        var plain = (rig.PhysicsConfigOverride ?? Assets.Require<CarPhysicsConfig>("configs/cars/CarPhysicsConfig")).MaxSpeed;
        var nitro = rig.NitroConfigOverride?.SpeedBoost ?? Assets.ReadAnew<NitroConfig>("configs/cars/NitroConfig").SpeedBoost;
        // Pad and nitro don't add up: 10 and 15 on top of 30 give 45.
        return (plain, plain + Math.Max(Assets.ReadAnew<CarSpeedBoostConfig>("configs/cars/CarSpeedBoostConfig").DefaultSpeedBoost, nitro));
    }

    /// <summary>
    /// The index must be at least 1, since the stretch before the gap gives the slope of the
    /// take-off.
    /// </summary>
    static void CheckJump(LevelPlan plan, int index, float plain, float boosted, string place)
    {
        var gap = plan.Track[index];
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(plan.Track[index - 1].Slope));
        var gravity = PhysicsWorld.Gravity.Length();

        var seconds = TrackCurves.LengthOf(gap) / (plain * cos);
        // At 20 m/s, a slope of 30 degrees, gravity 10 and one second of flight, the height is 10
        // - 5 = 5 m, so a rise of up to 5 passes.
        if (plain * sin * seconds - gravity / 2 * seconds * seconds < gap.Rise)
            Refuse(plan, $"a gap is cleared at {plain} m/s", place);

        // The distance until the car is back at take-off height, whatever the gap's rise. The
        // straight counts the gap itself and stops before a turn, a loop, an end or another gap.
        var flight = 2 * boosted * boosted * sin * cos / gravity;
        var straight = plan.Track[index..].TakeWhile(next => next is { Turn: 0, IsLoop: false, End: null } && (next == gap || !next.IsGap));
        if (straight.Sum(next => next.Length) < flight)
            Refuse(plan, $"a jump at {boosted} m/s comes down on straight road", $"{place}, which needs {flight:0} m of it");
    }
}
