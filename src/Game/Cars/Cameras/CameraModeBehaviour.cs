using Dova.Engine;
using Dova.Engine.Cameras;

namespace Dova.Camera;

/// <summary>Gives the virtual camera beside it to one mode of the race.</summary>
public sealed class CameraModeBehaviour : Component, ICameraModeBehaviour
{
    /// <summary>Whoever has it is never live while any other camera is there.</summary>
    public const int DisablePriority = -999;

    public VirtualCamera virtualCamera = null!;

    [Authored] internal VirtualCameraMode mode;
    int priority;

    public VirtualCameraMode Mode => mode;

    public void SetActive(bool active)
    {
        if (active)
        {
            virtualCamera.Priority = priority;
        }
        else if (virtualCamera.Priority != DisablePriority)
        {
            priority = virtualCamera.Priority;
            virtualCamera.Priority = DisablePriority;
        }
    }

    protected override void OnStart()
    {
        priority = virtualCamera.Priority;
        CameraModeDispatcher.Current?.Register(this);
    }

    protected override void OnDestroy() => CameraModeDispatcher.Current?.Unregister(this);
}
