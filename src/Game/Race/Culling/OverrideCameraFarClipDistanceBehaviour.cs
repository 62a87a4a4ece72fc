using Dova.Engine;
using Dova.EntryPoint;

namespace Dova.Culling;

/// <summary>Lets a scene choose how far the camera sees. The one that was enabled last decides.</summary>
public sealed class OverrideCameraFarClipDistanceBehaviour : Component, IFarClipDistanceProvider
{
    public float farClipDistance;

    CameraCullingSystem? system;

    public float FarClipDistance => farClipDistance;

    public bool LockProperty => !Enabled;

    protected override void OnCreate() => system = ContainerProvider.Instance.Resolve<CameraCullingSystem>();

    protected override void OnEnable() => system?.FarClipDistanceProvider = this;

    protected override void OnDisable()
    {
        if (system?.FarClipDistanceProvider == this)
            system.FarClipDistanceProvider = null;
    }
}
