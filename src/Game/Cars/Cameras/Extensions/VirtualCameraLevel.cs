using Dova.Engine;
using Dova.Engine.Cameras;
using Dova.Engine.Modelling;

namespace Dova.Camera;

/// <summary>
/// Holds the horizon level on sloping and banked road: whoever looks across that with the track's own up sees the sea tilt. Where the
/// road climbs a wall or a loop, its up stays up.
/// </summary>
public sealed class VirtualCameraLevel : CameraExtension
{
    /// <summary>How much of the track's up points up where nothing is levelled, and where all is.</summary>
    public float steep = 0.5f, gentle = 0.8f;

    protected override void OnStage(VirtualCamera camera, CameraStage stage, ref CameraState state, float deltaTime)
    {
        if (stage != CameraStage.Aim)
            return;
        var up = Vector3.Lerp(state.ReferenceUp, Vector3.UnitY, Curve.SmoothStep(steep, gentle, state.ReferenceUp.Y));
        state.RawOrientation = Rotations.Look(Vector3.Transform(Vector3.UnitZ, state.RawOrientation), up);
    }
}
