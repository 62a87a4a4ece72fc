/*
 * Boots the game from an empty scene through the boot scene and checks what was loaded in which
 * order, how the progress went, how long it took and where it ended. Run listens to the log for
 * the names of the loaded services and hands the boot scene a LoadHeap, which mixes real services
 * with StandIns in the order of Members. Log handler and StandIns write to the same list, which is
 * compared with Members at the end.
 */
using System.Collections;
using System.Diagnostics;
using Dova.Engine;
using Dova.EntryPoint;
using Dova.UI;

namespace Dova.Play.Scenarios;

/// <summary>
/// The whole start of the game on a clock turned by hand, without a window. Services that are still to come are stood in for by
/// ones that only write down their turn.
/// </summary>
static class Boot
{
    /// <summary>
    /// Seconds, applied both to the processor time and to the game time.
    /// </summary>
    const double LongestStart = 2;
    /// <summary>
    /// Ends the loop when the load screen never goes away.
    /// </summary>
    const int FramesAMinute = 3600;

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

    public static Report Run(string[] args)
    {
        var report = new Report();
        App.Reset();
        var loaded = new List<string>();
        var errors = 0;
        // Attached before the app starts, so that no load line is missed. A text "<b>Load</b>
        // QuestsSystem" adds "QuestsSystem".
        Log.Written += entry =>
        {
            if (entry.Text.StartsWith("<b>Load</b> ", StringComparison.Ordinal))
                loaded.Add(entry.Text["<b>Load</b> ".Length..]);
            errors += entry.Level == LogLevel.Error ? 1 : 0;
        };

        // Gets the list itself, not a copy, because a StandIn must correct the entry that the log
        // handler has just added.
        var loadHeap = new LoadHeap(loaded);
        Scenes.Register("Empty", () => { });
        // The main thread is recognised by an id equal to that of the process, as on Linux.
        var before = TimeOfMainThread();
        App.Start("Empty");
        Scenes.Load(BootScene.Name, install: builder => builder.AddInstance<IReadOnlyList<IGameEntryPointLoadable>>(loadHeap));
        // The leading 0 gives the later check a last element even if no progress is reported, and
        // makes a first value below 0 count as a step back.
        var progress = new List<float> { 0 };
        GameLoadScreen? screen = null;
        FrameLoop.Add(FramePhase.Layout, () =>
        {
            // Looked up once, in the first layout phase, and subscribed to there; the screen must
            // exist by then, or this throws.
            if (screen == null)
                (screen = Scenes.FindComponent<GameLoadScreen>())!.ViewModel!.Progress.Changed += progress.Add;
        });
        // Goes on while the screen has not been found yet or is still alive, so the end of the
        // screen is the end of the start.
        for (var frame = 0; frame < FramesAMinute && (screen == null || screen.IsAlive()); frame++)
            FrameLoop.RunFrames(1);
        var seconds = TimeOfMainThread() - before;

        var expected = Members.SelectMany(stage => Split(stage.Value)).ToList();
        // Compares name by name, so a missing, an additional or a swapped service fails, even
        // where the count shown is right.
        report.Check("loadables", loaded.Count, loaded.SequenceEqual(expected));
        report.Add("of these still to come", loadHeap.StandIns);
        // Sorting must change nothing, so progress may pause but not fall: 0, 0.4, 0.4, 1 holds,
        // while 0, 0.5, 0.4, 1 does not.
        report.Check("progress", string.Join(' ', progress), progress.SequenceEqual(progress.Order()) && progress[^1] == 1);
        report.Check("seconds of work", Math.Round(seconds, 2), seconds < LongestStart);
        // Counts the time that the frames stand for, so it finds a start that waits, where the
        // figure above finds one that computes.
        report.Check("seconds of game time", Math.Round(Time.UnscaledNow, 2), Time.UnscaledNow < LongestStart);
        report.Check("level", Scenes.Active.Name, Scenes.Active.Name != BootScene.Name);
        report.Check("errors", errors, errors == 0);
        return report;
    }

    /// <summary>Seconds of work: other programs on the machine don't count.</summary>
    static double TimeOfMainThread() => Process.GetCurrentProcess().Threads.Cast<ProcessThread>()
        .First(thread => thread.Id == Environment.ProcessId).TotalProcessorTime.TotalSeconds;

    /// <summary>
    /// A null separator splits at any white space, so the line breaks in the lists of Members count
    /// as well.
    /// </summary>
    static string[] Split(string names) => names.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);

    /// <summary>The services of the game scope that exist, and stand-ins between them.</summary>
    sealed class LoadHeap(List<string> loaded) : IReadOnlyList<IGameEntryPointLoadable>
    {
        List<IGameEntryPointLoadable>? members;

        public int StandIns => List.Count(member => member is StandIn);

        public int Count => List.Count;

        public IGameEntryPointLoadable this[int index] => List[index];

        /// <summary>
        /// Collected at the first use and then kept. The heap is made before the app starts, and
        /// the container is asked only when somebody reads the list.
        /// </summary>
        List<IGameEntryPointLoadable> List => members ??= Collect();

        public IEnumerator<IGameEntryPointLoadable> GetEnumerator() => List.GetEnumerator();

        IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

        List<IGameEntryPointLoadable> Collect()
        {
            // An array is looked up among the services themselves; only the list is this one.
            var real = ContainerProvider.Instance.Resolve<IGameEntryPointLoadable[]>()!;
            // The name of the class decides: a service that Members doesn't name is left out, and
            // a name without a service gets a StandIn at the stage of its entry.
            return [.. Members.SelectMany(stage => Split(stage.Value).Select(name =>
                Array.Find(real, member => member.GetType().Name == name) ?? new StandIn(name, stage.Key, loaded)))];
        }
    }

    sealed class StandIn(string name, EntryPointLoadStage stage, List<string> loaded) : IGameEntryPointLoadable
    {
        public EntryPointLoadStage Stage => stage;

        /// <summary>
        /// Relies on the load line having been logged just before this call. Were another entry
        /// last, its name would be overwritten, and on an empty list the index would throw.
        /// </summary>
        public Task OnEntryPointLoading()
        {
            loaded[^1] = name; // the log has named this class
            return Task.CompletedTask;
        }
    }
}
