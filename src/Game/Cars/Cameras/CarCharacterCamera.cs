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

    /// <summary>It stays within so many metres of the road's middle: beyond lies scenery that would hide the rider.</summary>
    public float mostAcross = 5;

    /// <summary>Other cameras of the rig may follow it too.</summary>
    [Authored] internal Transform? trackTarget;

    readonly TrackPose track = new();
    CarTrackController? targetCarTrackController;
    Composer aimComposer = null!;
    FollowOffset followOffset = null!;
    Transform? characterRoot;
    Vector3 baseOffset;
    Vector3 offset;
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

    /// <summary>Films what comes now from the side on which there is more road.</summary>
    public void ChooseSide()
    {
        if (targetCarTrackController is { } car)
            offset = baseOffset with { X = -MathF.CopySign(baseOffset.X, car.TrackPosition.X) };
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
        followOffset = virtualCamera.GetComponent<FollowOffset>()!;
        baseOffset = offset = followOffset.Offset;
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
        if (!bindCameraToTrack || followed == null || !followed.Owner.IsAlive())
            return;
        trackTarget!.SetPose(followed.Position, track.Shown);
        if (targetCarTrackController is not { } car)
            return;
        var across = car.TrackPosition.X + trackTarget.InverseTransformDirection(followed.Position - car.Transform.Position).X;
        followOffset.Offset = offset with { X = Math.Clamp(across + offset.X, -mostAcross, mostAcross) - across };
    }
}
