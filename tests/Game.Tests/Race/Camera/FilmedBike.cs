/*
 * Builds a bike, a game camera, effects and a camera rig in a scope of their own, and steps them
 * together for the camera tests. The constructor leaves the rig following the bike with the track
 * camera chosen; after that, Ride moves time on and the properties show the result.
 */
using Dova.Camera;
using Dova.Common.ContainerExtensions;
using Dova.Engine;
using Dova.Engine.Rendering;
using Dova.Postprocessing;
using Dova.Riding;

namespace Dova.Game.Tests;

/// <summary>A bike on a test course with the cameras of a race.</summary>
sealed class FilmedBike
{
    readonly LifetimeScope rigScope;

    public FilmedBike(Course course, string rig = CameraRigTemplate.Path)
    {
        // The bike comes first, because the rig's scope is made as a child of the scope of the
        // FreeRide in the scene. Likewise the rig templates must be registered before one is
        // looked up.
        Bike = TestBike.On(course);
        CameraRigTemplate.Register();
        Camera = GameCamera.Create(new SceneObject("Game camera"));
        Effects = new SceneObject("Effects").AddComponent<PostProcessing>();
        rigScope = Scenes.FindComponent<FreeRide>()!.Scope.CreateChildFromTemplate<LifetimeScope, CameraRig>(
            Templates.Find(rig)!.GetComponent<CameraRig>()!, builder =>
            {
                builder.AddInstance(Camera);
                builder.AddInstance(new PostprocessingVolumeProvider(Effects));
                builder.Add<CameraModeDispatcher>();
                // The first of the level's services, as in a race: the rig's cameras register with it.
                builder.AddComponentInHierarchy<CameraRig>().AsSelf().AsInterfaces();
            });
        Rig = rigScope.GetComponent<CameraRig>()!;
        Dispatcher = rigScope.Resolve<CameraModeDispatcher>();
        Bike.Mount("bike_blaze");
        Rig.SetTarget(Bike.Scope);
        Dispatcher.Mode = VirtualCameraMode.TrackCamera;
    }

    public TestBike Bike { get; }

    public GameCamera Camera { get; }

    public PostProcessing Effects { get; }

    public CameraRig Rig { get; }

    public CameraModeDispatcher Dispatcher { get; }

    /// <summary>The bike in the picture, in pixels.</summary>
    public Vector2 OnScreen
    {
        get
        {
            var point = Camera.Camera.WorldToScreenPoint(Bike.Body.Transform.Position);
            return new Vector2(point.X, point.Y);
        }
    }

    public void EndLevel() => rigScope.Owner.Destroy();

    public void Ride(float seconds, float frame = 1 / 60f)
    {
        // The input is given anew before each frame. Time is counted in whole frames and rounded
        // up, so Ride(0.01f) at the usual 1/60 runs one full frame.
        for (var time = 0f; time < seconds; time += frame)
        {
            Bike.Track.UpdateTargetTrackPositionInputs(1, Vector2.Zero, frame);
            FrameLoop.RunFrames(1, frame);
        }
    }
}
