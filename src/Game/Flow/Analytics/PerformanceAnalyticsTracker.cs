/*
 * Forwards heat warnings from whichever device instance is current. The instance can come, change
 * or go at run time, so Attach moves the subscription each time, and both start and end of life go
 * through it.
 */
using Dova.Engine;
using Dova.Engine.Injection;
using Dova.Settings;

namespace Dova.Analytics;

/// <summary>Reports the device's warnings of heat, where it gives any.</summary>
public sealed class PerformanceAnalyticsTracker(AnalyticsService analytics, SettingsData settingsData) : IInitializable, IDisposable
{
    IDevicePerformance? device;

    public void Initialize()
    {
        DevicePerformance.InstanceChanged += Attach;
        Attach(DevicePerformance.Instance);
    }

    public void Dispose()
    {
        DevicePerformance.InstanceChanged -= Attach;
        Attach(null);
    }

    void Attach(IDevicePerformance? instance)
    {
        // Leaving the old instance first keeps one warning from being reported twice when the same
        // instance is attached again.
        device?.ThermalEvent -= TrackHeat;
        device = instance;
        device?.ThermalEvent += TrackHeat;
    }

    /// <summary>
    /// The temperature level goes out in whole hundredths: 0.874 becomes 87.
    /// </summary>
    void TrackHeat(ThermalMetrics metrics) => analytics.TrackEvent(new ThermalThrottlingAnalyticsEvent(
        (int)metrics.WarningLevel, settingsData.QualityLevel.Value, (int)MathF.Round(metrics.TemperatureLevel * 100)));
}
