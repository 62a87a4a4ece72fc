/*
 * Registers its virtual camera with the culling system while enabled, so the lens takes the
 * current far clip and later changes; once disabled, it keeps the last distance it was given.
 */
using Dova.Engine;
using Dova.Engine.Cameras;
using Dova.EntryPoint;

namespace Dova.Culling;

/// <summary>Makes a virtual camera see as far as the game's.</summary>
public sealed class VirtualCameraDrawDistanceController : Component
{
    public VirtualCamera virtualCamera = null!;

    CameraCullingSystem? system;

    protected override void OnCreate() => system = ContainerProvider.Instance.Resolve<CameraCullingSystem>();

    protected override void OnEnable() => system?.RegisterVirtualCamera(virtualCamera);

    protected override void OnDisable() => system?.UnregisterVirtualCamera(virtualCamera);
}
