namespace Dova.Engine;

/// <summary>How near the device is to slowing down for its heat.</summary>
public enum ThermalWarning { None, ThrottlingImminent, Throttling }

/// <summary>The level runs from 0 to 1; the trend is positive while it rises.</summary>
public readonly record struct ThermalMetrics(ThermalWarning WarningLevel, float TemperatureLevel, float TemperatureTrend);

/// <summary>Tells of the device's heat, on the main thread.</summary>
public interface IDevicePerformance
{
    event Action<ThermalMetrics>? ThermalEvent;
}

/// <summary>The service that watches the device. No desktop system brings one.</summary>
public static class DevicePerformance
{
    static DevicePerformance() => App.Resetting += () =>
    {
        InstanceChanged = null;
        Instance = null;
    };

    /// <summary>With the new service, or with none when it has ended.</summary>
    public static event Action<IDevicePerformance?>? InstanceChanged;

    /// <summary>Set by a platform that has one.</summary>
    public static IDevicePerformance? Instance
    {
        get;
        set
        {
            field = value;
            InstanceChanged?.Invoke(value);
        }
    }
}
