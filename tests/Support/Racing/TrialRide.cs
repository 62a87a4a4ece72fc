using Dova.Core.Cars;
using Dova.Core.Levels;
using Dova.Engine;
using Dova.Engine.Input;
using Dova.Tracks;

namespace Dova.Testing;

/// <summary>A level of the real game with other things on its track, and a player who rides wherever he is told.</summary>
sealed class TrialRide
{
    const float Cruise = 29;

    readonly TestGame game;

    /// <param name="furnish">Gets the plan with nothing on its road.</param>
    public TrialRide(TestGame game, Action<LevelPlan>? furnish = null, int rivals = 0, string level = "Beach")
    {
        this.game = game;
        var plan = LevelFiles.Load(level);
        (plan.Objects, plan.Lanes, plan.Traffic, plan.Movers, plan.Drifts) = ([], [], [], [], []);
        furnish?.Invoke(plan);
        var config = Assets.Require<LevelConfig>(LevelFiles.RaceOf(level));
        (config.OverrideBotsCount, config.BotsCount) = (true, rivals);
        game.Load(level);
        Cars = [.. game.Race.Resolve<RaceSystem>().Cars];
        Player = Cars[0];
    }

    public CarRaceData[] Cars { get; }

    public CarRaceData Player { get; }

    public CarNitroSystem Nitro => Player.Nitro;

    public float Along => Player.Car.TrackPosition.Z;

    public float Speed => Player.CarController.Speed;

    public bool IsInAir => !Player.CarController.IsGrounded;

    public bool IsWrecked => Player.CarHealth.IsExploded;

    public float Frame { get; set; } = TestGame.Frame;

    /// <summary>Across the road, where he steers to by gamepad; with none he keeps his hands off it.</summary>
    public float? Line { get; set; }

    public static ObjectPlan Thing(string template, float across, float along) => new() { Template = template, Position = new(across, 0, along) };

    /// <summary>Starts the race and goes on from a place on the track, with the throttle held by key.</summary>
    public TrialRide From(float across, float along)
    {
        Devices.Press(Key.W);
        game.Expect(() => Player.IsActive, 2, "start");
        For(0.5f);
        Put(Player, across, along, Cruise);
        Line = across;
        For(0.1f);
        return this;
    }

    public void Put(CarRaceData car, float across, float along, float speed) =>
        car.SetDown(game.Race.Resolve<TrackCache>(), new Vector3(across, 0.25f, along), speed);

    public void FillNitro() => Nitro.AddCharge(ChargeData.Of(Nitro.FullCharge));

    public void For(float seconds) => Until(() => false, seconds);

    public bool To(float along) => Until(() => Along >= along || IsWrecked) && !IsWrecked;

    /// <summary>The condition is asked in every frame.</summary>
    public bool Until(Func<bool> condition, float seconds = 30)
    {
        for (var time = 0f; time < seconds; time += Frame)
        {
            if (condition())
                return true;
            if (Line is { } line)
                TestGame.Steer(Math.Clamp((line - Player.Car.TargetTrackPosition.X) / 1.5f, -1, 1), 0);
            FrameLoop.RunFrames(1, Frame);
        }
        return false;
    }

    /// <summary>Rides on and keeps so many frames on one sheet; without a film it only rides.</summary>
    public void Strip(string name, int frames, float interval, int columns = 3)
    {
        List<SkiaSharp.SKBitmap> pictures = [];
        for (var i = 0; i < frames; i++)
        {
            if (game.Film?.Take() is { } picture)
                pictures.Add(picture);
            For(interval - Frame);
        }
        game.Film?.SaveStrip(name, pictures, columns);
        pictures.ForEach(picture => picture.Dispose());
    }
}
