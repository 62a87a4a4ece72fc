/*
 * Collects the follow cameras below a car by mode and steers them through their priorities, so
 * that the race sees a single camera. Two choices meet here: CameraModeDispatcher switches the
 * whole rig through SetActive, and CarCameraMode picks the camera within it. Either may change
 * while the other stays, so the chosen camera and the priority due to it are kept apart. Offsets,
 * view and noise go to all collected cameras, so a newly chosen one already has them.
 */
using Dova.Core.Cars;
using Dova.Engine;

namespace Dova.Camera;

/// <summary>Which of the follow cameras films; vehicles and tricks choose.</summary>
public enum CompositeCarCameraMode : byte { Default, Bike, Fly, Board }

/// <summary>Says which of a car's places the follow camera beside it stands for.</summary>
public sealed class VehicleRigFollowCamaraReference : Component
{
    public CompositeCarCameraMode CameraMode;

    ICarFollowCamera? camera;

    public ICarFollowCamera? Camera => camera ??= GetComponent<ICarFollowCamera>();
}

/// <summary>All follow cameras of the player's car as one camera of the race. One of them films.</summary>
public sealed class CompositeCarCamera : Component, ICameraModeBehaviour
{
    public const int DisablePriority = CameraModeBehaviour.DisablePriority;

    readonly Dictionary<CompositeCarCameraMode, ICarFollowCamera> modeCamerasCache = [];
    [Authored] internal VirtualCameraMode mode = VirtualCameraMode.TrackCamera;
    ICarFollowCamera? defaultCamera;
    ICarFollowCamera? activeCamera;
    /// <summary>
    /// The default camera's priority at creation, lent to whichever camera is chosen. If it is 10,
    /// choosing Bike gives Bike 10 and the others -999.
    /// </summary>
    int activePriority;
    /// <summary>
    /// What a camera gets when chosen now: activePriority while the rig is on, DisablePriority
    /// while it is off. A choice made while off therefore stays hidden until SetActive(true) raises
    /// it.
    /// </summary>
    int currentActiveCameraPriority;

    public VirtualCameraMode Mode => mode;

    public CompositeCarCameraMode CarCameraMode
    {
        set
        {
            // A mode without a camera of its own falls back to the default one.
            var chosen = FindCamera(value) ?? defaultCamera;
            // There is no test for an unchanged mode: setting it again repeats the callbacks. They
            // come in the dictionary's order, so the new camera may become active before the old
            // one is told to stop.
            foreach (var camera in modeCamerasCache.Values)
                if (camera == chosen)
                {
                    camera.Priority = currentActiveCameraPriority;
                    camera.OnBecameActive();
                }
                else
                {
                    camera.Priority = DisablePriority;
                    camera.OnBecameInactive();
                }
            activeCamera = chosen;
        }
    }

    public Vector3 AdditiveOffset
    {
        get;
        set
        {
            field = value;
            foreach (var camera in modeCamerasCache.Values)
                camera.AdditiveOffset = value;
        }
    }

    public float BoostAdditiveFOV
    {
        get;
        set
        {
            field = value;
            foreach (var camera in modeCamerasCache.Values)
                camera.AdditiveFOV = value;
        }
    }

    public float NoiseAmplitudeGain
    {
        get;
        set
        {
            field = value;
            foreach (var camera in modeCamerasCache.Values)
                camera.NoiseAmplitudeGain = value;
        }
    }

    public float NoiseFrequencyGain
    {
        get;
        set
        {
            field = value;
            foreach (var camera in modeCamerasCache.Values)
                camera.NoiseFrequencyGain = value;
        }
    }

    public ICarFollowCamera? FindCamera(CompositeCarCameraMode mode) => modeCamerasCache.GetValueOrDefault(mode);

    public void SetActive(bool active)
    {
        // Only priorities change here; OnBecameActive and OnBecameInactive are left to the
        // CarCameraMode setter.
        currentActiveCameraPriority = active ? activePriority : DisablePriority;
        if (active)
            activeCamera?.Priority = activePriority;
        else
            foreach (var camera in modeCamerasCache.Values)
                camera.Priority = DisablePriority;
    }

    public void SetTarget(CarScope target)
    {
        foreach (var camera in modeCamerasCache.Values)
            camera.SetTarget(target);
    }

    public void CompleteTrackCameraDamping() => activeCamera?.CompleteDamping();

    public void PlayFovImpulse(AnimationCurve? impulse)
    {
        if (impulse != null)
            activeCamera?.PlayFovImpulse(impulse);
    }

    protected override void OnCreate()
    {
        foreach (var reference in Owner.GetComponentsInChildren<VehicleRigFollowCamaraReference>())
            if (reference.Camera is { } camera)
            {
                // Of two references with the same mode, the later one stays.
                modeCamerasCache[reference.CameraMode] = camera;
                defaultCamera ??= camera;
            }
        defaultCamera = FindCamera(CompositeCarCameraMode.Default) ?? defaultCamera;
        activeCamera = defaultCamera;
        activePriority = currentActiveCameraPriority = defaultCamera?.Priority ?? 0;
        // Must stay last: Register calls SetActive at once, and that reads the camera and priority
        // set above.
        CameraModeDispatcher.Current?.Register(this);
    }

    protected override void OnDestroy() => CameraModeDispatcher.Current?.Unregister(this);
}
