using Dova.Engine;
using Dova.Engine.Injection;
using Dova.Engine.Physics;
using Dova.Engine.Rendering;

namespace Dova.Camera;

/// <summary>Streaks of wind that fly past the camera.</summary>
public sealed class CameraWindEffect : Component
{
    /// <summary>A shorter direction, squared, is none.</summary>
    const float Epsilon = 0.001f;

    public ParticleSystem particles = null!;

    /// <summary>Slower cars stir up no wind.</summary>
    public float minSpeed = 20;

    /// <summary>Streaks a second.</summary>
    public AnimationCurve spawnCountBySpeed = new();

    /// <summary>From the camera, along its axes, to the point whose motion says where the wind comes from.</summary>
    public Vector3 focalPointOffset;

    /// <summary>Seconds in which the wind turns sideways and up.</summary>
    public Vector2 dampings;

    /// <summary>Of the streaks for each m/s of the car.</summary>
    public float speedMultiplier = 1;

    [Inject] readonly GameCamera gameCamera = null!;
    [Inject] readonly CameraModeDispatcher cameraModeDispatcher = null!;

    RigidBody? targetRigidBody;
    bool isInitialized;
    Vector3 prevWorldFocalPoint;
    Vector3 dampedLocalDirection;
    float dampingSpeedX;
    float dampingSpeedY;

    public bool IsActive { get; private set; }

    public void SetTarget(RigidBody target) => targetRigidBody = target;

    public void Activate() => IsActive = true;

    public void Deactivate()
    {
        IsActive = false;
        particles.Stop();
    }

    protected override void OnLateUpdate()
    {
        if (targetRigidBody == null)
            return;
        if (cameraModeDispatcher.Mode != VirtualCameraMode.TrackCamera && particles.ParticleCount > 0)
        {
            particles.Stop(clears: true);
            return;
        }
        if (!IsActive && particles.ParticleCount == 0)
            return;

        var view = gameCamera.Camera.Transform;
        var focalPoint = view.TransformPoint(focalPointOffset);
        if (!isInitialized)
            prevWorldFocalPoint = focalPoint;
        isInitialized = true;
        Transform.Position = view.Position;
        Blow(view, FindWind(view, focalPoint), targetRigidBody.Velocity.Length());
        prevWorldFocalPoint = focalPoint;
    }

    Vector3 FindWind(Transform view, Vector3 focalPoint)
    {
        var frame = Time.UnscaledDeltaTime;
        var direction = frame > 0 ? Vectors.Normalize((focalPoint - prevWorldFocalPoint) / frame) : Vector3.Zero;
        var local = view.InverseTransformDirection(direction);
        // Turning no faster than a frame is long keeps the streaks calm while the camera shakes.
        dampedLocalDirection = new Vector3(
            Smooth.Damp(dampedLocalDirection.X, local.X, ref dampingSpeedX, dampings.X, Time.DeltaTime, frame),
            Smooth.Damp(dampedLocalDirection.Y, local.Y, ref dampingSpeedY, dampings.Y, Time.DeltaTime, frame),
            local.Z);
        return view.TransformDirection(dampedLocalDirection);
    }

    void Blow(Transform view, Vector3 wind, float speed)
    {
        if (speed < minSpeed || wind.LengthSquared() < Epsilon)
        {
            particles.Stop();
        }
        else if (IsActive)
        {
            Transform.Rotation = Rotations.Look(wind, view.Up);
            particles.StartSpeed = new Vector2(speedMultiplier * -speed);
            particles.RateOverTime = spawnCountBySpeed.Evaluate(speed);
            if (!particles.IsEmitting)
                particles.Play();
        }
    }
}
