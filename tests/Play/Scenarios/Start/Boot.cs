/*
 * Boots the game from a reset app, steps it frame by frame until the load screen is gone, and
 * reports what was loaded, how progress moved and how long it took. Handlers on the log and on the
 * screen's progress collect the facts while the frames run, and the checks read them afterwards.
 * Time is taken in three ways: processor time of the main thread, game time that advances with the
 * frames, and the real clock.
 */
using System.Diagnostics;
using Brimlo;
using Dova.Core.Cars;
using Dova.Engine;
using Dova.EntryPoint;
using Dova.UI;

namespace Dova.Play.Scenarios;

/// <summary>The whole start of the game on a clock turned by hand, without a window. Only what that clock decides has a mark.</summary>
static class Boot
{
    const double LongestStart = 2;
    /// <summary>
    /// What follows this prefix in a log line must equal a name in Members, so the space at its end
    /// counts.
    /// </summary>
    const string LoadLine = "<b>Load</b> ";

    /// <summary>Who loads at which stage, in the order of the game scope.</summary>
    static readonly Dictionary<EntryPointLoadStage, string> Members = new()
    {
        [EntryPointLoadStage.AfterZalbo] = """
            RemoteFreeGemsConfigLoader RemoteLevelsConfigLoader ZalboAdsService RemoteBotsConfigLoader RemoteNitroConfigLoader
            RemoteCarPhysicsConfigLoader RemoteVehiclesConfigLoader RemoteGameConfigLoader RemoteChestOfferConfigLoader
            RemoteRaceRewardConfigLoader RemoteDifficultyConfigLoader RemoteSpeedBoostConfigLoader RemoteInputsConfigLoader
            RemoteWidgetConfigLoader RemoteAdsConfigLoader RemoteCameraConfigLoader RemoteFeaturesDefineSymbolsConfigLoader
            RemoteCombatPowerConfigLoader RemoteVipOfferConfigLoader RemoteQuestsConfigLoader RemoteTutorialsConfigLoader
            """,
        [EntryPointLoadStage.AfterSaveLoad] = """
            GameDebugOptions FeaturesDefineSymbolsDebugOptions DifficultyManager StoreManager
            VehiclesMilestoneBasedContentAmountProvider OffersPresenter VipOfferDataManager FreeGemsOfferPresentationModel
            RewardRenderSceneController RaceRewardController CombatPowerDataManager AnalyticsService GameAnalyticsTracker
            UnlockRoadmapController WardrobeAffordableManager GarageSceneController LockerRoomSceneController ChallengeSystem
            QuestsSystem
            """,
        [EntryPointLoadStage.BeforeLevelLoad] = """
            QuestsAnalyticsTracker
            """,
        [EntryPointLoadStage.AfterLevelLoad] = """
            AdaptiveGraphicsSettingsBenchmark GarageScreenAlertsDispatcher LockerRoomScreenAlertsDispatcher StoreScreenAlertsDispatcher
            """,
        [EntryPointLoadStage.BeforeGame] = """
            ShaderPrewarmSystem OpenTheGameQuestTracker
            """,
    };

    [Scenario("boot")]
    public static Report Run(string[] args)
    {
        App.Reset();
        var loaded = new List<string>();
        var faults = 0;
        Log.Written += entry =>
        {
            if (entry.Text.StartsWith(LoadLine, StringComparison.Ordinal))
                loaded.Add(entry.Text[LoadLine.Length..]);
            faults += entry.Level == LogLevel.Error ? 1 : 0;
        };

        // Both are read before the app starts, so that the work of App.Start counts too.
        var (clock, workBefore) = (Stopwatch.StartNew(), WorkOfMainThread());
        App.Start(BootScene.Name);
        FrameLoop.RunFrames(1);
        var screen = Scenes.FindComponent<GameLoadScreen>()!;
        // The value at hand goes in first, so the list is never empty when its last element is
        // checked.
        var progress = new List<float> { screen.ViewModel!.Progress.Value };
        screen.ViewModel.Progress.Changed += progress.Add;
        var publisherSeconds = 0.0;
        // A load that hangs ends the loop after 60 seconds of game time, and then fails the check
        // against LongestStart.
        while (screen.IsAlive() && Time.UnscaledNow < 60)
        {
            FrameLoop.RunFrames(1);
            if (Zalbo.initializedProgress > 0 && !Zalbo.isInitialized)
                publisherSeconds += Time.UnscaledDeltaTime;
        }
        var work = WorkOfMainThread() - workBefore;

        var report = new Report();
        // Order and repeats count: a missing, additional or swapped name fails. The stages must
        // therefore stand in Members in the order in which they load.
        report.Check("loadables", loaded.Count, loaded.SequenceEqual(Members.SelectMany(stage => Split(stage.Value))));
        // Compared with its own sorted copy, so 0 0.4 0.4 1 passes and 0 0.5 0.4 1 doesn't. The
        // last value must be exactly 1.
        report.Check("progress", string.Join(' ', progress), progress.SequenceEqual(progress.Order()) && progress[^1] == 1);
        report.Add("seconds of work and of waiting for the publisher", Math.Round(work + publisherSeconds, 2));
        report.Check("seconds of game time", Math.Round(Time.UnscaledNow, 2), Time.UnscaledNow < LongestStart);
        report.Add("seconds by the clock", Math.Round(clock.Elapsed.TotalSeconds, 2));
        report.Check("level", Scenes.Active.Name, Scenes.FindComponent<CarScope>() != null);
        report.Check("errors", faults, faults == 0);
        return report;
    }

    /// <summary>
    /// Seconds in which the main thread ran: other programs on the machine don't count, nor art that is made in the background.
    /// Where the system doesn't tell which thread that is, all count.
    /// </summary>
    static double WorkOfMainThread()
    {
        using var process = Process.GetCurrentProcess();
        // On Linux the main thread has the id of its process. Where none matches, main is null and
        // the whole process is counted below.
        var main = process.Threads.Cast<ProcessThread>().FirstOrDefault(thread => thread.Id == process.Id);
        return (main?.TotalProcessorTime ?? process.TotalProcessorTime).TotalSeconds;
    }

    /// <summary>
    /// A null separator splits at white space, line breaks included, so the lists in Members may be
    /// wrapped freely.
    /// </summary>
    static string[] Split(string names) => names.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
}
