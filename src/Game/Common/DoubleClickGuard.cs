using Dova.Engine;

namespace Dova.Common;

/// <summary>For presses that cost the player something: a double click is one press.</summary>
public sealed class DoubleClickGuard
{
    const double Seconds = 0.4;

    double lastPress = double.NegativeInfinity;

    /// <summary>False for a press that follows close on the last admitted one.</summary>
    public bool Admits()
    {
        if (Time.RealNow - lastPress < Seconds)
            return false;
        lastPress = Time.RealNow;
        return true;
    }
}
