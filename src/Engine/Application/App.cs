using System.Globalization;
using Dova.Engine.Injection;
using Dova.Engine.Tasks;

namespace Dova.Engine;

/// <summary>The running program: its start, its focus and pauses, and its end.</summary>
public static class App
{
#if DEBUG
    const bool IsDebug = true;
#else
    const bool IsDebug = false;
#endif

    /// <summary>A slow disk may take its time. One that hangs, such as another machine's, must not hold the window for ever.</summary>
    static readonly TimeSpan PatienceWithDisk = TimeSpan.FromSeconds(10);

    static readonly HashSet<object?> PausedBy = [];
    static bool isFocused = true;
    static bool isPaused;

    /// <summary>False when another window is in front.</summary>
    public static event Action<bool>? FocusChanged;

    /// <summary>True when the window is minimised or covered: no steps, updates or sound until it comes back.</summary>
    public static event Action<bool>? PauseChanged;

    /// <summary>Somebody wants to close the program. Any answer of false keeps it open.</summary>
    public static event Func<bool>? QuitAsked;

    /// <summary>After the game has saved, before its scopes end.</summary>
    public static event Action? Quitting;

    /// <summary>Static state of other libraries clears itself here. Kept through a reset.</summary>
    public static event Action? Resetting;

    /// <summary>Written into saves, whose migrations compare it. It stands in Directory.Build.props.</summary>
    public static string Version { get; } = typeof(App).Assembly.GetName().Version!.ToString(3);

    /// <summary>True in the Debug configuration, where the developers' tools lie open.</summary>
    public static bool IsDevelopmentBuild { get; set; } = IsDebug;

    /// <summary>False while another window is in front.</summary>
    public static bool IsFocused => isFocused;

    /// <summary>True while nobody can see the game.</summary>
    public static bool IsPaused => isPaused;

    /// <summary>True from the first scene until the program quits.</summary>
    public static bool IsPlaying { get; private set; }

    /// <summary>True from the moment a request to close was granted.</summary>
    public static bool HasQuit { get; private set; }

    /// <summary>Frames a second that the game asks for where the screen doesn't set the pace; 0 or less is no wish.</summary>
    public static int TargetFrameRate { get; set; }

    /// <summary>The user's own folder for the program, or the one that the variable DOVA_DATA names.</summary>
    static string HomePath { get; } = Environment.GetEnvironmentVariable("DOVA_DATA") is { Length: > 0 } chosen
        ? Path.GetFullPath(chosen)
        : Path.Combine(
            Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), "Dova");

    /// <summary>The system's folder for what the program can make again.</summary>
    internal static string CachePath { get; } = FindCache();

    /// <summary>The folder for saves and preferences.</summary>
    public static string PersistentDataPath { get; set; } = HomePath;

    /// <summary>Runs what belongs before the first scene, loads it, and runs what belongs after it.</summary>
    public static void Start(string firstScene)
    {
        CultureInfo.CurrentCulture = CultureInfo.DefaultThreadCurrentCulture = CultureInfo.InvariantCulture;
        MainThread.Install();
        IsPlaying = true;
        RunAtStartAttribute.Run(StartMoment.BeforeFirstScene);
        try
        {
            Scenes.Load(firstScene);
        }
        finally
        {
            RunAtStartAttribute.Run(StartMoment.AfterFirstScene);
        }
    }

    /// <summary>Called by the window; listeners hear of changes only.</summary>
    public static void SetFocus(bool focused)
    {
        if (isFocused == focused)
            return;
        isFocused = focused;
        Raise(FocusChanged, focused);
    }

    /// <summary>The game stands still until all who have paused it have let go. Time away is not made up.</summary>
    public static void SetPaused(bool paused, object? by = null)
    {
        _ = paused ? PausedBy.Add(by) : PausedBy.Remove(by);
        if (isPaused == PausedBy.Count > 0)
            return;
        isPaused = !isPaused;
        if (!isPaused)
            Time.SkipAway();
        Raise(PauseChanged, isPaused);
    }

    /// <summary>Asks to close; gives false when somebody refused. Focus is lost first, which is where the game saves.</summary>
    public static bool Quit()
    {
        if (HasQuit)
            return true;
        foreach (var ask in QuitAsked?.GetInvocationList() ?? [])
            if (!((Func<bool>)ask)())
                return false;
        QuitAtOnce();
        IsPlaying = false;
        Scenes.Reset();
        Preferences.Flush();
        BackgroundWork.Disk.Finish(PatienceWithDisk);
        return true;
    }

    /// <summary>Saves and says goodbye, and leaves all else as it is: the system is about to end the program.</summary>
    internal static void QuitAtOnce()
    {
        if (HasQuit)
            return;
        HasQuit = true;
        // Also when another window is in front already: the game has gone on since it was saved.
        isFocused = false;
        Raise(FocusChanged, false);
        foreach (var call in Quitting?.GetInvocationList() ?? [])
            Log.Guard((Action)call);
        Preferences.Flush();
        BackgroundWork.Disk.Finish(PatienceWithDisk);
    }

    /// <summary>Forgets everything static, so that a test or a new run begins like a fresh program.</summary>
    public static void Reset(IClock? clock = null)
    {
        MainThread.Install();
        Scenes.Reset();
        BackgroundWork.Disk.Finish();
        Templates.Reset();
        Lifecycle.Reset();
        Updates.Reset();
        ScopeLoop.Reset();
        WaitQueue.Reset();
        MainThread.Reset();
        FrameLoop.Reset();
        Time.Reset(clock ?? new ManualClock());
        Log.Reset();
        RandomSource.Shared.Reseed(0);
        isFocused = true;
        PausedBy.Clear();
        isPaused = IsPlaying = HasQuit = false;
        TargetFrameRate = 0;
        IsDevelopmentBuild = IsDebug;
        FocusChanged = PauseChanged = null;
        QuitAsked = null;
        Quitting = null;
        Resetting?.Invoke();
    }

    static string FindCache()
    {
        var home = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile, Environment.SpecialFolderOption.DoNotVerify);
        if (Environment.GetEnvironmentVariable("XDG_CACHE_HOME") is { Length: > 0 } chosen)
            return Path.Combine(chosen, "Dova");
        if (OperatingSystem.IsWindows())
            return Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData), "DovaCache");
        return Path.Combine(home, OperatingSystem.IsMacOS() ? "Library/Caches" : ".cache", "Dova");
    }

    static void Raise(Action<bool>? handlers, bool value)
    {
        foreach (var handler in handlers?.GetInvocationList() ?? [])
            Log.Guard(() => ((Action<bool>)handler)(value));
    }
}
