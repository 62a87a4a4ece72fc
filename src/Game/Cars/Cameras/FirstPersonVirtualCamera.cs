/*
 * Ties a virtual camera to objects of the car and supplies the brain with an up direction that
 * follows the track smoothly. SetTarget comes first, as damping and updates do nothing without a
 * car. While active, each late update advances the track pose and turns cameraWorldUp, which the
 * brain uses as its override.
 */
using Dova.CarPhysics;
using Dova.Core.Cars;
using Dova.Engine;
using Dova.Engine.Cameras;
using Dova.Engine.Injection;

namespace Dova.Camera;

/// <summary>Sits on the car itself. Speed neither moves nor shakes it.</summary>
public sealed class FirstPersonVirtualCamera : Component, ICarFollowCamera
{
    [Authored] internal VirtualCamera virtualCamera = null!;

    /// <summary>Objects below the car's: where the camera sits, and what it looks at.</summary>
    public string followTransformPath = "";
    public string aimTransformPath = "";
    public float trackTargetRotationDamping = 0.1f;

    readonly TrackPose track = new();
    GameCamera gameCamera = null!;
    CarTrackController? targetCarTrackController;
    Transform? cameraWorldUp;
    bool isActive;

    public VirtualCamera VirtualCamera => virtualCamera;

    public int Priority { get => virtualCamera.Priority; set => virtualCamera.Priority = value; }

    /// <summary>
    /// This and the next three only store their values, which nothing here applies to the camera.
    /// </summary>
    public Vector3 AdditiveOffset { get; set; }

    public float AdditiveFOV { get; set; }

    public float NoiseFrequencyGain { get; set; }

    public float NoiseAmplitudeGain { get; set; }

    [Inject]
    public void Construct(GameCamera gameCamera)
    {
        // Kept if it exists, so a repeated injection makes no second object.
        cameraWorldUp ??= new SceneObject("FPVCameraWorldUp").Transform;
        this.gameCamera = gameCamera;
    }

    public void SetTarget(CarScope target)
    {
        // An empty path or a missing object falls back to the car itself, and the aim falls back
        // to the follow point.
        var follow = Find(target, followTransformPath) ?? target.Transform;
        virtualCamera.Follow = follow;
        virtualCamera.LookAt = Find(target, aimTransformPath) ?? follow;
        targetCarTrackController = target.Resolve<CarTrackController>();
        track.Jump(targetCarTrackController);
    }

    public void OnBecameActive()
    {
        isActive = true;
        // Takes over the up of the camera before, so that the horizon eases from there instead of
        // snapping. This has to be read before the override is replaced; one whose owner is gone
        // is ignored.
        if (gameCamera.Brain.WorldUpOverride is { } last && last.Owner.IsAlive())
            track.Jump((last.Up, last.Forward));
        gameCamera.Brain.WorldUpOverride = cameraWorldUp;
    }

    /// <summary>
    /// The override stays in place, so that the next camera can start from it or replace it.
    /// </summary>
    public void OnBecameInactive() => isActive = false;

    public void CompleteDamping()
    {
        if (targetCarTrackController == null)
            return;
        track.Jump(targetCarTrackController);
        cameraWorldUp!.SetPose(targetCarTrackController.Transform.Position, track.Shown);
        virtualCamera.ForgetPreviousState();
    }

    public void PlayFovImpulse(AnimationCurve impulse) { }

    protected override void OnLateUpdate()
    {
        // The pose stands still while another camera films; OnBecameActive sets it anew if an
        // override is there.
        if (!isActive || targetCarTrackController == null)
            return;
        track.Advance(targetCarTrackController, trackTargetRotationDamping, Time.DeltaTime);
        cameraWorldUp!.Rotation = track.Newest;
    }

    static Transform? Find(CarScope car, string path) => path.Length == 0 ? null : car.Owner.Find(path)?.Transform;
}
