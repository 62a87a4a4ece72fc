using Dova.CarPhysics;
using Dova.Core.Cars;
using Dova.Core.Levels;
using Dova.Engine.Injection;
using Dova.Inventory;
using Dova.Leaderboard;
using Dova.UI.ItemsWidgets;
using Vell;

namespace Dova.UI;

/// <summary>What the player reads while riding, sampled from his car in every frame.</summary>
public sealed class RaceScreenViewModel : ViewModel, IInitializable, ITickable, IRaceInitSubSystem, IRaceStartSubSystem
{
    /// <summary>Metres a second at which a bike stands for the player, and for how many seconds until he is told what to do.</summary>
    const float Standstill = 3, Patience = 2;

    [Inject] readonly NitroViewModel nitroViewModel = null!;
    [Inject] readonly LevelConfig levelConfig = null!;
    [Inject] readonly LevelsDataManager levels = null!;
    [Inject] readonly NitroDataManager nitroDataManager = null!;
    [Inject] readonly TricksDataManager tricksDataManager = null!;
    [Inject] readonly RaceLeaderboardSystem raceLeaderboardSystem = null!;
    [Inject] readonly WidgetConfigProvider widgetConfigProvider = null!;
    [Inject] readonly ItemViewModelFactory items = null!;

    CarRaceData? carRaceData;
    CarController carController = null!;
    CarHealth carHealth = null!;
    CarRaceData[] cars = [];
    RiderProgressViewModel[] riders = [];
    int shownLaps = -1;
    float lastMoved;

    /// <summary>Whole metres a second.</summary>
    public ObservableVariable<float> Speed { get; } = new(0);

    /// <summary>As a part of what the bike can do here and now.</summary>
    public ObservableVariable<float> NormalizedSpeed { get; } = new(0);

    /// <summary>As a part of what it does on nitro, so that a boost can be seen.</summary>
    public ObservableVariable<float> SpeedOnGauge { get; } = new(0);

    /// <summary>Seconds since the start.</summary>
    public ObservableVariable<float> Time { get; } = new(0);

    /// <summary>Of the whole race, 0 to 1.</summary>
    public ObservableVariable<float> Progress { get; } = new(0);

    /// <summary>1 for the leader.</summary>
    public ObservableVariable<int> Place { get; } = new(0);

    public ObservableVariable<int> TotalPlaces { get; } = new(0);

    public ObservableVariable<int> LevelNumber { get; } = new(0);

    /// <summary>Such as 1/2; empty when there is only one.</summary>
    public ObservableVariable<string> Lap { get; } = new("");

    /// <summary>The race counts as no level.</summary>
    public ObservableVariable<bool> IsChallenge { get; } = new(false);

    public ObservableVariable<bool> IsRaceStarted { get; } = new(false);

    public ObservableVariable<bool> IsNitroAvailable { get; } = new();

    public ObservableVariable<NitroViewModel> NitroWidget { get; } = new();

    public ObservableVariable<LeaderboardViewModel> LeaderboardWidget { get; } = new();

    public ObservableVariable<bool> IsLeaderboardVisible { get; } = new(true);

    public ObservableVariable<ItemWidgetViewModel> HardCurrencyWidget { get; } = new();

    /// <summary>Only while there is something to buy in a race.</summary>
    public ObservableVariable<bool> ShowHardCurrency { get; } = new();

    /// <summary>Everybody on the way to the finish.</summary>
    public ObservableVariable<RiderProgressViewModel> Player { get; } = new();

    public ObservableCollection<RiderProgressViewModel> Rivals { get; } = [];

    /// <summary>He is in the air, where he could do a trick.</summary>
    public ObservableVariable<bool> ShowTrickHint { get; } = new(false);

    /// <summary>He stands on the road, as who only taps the throttle.</summary>
    public ObservableVariable<bool> ShowThrottleHint { get; } = new(false);

    public ObservableEvent PlayNitroPickUpEffect { get; } = new();

    public void Initialize()
    {
        NitroWidget.Value = nitroViewModel;
        LevelNumber.Value = levels.CompletedCount.Value + 1;
        LeaderboardWidget.Value = new LeaderboardViewModel(raceLeaderboardSystem);
        HardCurrencyWidget.Value = new ItemWidgetViewModel(items.Create(ItemType.HardCurrency));
    }

    public void OnRaceInitialized(RaceSystem raceSystem, CarRaceData[] carRaceDatas)
    {
        var wasEnabled = IsEnabled;
        if (wasEnabled)
            OnDisable();
        carRaceData = carRaceDatas.Player()!;
        (carController, carHealth) = (carRaceData.CarController, carRaceData.CarHealth);
        nitroViewModel.SetModel(carRaceData.Nitro);
        TotalPlaces.Value = carRaceDatas.Length;
        IsLeaderboardVisible.Value = widgetConfigProvider.IsShowLeaderBoard;
        cars = carRaceDatas;
        riders = Array.ConvertAll(cars, car => new RiderProgressViewModel(car.CarIdentityData) { Car = car });
        Player.Value = riders[Array.IndexOf(cars, carRaceData)];
        Rivals.Set(riders.Where(rider => rider != Player.Value));
        if (wasEnabled)
            OnEnable();
    }

    /// <summary>Whether there is nitro is decided only after everybody has heard of the race.</summary>
    public void OnRaceStarted()
    {
        IsNitroAvailable.Value = nitroDataManager.IsAvailable.Value;
        IsRaceStarted.Value = true;
    }

    public void Tick()
    {
        if (carRaceData == null)
            return;
        // In the air the bike's own axis says little about how fast it flies.
        var speed = carHealth.IsExploded ? 0 : carController.IsFullyGrounded ? Math.Abs(carController.ForwardSpeed) : carController.Speed;
        NormalizedSpeed.Value = speed / carController.MaxSpeed;
        SpeedOnGauge.Value = speed / (carController.PhysicsConfig.MaxSpeed + carRaceData.Nitro.SpeedBoost);
        Speed.Value = MathF.Round(speed);
        Place.Value = carRaceData.ShownPlaceIndex + 1;
        ShowTrickHint.Value = tricksDataManager.IsAvailable.Value && carRaceData.Controller.IsActive && !carController.IsGrounded
            && !carRaceData.Car.UseFreeFly;
        if (speed > Standstill || carHealth.IsExploded)
            lastMoved = carRaceData.Time;
        ShowThrottleHint.Value = carRaceData.Controller.IsActive && carRaceData.Time - lastMoved > Patience;
        CountLap(carRaceData.Laps);
        Time.Value = carRaceData.Time;
        Progress.Value = carRaceData.RaceNormalizedProgress;
        for (var i = 0; i < cars.Length; i++)
            riders[i].Progress.Value = cars[i].RaceNormalizedProgress;
    }

    protected override void OnEnable()
    {
        if (carRaceData == null)
            return;
        carRaceData.Nitro.ChargeAdded += OnChargeAdded;
        nitroViewModel.IsEarlyNitroActivationAvailable.Changed += OnEarlyNitroChanged;
        OnEarlyNitroChanged(nitroViewModel.IsEarlyNitroActivationAvailable.Value);
    }

    protected override void OnDisable()
    {
        if (carRaceData == null)
            return;
        carRaceData.Nitro.ChargeAdded -= OnChargeAdded;
        nitroViewModel.IsEarlyNitroActivationAvailable.Changed -= OnEarlyNitroChanged;
    }

    void CountLap(int laps)
    {
        if (laps == shownLaps || laps >= levelConfig.Laps || levelConfig.Laps == 1)
            return;
        shownLaps = laps;
        Lap.Value = $"{laps + 1}/{levelConfig.Laps}";
    }

    void OnEarlyNitroChanged(bool isAvailable) =>
        ShowHardCurrency.Value = isAvailable && nitroDataManager.Config.EarlyNitroActivationCost.Item == ItemType.HardCurrency;

    void OnChargeAdded(ChargeHolderType type, float amount)
    {
        if (type == ChargeHolderType.Collectible)
            PlayNitroPickUpEffect.Raise();
    }
}
