/*
 * Eases an offset toward TargetOffset and applies it once per run, after the stage named by
 * ApplyAfter. Others set the target; CompleteDamping skips the easing after a jump.
 */
using Dova.Engine;
using Dova.Engine.Cameras;

namespace Dova.Camera;

/// <summary>
/// Flags that combine: Position | LookAt is 3 and passes both tests in OnStage.
/// </summary>
[Flags]
public enum OffsetMode { None = 0, Position = 1, LookAt = 2 }

/// <summary>Moves the camera, the point it looks at or both, along the camera's own axes and gently.</summary>
public sealed class VirtualCameraDampedOffset : CameraExtension
{
    /// <summary>Tells one from another for those who set them up.</summary>
    public string id = "";
    public Vector3 TargetOffset;
    public CameraStage ApplyAfter = CameraStage.Aim;

    /// <summary>The target keeps its place in the picture.</summary>
    public bool PreserveComposition;
    public float Damping;
    public OffsetMode offsetMode = OffsetMode.Position;

    Vector3 currentValue;
    Vector3 velocity;

    public void CompleteDamping()
    {
        currentValue = TargetOffset;
        // Speed left over from before would carry the value away from the target again.
        velocity = Vector3.Zero;
    }

    protected override void OnStage(VirtualCamera camera, CameraStage stage, ref CameraState state, float deltaTime)
    {
        if (stage != ApplyAfter)
            return;
        var isComposed = PreserveComposition && stage >= CameraStage.Aim && state.HasLookAt;
        // How far the camera is turned away from looking straight at the target. It must be
        // measured before the position changes, since Look depends on that; applied again to the
        // new direction below, it keeps a target that stood 10 degrees aside at 10 degrees.
        var aside = isComposed ? Quaternion.Inverse(Look(state)) * state.RawOrientation : Quaternion.Identity;
        // A negative time asks for no easing at all.
        if (deltaTime < 0)
            CompleteDamping();
        else
            currentValue = Smooth.Damp(currentValue, TargetOffset, ref velocity, Damping, deltaTime);
        var offset = Vector3.Transform(currentValue, state.RawOrientation);
        if ((offsetMode & OffsetMode.Position) != 0)
            state.PositionCorrection += offset;
        if ((offsetMode & OffsetMode.LookAt) == 0)
            return;
        if (isComposed)
            state.RawOrientation = Quaternion.Normalize(Look(state) * aside);
        else
            state.ReferenceLookAt += offset;
    }

    static Quaternion Look(in CameraState state) => Rotations.Look(state.ReferenceLookAt - state.CorrectedPosition, state.ReferenceUp);
}
