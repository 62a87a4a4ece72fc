using Dova.CarPhysics;
using Dova.Core.Cars;
using Dova.Engine;
using Dova.Engine.Cameras;
using Dova.Engine.Injection;

namespace Dova.Camera;

/// <summary>Frames the rider, also one who has come off the bike.</summary>
public sealed class CarCharacterCamera : VirtualCameraUpdateBehaviour
{
    public VirtualCamera virtualCamera = null!;
    public VirtualCameraDampedOffset mainCameraOffset = null!;
    public float damping = 0.5f;

    /// <summary>Stands on the track beside the rider instead of tumbling with the car.</summary>
    public bool bindCameraToTrack;
    public float trackTargetRotationDamping = 0.1f;

    /// <summary>Other cameras of the rig may follow it too.</summary>
    [Authored] internal Transform? trackTarget;

    readonly TrackPose track = new();
    CarTrackController? targetCarTrackController;
    Composer aimComposer = null!;
    Transform? characterRoot;
    Vector3 baseAimObjectOffset;
    Vector3 trackDampSpeed;

    [Inject]
    public void Construct() => trackTarget ??= new SceneObject("CameraTarget").Transform;

    public void SetTarget(CarScope target)
    {
        targetCarTrackController = target.Resolve<CarTrackController>();
        track.Jump(targetCarTrackController);
        virtualCamera.Follow = virtualCamera.LookAt = bindCameraToTrack ? trackTarget : targetCarTrackController.Transform;
    }

    public void SetCharacterRoot(Transform root) => characterRoot = root;

    public void CompleteTrackCameraDamping()
    {
        if (targetCarTrackController == null)
            return;
        track.Jump(targetCarTrackController);
        trackTarget!.SetPose(targetCarTrackController.Transform.Position, track.Shown);
        virtualCamera.ForgetPreviousState();
        mainCameraOffset.TargetOffset = Vector3.Zero;
        mainCameraOffset.CompleteDamping();
        aimComposer.TrackedObjectOffset = baseAimObjectOffset;
        trackDampSpeed = Vector3.Zero;
    }

    public override void VirtualCameraUpdate(float deltaTime) => aimComposer.TrackedObjectOffset =
        Smooth.Damp(aimComposer.TrackedObjectOffset, baseAimObjectOffset, ref trackDampSpeed, damping, Math.Max(0, deltaTime));

    protected override void OnCreate()
    {
        aimComposer = virtualCamera.GetComponent<Composer>()!;
        baseAimObjectOffset = aimComposer.TrackedObjectOffset;
    }

    protected override void OnFixedUpdate()
    {
        if (bindCameraToTrack && targetCarTrackController != null)
            track.Advance(targetCarTrackController, trackTargetRotationDamping, Time.DeltaTime);
    }

    protected override void OnLateUpdate()
    {
        // A car without a picture has no rider to look at.
        var followed = characterRoot ?? targetCarTrackController?.Transform;
        if (bindCameraToTrack && followed != null && followed.Owner.IsAlive())
            trackTarget!.SetPose(followed.Position, track.Shown);
    }
}
