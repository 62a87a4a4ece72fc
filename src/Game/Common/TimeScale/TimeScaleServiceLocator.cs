using Dova.Engine;

namespace Dova.Common.TimeScale;

/// <summary>The controller for components that no scope builds.</summary>
public static class TimeScaleServiceLocator
{
    static TimeScaleController? instance;
    static bool isInitialized;

    /// <summary>The first controller stays for the whole run.</summary>
    public static void InitInstance(TimeScaleController timeScaleController)
    {
        if (isInitialized)
            return;
        instance = timeScaleController;
        isInitialized = true;
    }

    /// <summary>Null until the game scope is built.</summary>
    public static TimeScaleController? Provide() => instance;

    [RunAtStart(StartMoment.BeforeFirstScene)]
    static void InitDefaultValues()
    {
        instance = null;
        isInitialized = false;
    }
}
