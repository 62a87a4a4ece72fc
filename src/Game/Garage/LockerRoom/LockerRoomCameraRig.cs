using Dova.Engine;
using Dova.Engine.Cameras;

namespace Dova.UI;

public enum LockerRoomCameraType { Start, Full, Crop, Low, Mid }

/// <summary>The five places from which the rider is looked at.</summary>
public sealed class LockerRoomCameraRig : Component
{
    const int HighPriority = 100, LowPriority = -99;

    /// <summary>In the order of <see cref="LockerRoomCameraType"/>.</summary>
    public VirtualCamera[] cameras = [];

    public void Activate(LockerRoomCameraType cameraType)
    {
        if (!Enum.IsDefined(cameraType))
            throw new ArgumentOutOfRangeException(nameof(cameraType));
        foreach (var (index, camera) in cameras.Index())
            camera.Priority = index == (int)cameraType ? HighPriority : LowPriority;
    }
}
