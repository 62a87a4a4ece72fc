/*
 * Exposes levels, currencies, difficulty, trophy road, tutorial, quests and benchmark runs to the
 * developers' panel as properties and buttons sorted by category. Setters pass the value to the
 * manager that owns it and, where something is derived from it, ask that manager to update.
 * OnEntryPointLoading builds the dropdowns, which are null before that. Choosing a level goes
 * through ClosingList to LoadLevel, which starts a command and does not wait for it, and then the
 * panel hides.
 */
using System.ComponentModel;
using Dova.Analytics;
using Dova.Benchmark;
using Dova.CarPhysics;
using Dova.Challenge;
using Dova.Commands;
using Dova.Core;
using Dova.Core.Cars;
using Dova.Core.Commands;
using Dova.Core.Difficulty;
using Dova.Core.Levels;
using Dova.Engine;
using Dova.Engine.Injection;
using Dova.Engine.Tasks;
using Dova.EntryPoint;
using Dova.Inventory;
using Dova.Quests;
using Dova.TrophyRoad;
using Dova.Tutorial;

namespace Dova.Debugging;

/// <summary>What developers can do to the running game from their panel. Progress goes into the next save; tuning lasts for this run.</summary>
public sealed partial class GameDebugOptions : DebugOptions, IGameEntryPointLoadable
{
    const string Levels = "Levels", Misc = "Misc", Inventory = "Inventory", Benchmark = "FPS Levels Benchmark", TrophyRoad = "TrophyRoad";

    [Inject] readonly CarTrackPhysicsConfig carTrackPhysicsConfig = null!;
    [Inject] readonly ILevelsConfigProvider levels = null!;
    [Inject] readonly LevelsDataManager levelsDataManager = null!;
    [Inject] readonly DifficultyManager difficultyManager = null!;
    [Inject] readonly CommandsFactory commands = null!;
    [Inject] readonly InventoryStorage inventory = null!;
    [Inject] readonly TrophyRoadDataManager trophyRoadDataManager = null!;
    [Inject] readonly ChallengeSystem challengeSystem = null!;
    [Inject] readonly TutorialController tutorial = null!;
    [Inject] readonly QuestsDataManager questsDataManager = null!;
    [Inject] readonly GameConfig gameConfig = null!;
    [Inject] readonly LevelsBenchmarkManager levelsBenchmarkManager = null!;
    [Inject] readonly TricksDataManager tricksDataManager = null!;

    /// <summary>
    /// Kept apart from LevelsList so that its getter can correct the selection before handing the
    /// list out.
    /// </summary>
    DropdownOptionData? levelsOptions;

    /// <summary>
    /// The dropdowns copy their starting selection from live state, so they are built after the
    /// saves have been loaded.
    /// </summary>
    public EntryPointLoadStage Stage => EntryPointLoadStage.AfterSaveLoad;

    [Category(Levels), NumberRange(0, LevelsDataManager.MostCompleted)]
    public int CompletedCount
    {
        get => levelsDataManager.CompletedCount.Value;
        set
        {
            // The count is stored first, because the update of the current level has to see the
            // new value.
            levelsDataManager.CompletedCount.Value = value;
            levelsDataManager.UpdateCurrentLevelIndex();
        }
    }

    [Category(Levels)]
    public DropdownOptionData? LevelsList
    {
        get
        {
            // The selection follows the scene that is running, matched by level id, since a level
            // can also be loaded without this list. In a scene that is no level, such as a menu,
            // FindIndex gives -1 and the last selection stays.
            if (Array.FindIndex(levels.Configs, level => level.Id == Scenes.Active.Name) is >= 0 and var loaded)
                levelsOptions?.SelectionIndex = loaded;
            return levelsOptions;
        }
    }

    [Category(Misc), NumberRange(0, 100)]
    public float XControlGain { get => carTrackPhysicsConfig.ControlGain; set => carTrackPhysicsConfig.ControlGain = value; }

    [Category(Misc), NumberRange(0, 10000)]
    public float FlyControlForce { get => carTrackPhysicsConfig.FlyControlForce; set => carTrackPhysicsConfig.FlyControlForce = value; }

    [Category(Misc), NumberRange(0, 100)]
    public int BotsCount { get => gameConfig.BotsCount; set => gameConfig.BotsCount = value; }

    [Category(Misc), NumberRange(0, 1, 0.1)]
    public float WinRate
    {
        get => difficultyManager.WinRate;
        set
        {
            // Storing the rate is not enough: the difficulty is worked out again at once, so the
            // change counts without waiting for another update.
            difficultyManager.WinRate = value;
            difficultyManager.UpdateDifficulty();
        }
    }

    [Category(Misc)]
    public bool TricksAvailable
    {
        get => tricksDataManager.IsAvailable.Value;
        // Tuple parts are assigned from left to right, so the override is in place before
        // IsAvailable changes and anything reacting to that change can already read it. Switching
        // off sets the override to false; it does not clear it.
        set => (tricksDataManager.DebugAvailabilityOverride, tricksDataManager.IsAvailable.Value) = (value, value);
    }

    [Category(Inventory), NumberRange(0, int.MaxValue)]
    public int Soft { get => inventory.QuantityOf(ItemType.SoftCurrency); set => Cheat(ItemType.SoftCurrency, value); }

    [Category(Inventory), NumberRange(0, int.MaxValue)]
    public int AdSkips { get => inventory.QuantityOf(ItemType.AdSkipToken); set => Cheat(ItemType.AdSkipToken, value); }

    [Category(Inventory), NumberRange(0, int.MaxValue)]
    public int Stars { get => inventory.QuantityOf(ItemType.StarCurrency); set => Cheat(ItemType.StarCurrency, value); }

    [Category(Inventory), NumberRange(0, int.MaxValue)]
    public int Hard { get => inventory.QuantityOf(ItemType.HardCurrency); set => Cheat(ItemType.HardCurrency, value); }

    [Category(Inventory), NumberRange(0, int.MaxValue)]
    public int Ticket { get => inventory.QuantityOf(ItemType.TicketCurrency); set => Cheat(ItemType.TicketCurrency, value); }

    [Category(Benchmark)]
    public DropdownOptionData? LevelsBenchmark { get; private set; }

    [Category(TrophyRoad)]
    public int Rating { get => trophyRoadDataManager.Rating.Value; set => trophyRoadDataManager.Rating.Value = value; }

    [Category(TrophyRoad)]
    public int LastSeenRewardsRating { get => trophyRoadDataManager.LastSeenRating; set => trophyRoadDataManager.LastSeenRating = value; }

    [Category(TrophyRoad)]
    public int CollectedRewardsRating
    {
        get => trophyRoadDataManager.CollectedRewardsRating;
        // Goes through the manager's commit rather than a plain write, unlike the two ratings
        // above.
        set => trophyRoadDataManager.CommitCollectedRewardsRating(value);
    }

    public Task OnEntryPointLoading()
    {
        // The options keep the order of levels.Configs, so a chosen position leads straight back
        // to its config. The starting 0 is provisional, as LevelsList corrects it when read.
        levelsOptions = ClosingList(levels.Configs.Select(level => level.Id), 0, index => LoadLevel(levels.Configs[index]));
        // "None" takes position 0 and pushes the configured prefixes on by one. Choosing here
        // starts nothing and leaves the panel open; the choice is read when Start is pressed.
        LevelsBenchmark = new(["None", .. levelsBenchmarkManager.Config.BenchmarkLevelPrefixes]);
        CreateTechnicalLists();
        return Task.CompletedTask;
    }

    [Category(Misc)]
    public void ResetTutorial()
    {
        // Progress is cleared first, so that the next tutorial is picked from the beginning.
        tutorial.Reset();
        tutorial.ActivateNextTutorial();
    }

    [Category(Misc)]
    public void ResetQuests() => questsDataManager.ResetProgress();

    [Category("Race Events")]
    public void AddRandomRaceEvent() => challengeSystem.AddRandomChallenge();

    [Category(Benchmark)]
    public void Start()
    {
        // Leaves quietly when the list is not built yet or when position 0, "None", is selected.
        // With one prefix configured, just position 1 gets past this check.
        if (LevelsBenchmark is not { SelectionIndex: > 0, Chosen: { } prefixes })
            return;
        DebugPanel.Hide();
        levelsBenchmarkManager.Run(prefixes);
    }

    [Category(Benchmark)]
    public void Stop() => levelsBenchmarkManager.Stop();

    [Category(TrophyRoad)]
    public void ResetTrophyRoadProgress() => trophyRoadDataManager.ResetProgress();

    /// <summary>A choice from it hides the panel.</summary>
    static DropdownOptionData ClosingList(IEnumerable<string> options, int selection, Action<int> choose)
    {
        // The selection is set before the handlers are attached, so building a list cannot set off
        // a choice. A position of -1, for a value not found, becomes 0. The choice runs before the
        // panel hides, as handlers are called in the order they were added.
        var list = new DropdownOptionData([.. options]) { SelectionIndex = Math.Max(0, selection) };
        list.SelectionChanged += choose;
        list.SelectionChanged += _ => DebugPanel.Hide();
        return list;
    }

    /// <summary>
    /// Sets the quantity outright instead of adding to it: entering 500 asks for 500, whatever was
    /// held. The source marks the change as a cheat for whoever looks at where items come from.
    /// </summary>
    void Cheat(ItemType item, int quantity) => inventory.Set(item, quantity, ContentChangeSource.Cheats);

    /// <summary>
    /// The config must be on the command before it is executed. The load runs on by itself, so the
    /// setter or list that began it returns at once.
    /// </summary>
    void LoadLevel(LevelConfig level)
    {
        var command = commands.Create<LoadLevelCommand>();
        command.LevelConfig = level;
        command.ExecuteAsync().Forget(this);
    }
}
