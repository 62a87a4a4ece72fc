using Dova.Engine.Cameras;

namespace Dova.Camera;

/// <summary>Widens the view. Several add up.</summary>
public sealed class VirtualCameraAdditiveFOV : CameraExtension
{
    /// <summary>Tells one from another for those who set them up.</summary>
    public string id = "";
    public CameraStage adjustStage = CameraStage.Finalize;
    public float AdditiveFOV;

    protected override void OnStage(VirtualCamera camera, CameraStage stage, ref CameraState state, float deltaTime)
    {
        if (stage == adjustStage)
            state.Lens.FieldOfView += AdditiveFOV;
    }
}
