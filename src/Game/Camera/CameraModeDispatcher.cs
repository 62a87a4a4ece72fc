namespace Dova.Camera;

public enum VirtualCameraMode : byte { None, TrackCamera, DeathCamera, FinishCamera, StartCamera }

/// <summary>Says from where the race is filmed.</summary>
public sealed class CameraModeDispatcher
{
    public VirtualCameraMode Mode { get; set; }
}
