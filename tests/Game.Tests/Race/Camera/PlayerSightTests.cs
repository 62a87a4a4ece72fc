using Dova.Camera;
using Dova.Engine;
using Dova.Engine.Rendering;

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
            for (var i = 0; i < enough; i++)
                sight.LateTick();
        }
    }
}
