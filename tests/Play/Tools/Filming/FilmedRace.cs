/*
 * Loads a level and lets a scripted rider race through it one frame at a time, with pictures on
 * request. Each step asks the rider for his input first and then runs the frame: RideFrame does so
 * itself, while Film leaves it to Film.Take. RideIntoBarrier takes over the steering for the last
 * stretch, and Rest runs frames with no input at all.
 */
using Dova.Camera;
using Dova.CarPhysics;
using Dova.Core.Levels;
using Dova.Engine;
using Dova.Engine.Input;
using SkiaSharp;

namespace Dova.Play.Filming;

/// <summary>A race, of a good rider unless another is named, seen through the game's own camera.</summary>
sealed class FilmedRace
{
    readonly ScriptedRider rider;

    public FilmedRace(TestGame game, string level, RiderSkill? skill = null)
    {
        game.SetMiddleDifficulty();
        game.Load(level);
        Plan = LevelFiles.Load(level);
        rider = new ScriptedRider(skill ?? RiderSkill.Skilled, game.Cars, new RandomSource(1));
        Track = game.Player.Resolve<CarTrackController>();
    }

    public LevelPlan Plan { get; }

    public CarTrackController Track { get; }

    public float Along => Track.TrackPosition.Z;

    public static VirtualCameraMode Mode => CameraModeDispatcher.Current!.Mode;

    /// <summary>Gives false when it didn't happen in time.</summary>
    public bool RideUntil(Func<bool> condition, float seconds = 120)
    {
        // The condition is asked before each frame, so one that already holds costs none, and once
        // more at the end, so that the last frame counts too.
        for (var time = 0f; time < seconds && !condition(); time += TestGame.Frame)
            RideFrame();
        return condition();
    }

    public void RideFrame()
    {
        rider.Ride(TestGame.Frame);
        FrameLoop.RunFrames(1, TestGame.Frame);
    }

    /// <summary>Rides on for a frame, and gives it.</summary>
    public SKBitmap Film(Film film)
    {
        rider.Ride(TestGame.Frame);
        return film.Take();
    }

    public void Ride(float seconds) => RideUntil(() => false, seconds);

    /// <summary>Gives false when he came through unhurt.</summary>
    public bool RideIntoBarrier()
    {
        const float Sight = 60;
        var barrier = Plan.Objects.First(item => item.Template == "Track/Barrier").Position;
        RideUntil(() => Along > barrier.Z - Sight);
        return TestGame.RunUntil(() =>
        {
            // Steering grows with the sideways distance and is full from 2 on: 1 to the side gives
            // 0.5, 3 gives 1.
            TestGame.Steer(Math.Clamp((barrier.X - Track.TargetTrackPosition.X) / 2, -1, 1), 1);
            return Mode == VirtualCameraMode.DeathCamera;
        }, 5);
    }

    public void Rest(float seconds)
    {
        Devices.ReleaseAll();
        FrameLoop.RunFrames((int)(seconds / TestGame.Frame), TestGame.Frame);
    }
}
