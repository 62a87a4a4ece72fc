using Dova.Engine.Cameras;
using Dova.Engine.Rendering;

namespace Dova.Camera;

/// <summary>Dissolves rivals who get between the camera and the player. In a blend the live camera runs last and decides.</summary>
public sealed class VirtualCameraClearView : CameraExtension
{
    static readonly ShaderProperty NearFade = "_NearFade";

    /// <summary>Metres from the camera; 0 for never.</summary>
    public float clearDistance;

    protected override void OnStage(VirtualCamera camera, CameraStage stage, ref CameraState state, float deltaTime)
    {
        if (stage == CameraStage.Finalize)
            ShaderGlobals.Properties.Set(NearFade, clearDistance);
    }

    protected override void OnDestroy() => ShaderGlobals.Properties.Set(NearFade, 0f);
}
