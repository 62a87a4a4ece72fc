using Dova.Engine;
using Dova.Engine.Cameras;

namespace Dova.Camera;

/// <summary>Work that belongs into the run of a virtual camera.</summary>
public abstract class VirtualCameraUpdateBehaviour : Component
{
    public abstract void VirtualCameraUpdate(float deltaTime);
}

/// <summary>Calls such work after one stage.</summary>
public sealed class VirtualCameraUpdater : CameraExtension
{
    public VirtualCameraUpdateBehaviour updateTarget = null!;
    public CameraStage adjustStage = CameraStage.Finalize;

    protected override void OnStage(VirtualCamera camera, CameraStage stage, ref CameraState state, float deltaTime)
    {
        if (stage == adjustStage)
            updateTarget.VirtualCameraUpdate(deltaTime);
    }
}
