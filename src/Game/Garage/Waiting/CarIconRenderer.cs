using Dova.Engine;
using Dova.Engine.Rendering;

namespace Dova.Garage;

/// <summary>
/// On the camera for icons, which is switched off and draws into a texture. The quality's render scale doesn't touch pictures in textures.
/// </summary>
public sealed class CarIconRenderer : Component
{
    CameraComponent iconCamera = null!;

    public RenderTexture? RenderTexture => iconCamera.Target;

    public void Render() => iconCamera.Render();

    protected override void OnCreate() => iconCamera = GetComponent<CameraComponent>()!;
}
