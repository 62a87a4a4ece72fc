/*
 * Rides a bike over test courses and checks what the race cameras show: how still and upright the
 * picture is, where the bike lies in it, and which camera has it after a crash, a respawn or the
 * finish. Each test acts through the bike's services, lets frames pass with Ride, then reads
 * OnScreen, the camera's transform or the dispatcher's mode. App holds global state, so Dispose
 * resets it after each test.
 */
using Dova.Camera;
using Dova.Core.Cars;
using Dova.Core.Levels;
using Dova.Engine;
using Dova.Riding;

namespace Dova.Game.Tests;

public sealed class CameraRigTests : IDisposable
{
    public void Dispose() => App.Reset();

    [Theory]
    [InlineData(60)]
    [InlineData(144)]
    public void A_bike_at_even_speed_stands_still_in_the_picture(int rate)
    {
        var film = new FilmedBike(Course.Lanes);
        Screen.Set(1920, 1080);
        film.Ride(0.1f);
        // Camera noise would move the bike in the picture by itself, so a copy of the profile
        // without noise is blended in. The second argument acts as a rate: 1000 ends the blend at
        // once, while 0.001 would hardly begin it.
        var calm = Assets.Copy(film.Rig.cameraSpeedEffect.normalProfile);
        calm.NoiseAmplitudeGain = 0;
        film.Rig.cameraSpeedEffect.ActivateProfile(calm, 1000);
        film.Ride(8, 1f / rate);
        var last = film.OnScreen;
        for (var i = 0; i < rate; i++)
        {
            // Half a frame's time makes Ride run exactly one frame whatever the rounding, so the
            // loop compares neighbouring frames for one second.
            film.Ride(0.5f / rate, 1f / rate);
            Assert.True(Vector2.Distance(last, film.OnScreen) < 1, $"moved by {Vector2.Distance(last, film.OnScreen)} pixels");
            last = film.OnScreen;
        }
    }

    [Theory]
    [InlineData(CameraRigTemplate.Path)]
    [InlineData(CameraRigTemplate.FirstPersonPath)]
    public void The_picture_stays_upright_to_the_track_through_a_loop(string rig)
    {
        var film = new FilmedBike(Course.Loop, rig);
        var (steepest, lowestUp) = (0f, 1f);
        while (film.Bike.Along < Course.Loop.To)
        {
            film.Ride(0.01f);
            var up = Vector3.TransformNormal(Vector3.UnitY, film.Bike.Track.TrackMatrix);
            steepest = Math.Max(steepest, Angles.Between(up, film.Camera.Brain.Transform.Up));
            lowestUp = Math.Min(lowestUp, film.Camera.Brain.Transform.Up.Y);
        }

        // Without this, a ride that never turned over would pass the lean check for nothing.
        Assert.True(lowestUp < -0.8f, "the camera never was upside down");
        Assert.True(steepest < 35, $"leaned by {steepest} degrees");
    }

    /// <summary>He swings aside further than the narrow picture of a wide one's height would show.</summary>
    [Fact]
    public void An_upright_window_shows_as_much_road_beside_the_bike_as_it_needs()
    {
        var film = new FilmedBike(Course.Lanes);
        Screen.Set(1080, 1920);
        film.Ride(1);

        var side = film.Camera.Camera.WorldToScreenPoint(film.Bike.Body.Transform.Position + Vector3.UnitX * 1.8f);

        // The window is 1080 pixels wide, so 540 is its middle: a point 1.8 units to the right
        // must lie in the right half and within the edge.
        Assert.InRange(side.X, 540, 1080);
    }

    [Fact]
    public void The_bike_stays_in_the_picture_through_a_boosted_jump()
    {
        var film = new FilmedBike(Course.Jump);
        film.Bike.Body.MaxSpeedBoost = 20;
        while (film.Bike.Along < Course.Jump.To)
        {
            film.Ride(0.01f);
            Assert.InRange(film.OnScreen.Y / Screen.Height, 0.08f, 0.5f);
        }
    }

    [Fact]
    public void After_a_respawn_the_camera_is_there_in_the_same_frame()
    {
        var film = new FilmedBike(Course.Lanes);
        film.Ride(3);
        var before = film.OnScreen;
        var health = film.Bike.Scope.Resolve<CarHealth>();
        health.Explode(null);
        Assert.Equal(VirtualCameraMode.DeathCamera, film.Dispatcher.Mode);
        film.Ride(1);
        health.Recover();
        film.Bike.Track.ResetPosition(new Vector3(0, 0.2f, 900), Quaternion.Identity, Vector3.UnitZ * 30);
        film.Bike.Scope.Resolve<CarRespawnTrigger>().OnRespawn();
        // OnRespawn does not switch the camera on the spot; the next frame does, as the first pass
        // of the loop shows.
        Assert.Equal(VirtualCameraMode.DeathCamera, film.Dispatcher.Mode);

        var last = Vector2.Zero;
        for (var i = 0; i < 30; i++)
        {
            film.Ride(0.01f);
            Assert.Equal(VirtualCameraMode.TrackCamera, film.Dispatcher.Mode);
            // The place in the picture before the crash is the measure, although the bike was
            // moved far along the track: a camera still on its way there would show it elsewhere.
            Assert.True(Vector2.Distance(before, film.OnScreen) < 60, $"{before} became {film.OnScreen}");
            Assert.True(i == 0 || Vector2.Distance(last, film.OnScreen) < 8);
            last = film.OnScreen;
        }
    }

    [Fact]
    public void A_wreck_on_a_slope_is_filmed_with_a_level_horizon()
    {
        var film = new FilmedBike(Course.Slope);
        film.Ride(5);
        Assert.True(film.Bike.Body.Transform.Forward.Y > 0.1f);
        film.Bike.Scope.Resolve<CarHealth>().Explode(null);
        film.Ride(0.8f);

        // A right vector without height means no roll; the camera may still look up or down.
        Assert.InRange(film.Camera.Brain.Transform.Right.Y, -0.03f, 0.03f);
    }

    [Fact]
    public void A_loop_blurs_the_picture_but_a_wreck_in_it_is_clear()
    {
        var film = new FilmedBike(Course.Loop);
        while (film.Bike.Body.Transform.Up.Y > 0)
            film.Ride(0.01f);
        film.Ride(0.2f);
        Assert.True(film.Effects.RadialBlur.IsActive);

        film.Bike.Scope.Resolve<CarHealth>().Explode(null);
        // A boost that begins after the crash must not bring the blur back.
        film.Bike.Scope.Resolve<CarSpeedModifySystem>().Start(null, "");
        film.Ride(0.5f);
        Assert.False(film.Effects.RadialBlur.IsActive);
    }

    [Fact]
    public void Nothing_takes_the_picture_from_the_finish()
    {
        var film = new FilmedBike(Course.Lanes);
        film.Ride(1);
        var isShown = film.Dispatcher.ChangeModeAsync(VirtualCameraMode.FinishCamera);
        film.Ride(0.5f);
        // The task is still open after half a second, so the crash and the respawn fall into the
        // wait, where either could take the picture for its own camera.
        Assert.False(isShown.IsCompleted);
        film.Bike.Scope.Resolve<CarHealth>().Explode(null);
        film.Bike.Scope.Resolve<CarRespawnTrigger>().OnRespawn();
        film.Ride(1);

        Assert.Equal(VirtualCameraMode.FinishCamera, film.Dispatcher.Mode);
        Assert.True(isShown.IsCompletedSuccessfully);
    }

    [Fact]
    public void Waiting_for_a_camera_ends_with_the_level()
    {
        var film = new FilmedBike(Course.Lanes);
        film.Ride(0.1f);
        var isShown = film.Dispatcher.ChangeModeAsync(VirtualCameraMode.FinishCamera);
        film.EndLevel();
        FrameLoop.RunFrames(3);

        Assert.True(isShown.IsCanceled);
    }

    [Fact]
    public void Only_the_newest_car_moves_the_cameras()
    {
        var film = new FilmedBike(Course.Lanes);
        var second = TestBike.Add(Scenes.FindComponent<FreeRide>()!, 3, 60, 0, index: 1);
        // The new target replaces the first bike, whose crash must then leave the mode alone.
        film.Rig.SetTarget(second.Scope);
        film.Bike.Scope.Resolve<CarHealth>().Explode(null);
        Assert.Equal(VirtualCameraMode.TrackCamera, film.Dispatcher.Mode);

        second.Scope.Resolve<CarHealth>().Explode(null);
        Assert.Equal(VirtualCameraMode.DeathCamera, film.Dispatcher.Mode);
    }
}
