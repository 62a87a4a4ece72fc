using Dova.Common;
using Dova.Engine.Cameras;
using Dova.Engine.Tasks;

namespace Dova.Camera;

public enum VirtualCameraMode : byte { None, TrackCamera, DeathCamera, FinishCamera, StartCamera }

/// <summary>Virtual cameras that are live in one mode of the race only.</summary>
public interface ICameraModeBehaviour
{
    VirtualCameraMode Mode { get; }

    void SetActive(bool active);
}

/// <summary>Says from where a level is filmed, and switches the cameras of that mode on and all others off.</summary>
public sealed class CameraModeDispatcher : IDisposable
{
    readonly GameCamera gameCamera;
    readonly List<ICameraModeBehaviour> cameras = [];
    readonly CancellationTokenSource lifetimeCts = new();
    VirtualCameraMode mode;

    public CameraModeDispatcher(GameCamera gameCamera)
    {
        this.gameCamera = gameCamera;
        Current = this;
    }

    /// <summary>Of the newest level.</summary>
    public static CameraModeDispatcher? Current { get; private set; }

    public VirtualCameraMode Mode
    {
        get => mode;
        set
        {
            if (mode == value)
                return;
            mode = value;
            foreach (var camera in cameras)
                camera.SetActive(camera.Mode == value);
        }
    }

    public void Register(ICameraModeBehaviour? camera)
    {
        if (camera == null || cameras.Contains(camera))
            return;
        cameras.Add(camera);
        camera.SetActive(camera.Mode == mode);
    }

    public void Unregister(ICameraModeBehaviour? camera)
    {
        if (camera != null)
            cameras.Remove(camera);
    }

    /// <summary>Done when a camera of the mode alone fills the picture. Ends cancelled when the level ends first.</summary>
    public async Task ChangeModeAsync(VirtualCameraMode mode)
    {
        Mode = mode;
        var isInSteps = gameCamera.Brain.UpdateMethod == CameraUpdate.Step;
        while (!IsShown(mode))
            await (isInSteps ? Wait.NextStep(lifetimeCts.Token) : Wait.EndOfWork(lifetimeCts.Token));
    }

    public void Dispose() => lifetimeCts.SafeCancelAndDispose();

    bool IsShown(VirtualCameraMode wanted) =>
        gameCamera.Brain is { IsBlending: false, ActiveVirtualCamera: { } live } && live.GetComponent<ICameraModeBehaviour>()?.Mode == wanted;
}
