/*
 * Checks that a rider returns after a mishap. Try loads the level, rides past the start mark and
 * lets Happen do its harm, by an explosion or through Carry or Wall. Then it asks in turn whether
 * he is back in time, on a safe segment and well set down, and the first answer that is no becomes
 * the text.
 */
using Dova.CarPhysics;
using Dova.Core.Cars;
using Dova.Core.Levels;
using Dova.Engine;
using Dova.Engine.Physics;
using Dova.Tracks;

namespace Dova.Play.Racing;

/// <summary>Something goes wrong in a race, and the rider must be back soon.</summary>
/// <param name="Within">Seconds.</param>
sealed record Mishap(string Name, float Within, Action<CarScope, LevelScope> Happen)
{
    /// <summary>
    /// Start is in metres along the track, Settled in seconds after the return.
    /// </summary>
    const float Start = 200, Settled = 0.3f;

    public static readonly Mishap[] All =
    [
        new("explosion", 2.2f, (car, _) => car.Resolve<CarHealth>().Explode(null)),
        new("fall", 2.2f, (car, level) => Carry(car, level, new(0, -8, 0))),
        new("stuck", 1.6f, (car, level) => Wall(car)),
        new("jump over the limit", 0.3f, (car, level) => Carry(car, level, new(0, 0.3f, 400))),
    ];

    /// <summary>Gives what is wrong with the rider afterwards, or his time.</summary>
    public (bool IsGood, string Text) Try(RaceGame game, string levelName)
    {
        game.Load(levelName);
        var car = game.Player;
        var track = car.Resolve<CarTrackController>();
        RaceGame.Steer(0, 1);
        RaceGame.RunUntil(() => track.TrackPosition.Z > Start, 20);
        var level = Scenes.FindComponent<LevelScope>()!;
        var isBack = false;
        // Subscribed after the ride to the start mark, so that an earlier respawn doesn't count,
        // and before the mishap, so that an immediate one isn't missed.
        car.Resolve<CarRespawnTrigger>().Respawned += _ => isBack = true;
        Happen(car, level);
        var began = Time.Now;
        if (!RaceGame.RunUntil(() => isBack, Within))
            return (false, $"not back after {Within} s");
        var time = Time.Now - began;
        var place = track.TrackPosition.Z;
        // Both ends of a segment count as safe.
        if (!Array.Exists(level.Resolve<RespawnTrack>().segments, safe => safe.Start <= place && place <= safe.End))
            return (false, FormattableString.Invariant($"back on no safe place, at {place} m"));
        // The condition is never true, so this runs for the whole time and lets the bike settle
        // before it is judged.
        RaceGame.RunUntil(() => false, Settled);
        // The cosine of the angle between bike and track: 1 is straight ahead, and the limit of
        // 0.97 allows about 14 degrees.
        var ahead = Vector3.Dot(car.Transform.Forward, Vector3.Normalize(track.TrackForward));
        return car.Resolve<CarHealth>().IsExploded || !track.IsOverTrack || ahead < 0.97f
            ? (false, FormattableString.Invariant($"badly set down at {place} m"))
            : (true, FormattableString.Invariant($"back after {time:0.0} s at {place} m"));
    }

    static void Carry(CarScope car, LevelScope level, Vector3 by)
    {
        var track = car.Resolve<CarTrackController>();
        // The offset is added in track coordinates, before the change to world space, so 400 in Z
        // follows the track's bends.
        var place = level.Resolve<TrackCache>().CalcWorldPos(track.TrackPosition + by, out _, out _);
        track.ResetPosition(place, car.Transform.Rotation, Vector3.Zero);
    }

    static void Wall(CarScope car)
    {
        var wall = new SceneObject("Wall") { Layer = Core.GameLayers.Obstacle };
        // Turned like the car and 5 ahead of it, so the side that is 20 wide stands across its
        // way.
        wall.Transform.SetPose(car.Transform.Position + car.Transform.Forward * 5, car.Transform.Rotation);
        // Kinematic, so that the impact doesn't push the wall away.
        wall.AddComponent<RigidBody>(body => body.IsKinematic = true);
        wall.AddComponent<BoxCollider>(box => box.Size = new(20, 6, 1));
    }
}
