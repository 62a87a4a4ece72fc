namespace Dova.Engine.Cameras;

/// <summary>Stays at a fixed place relative to the followed object, measured along its axes.</summary>
public sealed class FollowOffset : CameraStep
{
    public Vector3 Offset = new(0, 2, -6);

    /// <summary>Seconds to catch up along each axis.</summary>
    public Vector3 Damping;

    Vector3 lastTarget;
    Vector3 lag;

    public override CameraStage Stage => CameraStage.Body;

    protected internal override void Apply(VirtualCamera camera, ref CameraState state, float deltaTime)
    {
        if (camera.Follow is not { } target)
            return;
        var (position, rotation) = (target.Position, target.Rotation);
        var moved = Vector3.Transform(position - lastTarget, Quaternion.Inverse(rotation));
        lag = new Vector3(Trail(lag.X, moved.X, Damping.X, deltaTime), Trail(lag.Y, moved.Y, Damping.Y, deltaTime),
            Trail(lag.Z, moved.Z, Damping.Z, deltaTime));
        lastTarget = position;
        state.RawPosition = position + Vector3.Transform(Offset - lag, rotation);
        state.RawOrientation = rotation;
    }

    /// <summary>
    /// How far the camera trails a target that moved evenly during the step. Exact, so that frames of any length give the same lag and
    /// the target stands still in the picture.
    /// </summary>
    static float Trail(float lag, float moved, float damping, float deltaTime)
    {
        if (damping <= 0 || deltaTime < 0)
            return 0;
        var remaining = Remaining(damping, deltaTime);
        var passed = ClosingRate / damping * deltaTime;
        return lag * remaining + (passed > 1e-4f ? moved * (1 - remaining) / passed : moved);
    }
}
