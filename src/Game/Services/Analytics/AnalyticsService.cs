using Brimlo;
using Dova.ApplicationPause;
using Dova.Engine;
using Dova.EntryPoint;

namespace Dova.Analytics;

/// <summary>What the game tells its publisher about how it is played.</summary>
public sealed class AnalyticsService : IGameEntryPointLoadable, IApplicationFocusable, IApplicationPausable
{
    /// <summary>Follows the player from a finish to the next start.</summary>
    public RaceTransitionTracker RaceTransition { get; } = new();

    public EntryPointLoadStage Stage => EntryPointLoadStage.AfterSaveLoad;

    public Task OnEntryPointLoading() => Task.CompletedTask;

    public void TrackApplicationLoad()
    {
        Zalbo.trackApplicationLoaded();
        Log.Info("<color=blue>[Analytics]</color> <b>ApplicationLoaded</b>.");
    }

    public void OnApplicationFocus(bool hasFocus) { }

    public void OnApplicationPause(bool isPaused) { }
}
