/*
 * Checks that what stands between the camera and the player fades, and comes back when it no
 * longer does. The first test calls LateTick by hand on a small race with a fixed camera; the
 * others run a whole game, with a crash or a respawn, and read the opacity of a renderer added to
 * the thing in question.
 */
using Dova.Camera;
using Dova.Core.Gameplay.Obstacles;
using Dova.Engine;
using Dova.Engine.Rendering;
using Dova.VFX;

namespace Dova.Game.Tests;

public sealed class PlayerSightTests : IDisposable
{
    public void Dispose() => App.Reset();

    [Theory]
    [InlineData(0, -1, 0.01f, 0.3f)]
    [InlineData(0.2f, -4.5f, 0, 0)]
    [InlineData(1.1f, -2, 1, 1)]
    [InlineData(1.1f, -3.8f, 1, 1)]
    [InlineData(0, 2, 1, 1)]
    public void The_player_is_seen_through_a_rival_before_the_camera_until_he_has_passed(float across, float ahead, float least, float most)
    {
        const int enough = 30;
        var race = new TestRace(riders: 2, install: builder =>
        {
            builder.AddInstance(GameCamera.Create(new SceneObject("Game camera")));
            builder.Add<CameraModeDispatcher>();
            builder.Add<PlayerSightSystem>();
        });
        var (player, rival) = (race.Car(0).Transform, race.Car(1).Transform);
        var rider = race.Car(1).Owner.AddComponent<MeshRenderer>();
        // The camera stands 4 behind the player and 1.8 above him. A rival at -1 is therefore
        // between them and turns nearly clear, one at -4.5 is level with the camera or behind it
        // and vanishes, and one 1.1 to the side stays solid.
        race.Scope.Resolve<GameCamera>().Camera.Transform.Position = player.TransformPoint(new Vector3(0, 1.8f, -4));
        race.Scope.Resolve<CameraModeDispatcher>().Mode = VirtualCameraMode.TrackCamera;
        var sight = race.Scope.Resolve<PlayerSightSystem>();

        Ride(across, ahead);
        Assert.InRange(rider.Opacity, least, most);
        Ride(0, 10);
        Assert.Equal(1, rider.Opacity);

        void Ride(float x, float z)
        {
            rival.Position = player.TransformPoint(new Vector3(x, 0, z));
            // The fade may take several ticks, so the opacity is read only after it has had time
            // to settle.
            for (var i = 0; i < enough; i++)
                sight.LateTick();
        }
    }

    [Theory]
    [InlineData(VirtualCameraMode.TrackCamera)]
    [InlineData(VirtualCameraMode.FinishCamera)]
    public void A_thrown_rider_and_his_bike_are_gone_right_before_the_camera_with_the_dark_spots_below_them(VirtualCameraMode mode)
    {
        using var game = new TestGame(save: TestGame.After(10));
        var ride = new TrialRide(game, rivals: 1).From(0, 90);
        var rival = ride.Cars[1];
        rival.CarHealth.Explode(null);
        CameraModeDispatcher.Current!.Mode = mode;
        var (thrown, bike) = (rival.Rigs.ActiveVehicleRig!.ThrownRider!, rival.CarController);
        var (below, belowHim) = (bike.Owner.GetComponentInChildren<BlobShadow>()!.spot, bike.Owner.GetComponentInChildren<ThrownRiderShadow>()!.spot);

        // The rider has left the bike, so each is moved by its own middle: the bike by its
        // transform, the rider by his first body.
        foreach (var (whole, middle, spot) in ((SceneObject, Transform, MeshRenderer)[])[
            (bike.Owner, bike.Transform, below), (thrown.Owner, thrown.Bodies[0].Transform, belowHim)])
        {
            var look = whole.AddComponent<MeshRenderer>();
            Assert.True(Darkness() > 0);
            for (var i = 0; i < 2; i++)
            {
                // The game moves on during the frame, so the place before the camera is worked out
                // and set again for the second one.
                middle.Position = game.Camera.Camera.Transform.TransformPoint(new Vector3(0.5f, 0, 1.5f));
                ride.For(TestGame.Frame);
            }
            Assert.Equal(0, look.Opacity);
            // The spot goes by losing its darkness and not by being switched off.
            Assert.True(spot.Owner.IsActive);
            Assert.Equal(0, Darkness());

            float Darkness() => spot.Properties.GetFloat("_Darkness");
        }
    }

    [Fact]
    public void What_the_player_may_pass_after_a_respawn_is_gone_when_the_camera_follows_him_through_it()
    {
        using var game = new TestGame(save: TestGame.After(10));
        var ride = new TrialRide(game, plan => plan.Objects = [TrialRide.Thing("Track/Crates", 3, 1290)]).From(3, 1240);
        var crates = Scenes.FindComponent<DestructibleFracturedDeathObstacle>()!;
        var look = crates.Owner.AddComponent<MeshRenderer>();
        // The ride does not reach 1300, because the crates at 1290 wreck the bike.
        Assert.False(ride.To(1300));
        ride.Until(() => ride.Player.CarHealth.IsInvincible, 5);
        // The crates must be solid again first, or the later fade could be a remnant of the crash.
        Assert.True(ride.Until(() => look.Opacity == 1, 1));

        Assert.True(ride.Until(() => Vector3.Distance(game.Camera.Transform.Position, crates.Transform.Position) < 3, 3));

        Assert.InRange(look.Opacity, 0, 0.2f);
        ride.For(1);
        // Solid crates and an unharmed rider show that the fade ended and that he passed through.
        Assert.Equal((1, false), (look.Opacity, ride.IsWrecked));
    }
}
