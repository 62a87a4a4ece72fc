using Dova.Engine;

namespace Brimlo.Internal;

/// <summary>Lets one question in half a second through to the native side.</summary>
sealed class AvailabilityCheck(string method)
{
    const double Interval = 0.5;

    double lastCheck = double.NegativeInfinity;

    /// <summary>What the native side said last.</summary>
    public bool Answer { get; set; }

    /// <summary>Whether it is time to ask again; the asking counts from now.</summary>
    public bool IsDue()
    {
        var now = Time.RealNow;
        if (now - lastCheck < Interval)
        {
            ZalboDebug.LogWarning($"Method {method} is called more than once within 500 ms.");
            return false;
        }
        lastCheck = now;
        return true;
    }
}
