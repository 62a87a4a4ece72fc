using Dova.Engine;
using Dova.Engine.Cameras;

namespace Dova.Camera;

/// <summary>Turns and moves the camera by fixed amounts, more or less of them.</summary>
public sealed class VirtualCameraTransfromCorrector : CameraExtension
{
    public float Multiplier;

    /// <summary>Along the axes of the turned camera.</summary>
    public Vector3 PositionCorrection;

    /// <summary>In degrees.</summary>
    public Vector3 RotationCorrection;
    public CameraStage adjustStage = CameraStage.Finalize;

    protected override void OnStage(VirtualCamera camera, CameraStage stage, ref CameraState state, float deltaTime)
    {
        if (stage != adjustStage)
            return;
        state.RawOrientation *= Rotations.Euler(RotationCorrection * Multiplier);
        state.RawPosition += Vector3.Transform(PositionCorrection * Multiplier, state.RawOrientation);
    }
}
