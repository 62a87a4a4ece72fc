using Dova.CarPhysics;
using Dova.Core;
using Dova.Core.Cars;
using Dova.Core.Levels;
using Dova.Engine;
using Dova.Engine.Physics;
using Dova.Tracks;

namespace Dova.Play.Racing;

/// <summary>Something goes wrong in a race, and the rider must be back soon.</summary>
/// <param name="Wait">The seconds that the configuration gives it.</param>
sealed record Mishap(string Name, Func<RespawnConfig, CarIdentityData, float> Wait, Action<CarScope, LevelScope> Happen)
{
    /// <summary>On the plain road behind the grid, at full speed.</summary>
    const float Start = 90;

    /// <summary>Nobody comes back further ahead of where it happened.</summary>
    const float Overshoot = 10;

    /// <summary>Seconds for a mishap to be noticed and the player's turn in the queue, and for the bike to settle afterwards.</summary>
    const float Noticed = 0.4f, Settled = 0.3f;

    public static readonly Mishap[] All =
    [
        new("explosion", RespawnTime, (car, _) => car.Resolve<CarHealth>().Explode(null)),
        new("fall", RespawnTime, (car, level) => Carry(car, level, new(0, -8, 0))),
        new("stuck", (config, _) => config.StuckTime, (car, _) => Wall(car)),
        new("jump over the limit", (_, _) => 0, (car, level) => Carry(car, level, new(0, 0.3f, 400))),
    ];

    /// <summary>Gives what is wrong with the rider afterwards, or his time.</summary>
    /// <param name="rider">His place on the grid.</param>
    public (bool IsGood, string Text) Try(TestGame game, string levelName, int rider)
    {
        game.Load(levelName);
        var car = game.Cars[rider];
        var track = car.Resolve<CarTrackController>();
        var within = Wait(car.Resolve<GameConfig>().RespawnConfig, car.Resolve<CarIdentityData>()) + Noticed;
        // Out of the way of a rival, or he would run into him.
        TestGame.Steer(rider == 0 ? 0 : 1, 1);
        TestGame.RunUntil(() => track.TrackPosition.Z > Start, 20);
        var level = Scenes.FindComponent<LevelScope>()!;
        var isBack = false;
        car.Resolve<CarRespawnTrigger>().Respawned += _ => isBack = true;
        Happen(car, level);
        var began = Time.Now;
        if (!TestGame.RunUntil(() => isBack, within))
            return (false, $"not back after {within} s");
        var time = Time.Now - began;
        var place = track.TrackPosition.Z;
        if (place > Start + Overshoot || !Array.Exists(level.Resolve<RespawnTrack>().segments, safe => safe.Start <= place && place <= safe.End))
            return (false, FormattableString.Invariant($"back on no safe place, at {place} m"));
        var ahead = Vector3.Dot(car.Transform.Forward, Vector3.Normalize(track.TrackForward));
        TestGame.RunUntil(() => false, Settled);
        return car.Resolve<CarHealth>().IsExploded || !track.IsOverTrack || ahead < 0.99f || track.TrackPosition.Z <= place
            ? (false, FormattableString.Invariant($"badly set down at {place} m"))
            : (true, FormattableString.Invariant($"back after {time:0.0} s at {place} m"));
    }

    static float RespawnTime(RespawnConfig config, CarIdentityData car) => car.IsPlayer ? config.PlayerRespawnTime : config.BotRespawnTime;

    static void Carry(CarScope car, LevelScope level, Vector3 by)
    {
        var track = car.Resolve<CarTrackController>();
        var place = level.Resolve<TrackCache>().CalcWorldPos(track.TrackPosition + by, out _, out _);
        track.ResetPosition(place, car.Transform.Rotation, Vector3.Zero);
    }

    /// <summary>Puts a wall across the road, right before the car.</summary>
    public static SceneObject Wall(CarScope car)
    {
        var wall = new SceneObject("Wall") { Layer = GameLayers.Obstacle };
        wall.Transform.SetPose(car.Transform.Position + car.Transform.Forward * 5, car.Transform.Rotation);
        wall.AddComponent<RigidBody>(body => body.IsKinematic = true);
        wall.AddComponent<BoxCollider>(box => box.Size = new(40, 6, 1));
        return wall;
    }
}
