namespace Dova.Engine;

/// <summary>
/// The clocks of the running frame. Time scale, fixed step, largest frame step and largest particle step are separate values:
/// whoever changes one keeps the others in proportion.
/// </summary>
public static class Time
{
    static double lastClock;
    static float frameDelta;

    /// <summary>Game seconds in a real one.</summary>
    public static float TimeScale { get; set; }

    /// <summary>Length of a physics step in game seconds; at 0 no step runs.</summary>
    public static float FixedDeltaTime { get; set; }

    /// <summary>The most game time that one frame may take.</summary>
    public static float MaximumDeltaTime { get; set; }

    /// <summary>The most game time that particles advance at once.</summary>
    public static float MaximumParticleDeltaTime { get; set; }

    /// <summary>Frames since the start; paused ones don't count.</summary>
    public static long FrameCount { get; private set; }

    /// <summary>Game seconds since the last frame; inside a physics step the length of that step.</summary>
    public static float DeltaTime => IsInFixedStep ? FixedDeltaTime : frameDelta;

    /// <summary>Real seconds since the last frame; time away from the game doesn't count.</summary>
    public static float UnscaledDeltaTime { get; private set; }

    /// <summary>Game seconds since the start.</summary>
    public static double Now { get; private set; }

    /// <summary>Real seconds up to the start of this frame, without time away.</summary>
    public static double UnscaledNow { get; private set; }

    /// <summary>Real seconds since the start, read at this very moment and running on while the game is paused.</summary>
    public static double RealNow => Clock.Seconds - startClock;

    /// <summary>The date and time by <see cref="Clock"/>: what all that waits for hours or days goes by.</summary>
    public static DateTime UtcNow => Clock.UtcNow;

    /// <summary><see cref="UtcNow"/> in the player's time zone.</summary>
    public static DateTime LocalNow => UtcNow.ToLocalTime();

    /// <summary>Game seconds up to the end of the last physics step.</summary>
    public static double FixedNow { get; private set; }

    /// <summary>How far the frame lies between the last physics step and the next, 0 to 1.</summary>
    public static float StepFraction { get; private set; }

    /// <summary>True for everything that a physics step calls.</summary>
    public static bool IsInFixedStep { get; private set; }

    /// <summary>The machine's, or one that a test turns.</summary>
    public static IClock Clock { get; private set; } = new SystemClock();

    static double startClock;

    static Time() => Reset(new SystemClock());

    /// <summary>The next physics step is a whole step from now, so that what begins here doesn't depend on what went before.</summary>
    public static void RestartSteps() => FixedNow = Now;

    internal static void Reset(IClock clock)
    {
        Clock = clock;
        startClock = lastClock = clock.Seconds;
        TimeScale = 1;
        FixedDeltaTime = 0.02f;
        MaximumDeltaTime = 0.1f;
        MaximumParticleDeltaTime = 0.03f;
        FrameCount = 0;
        Now = UnscaledNow = FixedNow = 0;
        frameDelta = UnscaledDeltaTime = StepFraction = 0;
        IsInFixedStep = false;
    }

    internal static void BeginFrame()
    {
        var clock = Clock.Seconds;
        UnscaledDeltaTime = (float)Math.Max(0, clock - lastClock);
        UnscaledNow += Math.Max(0, clock - lastClock);
        lastClock = clock;
        frameDelta = Math.Clamp(UnscaledDeltaTime * Math.Max(0, TimeScale), 0, Math.Max(0, MaximumDeltaTime));
        Now += frameDelta;
        FrameCount++;
    }

    /// <summary>Forgets the time since the last frame.</summary>
    internal static void SkipAway() => lastClock = Clock.Seconds;

    internal static bool BeginStep()
    {
        // A frame as long as a step runs one step, whatever the last digit says.
        const double Tolerance = 1e-7;
        if (FixedDeltaTime <= 0 || frameDelta <= 0 || Now - FixedNow < FixedDeltaTime - Tolerance)
            return false;
        FixedNow += FixedDeltaTime;
        IsInFixedStep = true;
        return true;
    }

    internal static void EndStep() => IsInFixedStep = false;

    internal static void EndSteps() =>
        StepFraction = FixedDeltaTime > 0 ? Math.Clamp((float)((Now - FixedNow) / FixedDeltaTime), 0, 1) : StepFraction;
}
