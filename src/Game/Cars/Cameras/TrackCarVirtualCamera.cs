using Dova.CarPhysics;
using Dova.Core.Cars;
using Dova.Engine;
using Dova.Engine.Cameras;
using Dova.Engine.Injection;
using Dova.Engine.Modelling;
using Dova.Tracks;

namespace Dova.Camera;

/// <summary>Chases a car along the track and looks to where the track leads.</summary>
public sealed class TrackCarVirtualCamera : VirtualCameraUpdateBehaviour, ICarFollowCamera
{
    /// <summary>The height of the road's up, between which the picture passes into that of a loop.</summary>
    const float Upright = 0.9f, UpsideDown = -0.6f;

    /// <summary>Climbed a metre of road; steeper is a loop.</summary>
    const float SteepestRoad = 0.5f;

    /// <summary>Of the way that the car has climbed up the picture, so far it sinks below its place on the way down.</summary>
    const float DiveShare = 0.6f;

    public VirtualCamera virtualCamera = null!;
    public VirtualCameraDampedOffset mainCameraOffset = null!;
    public VirtualCameraAdditiveFOV speedFovController = null!;
    public VirtualCameraAdditiveFOV boostFovController = null!;
    public VirtualCameraFovImpulses fovImpulses = null!;
    public VirtualCameraDampedOffset driftCameraOffset = null!;

    /// <summary>Lets the car climb the picture on a loop's way up, and the other way round on its way down.</summary>
    public VirtualCameraTransfromCorrector loopView = null!;

    /// <summary>Metres along the track to the point that the camera is curious about.</summary>
    public float predictorFactor;

    /// <summary>How far the aim shifts when that point stands at the edge of the picture.</summary>
    public Vector2 offsetMultiplier;

    /// <summary>Where that point stands on a straight, -1 to 1 each way.</summary>
    public Vector3 baseOffsetViewPoint;
    public float damping = 0.5f;
    public bool useFakeSpeed;
    public float fakeSpeed;
    public float trackTargetRotationDamping = 0.1f;

    /// <summary>Degrees of roll at full drift.</summary>
    public float driftMaxDutchAngle = 30;
    public Vector3 driftOffset;

    /// <summary>Degrees that speed adds to the view.</summary>
    public AnimationCurve speedToFieldOfView = new();
    public float fieldOfViewDamp;

    /// <summary>Degrees that it grows by at the top of a loop.</summary>
    public float loopFieldOfView;

    readonly TrackPose track = new();
    GameCamera gameCamera = null!;
    TrackCache trackCache = null!;
    CarTrackController? targetCarTrackController;
    CarController targetCarController = null!;
    Composer aimComposer = null!;
    CameraNoise cameraNoise = null!;
    Transform? trackTarget;
    Vector3 baseAimObjectOffset;
    Vector3 trackedObjectOffset;
    Vector3 trackDampSpeed;
    float fovDampSpeed;
    bool isActive;

    public int Priority { get => virtualCamera.Priority; set => virtualCamera.Priority = value; }

    public Vector3 AdditiveOffset { get; set; }

    public float AdditiveFOV { set => boostFovController.AdditiveFOV = value; }

    public float NoiseFrequencyGain { get => cameraNoise.FrequencyGain; set => cameraNoise.FrequencyGain = value; }

    public float NoiseAmplitudeGain { get => cameraNoise.AmplitudeGain; set => cameraNoise.AmplitudeGain = value; }

    [Inject]
    public void Construct(GameCamera gameCamera, TrackCache trackCache)
    {
        trackTarget ??= new SceneObject("CameraTarget").Transform;
        virtualCamera.Follow = virtualCamera.LookAt = trackTarget;
        this.gameCamera = gameCamera;
        this.trackCache = trackCache;
    }

    public void SetTarget(CarScope target)
    {
        targetCarTrackController = target.Resolve<CarTrackController>();
        targetCarController = target.Resolve<CarController>();
        track.Jump(targetCarTrackController);
    }

    public void OnBecameActive()
    {
        isActive = true;
        gameCamera.Brain.WorldUpOverride = trackTarget;
    }

    public void OnBecameInactive() => isActive = false;

    public void CompleteDamping()
    {
        if (targetCarTrackController == null)
            return;
        track.Jump(targetCarTrackController);
        PlaceTarget();
        virtualCamera.ForgetPreviousState();
        mainCameraOffset.TargetOffset = driftCameraOffset.TargetOffset = Vector3.Zero;
        mainCameraOffset.CompleteDamping();
        driftCameraOffset.CompleteDamping();
        aimComposer.TrackedObjectOffset = trackedObjectOffset = baseAimObjectOffset;
        trackDampSpeed = Vector3.Zero;
        speedFovController.AdditiveFOV = fovDampSpeed = 0;
    }

    public void PlayFovImpulse(AnimationCurve impulse) => fovImpulses.Play(impulse);

    public override void VirtualCameraUpdate(float deltaTime) => aimComposer.TrackedObjectOffset =
        Smooth.Damp(aimComposer.TrackedObjectOffset, trackedObjectOffset, ref trackDampSpeed, damping, Math.Max(0, deltaTime));

    protected override void OnCreate()
    {
        aimComposer = virtualCamera.GetComponent<Composer>()!;
        cameraNoise = virtualCamera.GetComponent<CameraNoise>()!;
        baseAimObjectOffset = trackedObjectOffset = aimComposer.TrackedObjectOffset;
        NoiseAmplitudeGain = NoiseFrequencyGain = 0;
    }

    protected override void OnFixedUpdate()
    {
        if (targetCarTrackController != null)
            track.Advance(targetCarTrackController, trackTargetRotationDamping, Time.DeltaTime);
    }

    protected override void OnLateUpdate()
    {
        if (targetCarTrackController == null)
            return;
        PlaceTarget();
        var (climb, upturned) = (trackTarget!.Forward.Y, Curve.SmoothStep(Upright, UpsideDown, trackTarget.Up.Y));
        loopView.Multiplier = Curve.SmoothStep(SteepestRoad, 1, climb) - DiveShare * Curve.SmoothStep(SteepestRoad, 1, -climb);
        var speed = useFakeSpeed ? fakeSpeed : targetCarController.ForwardSpeed;
        speedFovController.AdditiveFOV = Smooth.Damp(speedFovController.AdditiveFOV,
            speedToFieldOfView.Evaluate(speed) + loopFieldOfView * upturned, ref fovDampSpeed, fieldOfViewDamp, Time.DeltaTime);
        if (!isActive)
            return;
        LookAhead(targetCarTrackController);
        LeanIntoDrift(targetCarController.DriftValue);
    }

    void PlaceTarget() => trackTarget!.SetPose(targetCarTrackController!.Transform.Position, track.Shown);

    /// <summary>The aim moves toward the point ahead and the camera the other way, so that a bend opens up before it comes.</summary>
    void LookAhead(CarTrackController car)
    {
        var ahead = trackCache.CalcWorldPos(car.TrackPosition + new Vector3(0, 0, predictorFactor), out _, out _);
        var point = gameCamera.Camera.WorldToViewportPoint(ahead);
        var onScreen = point.Z <= 0 ? -Vector2.One
            : Vector2.Clamp(new Vector2(point.X, point.Y) * 2 - Vector2.One, -Vector2.One, Vector2.One);
        var shift = new Vector3(offsetMultiplier * (onScreen - new Vector2(baseOffsetViewPoint.X, baseOffsetViewPoint.Y)), 0);
        trackedObjectOffset = baseAimObjectOffset + shift;
        mainCameraOffset.TargetOffset = AdditiveOffset - shift;
    }

    void LeanIntoDrift(float drift)
    {
        virtualCamera.Lens.Dutch = driftMaxDutchAngle * drift;
        driftCameraOffset.TargetOffset = driftOffset * new Vector3(drift, MathF.Abs(drift), MathF.Abs(drift));
    }
}
