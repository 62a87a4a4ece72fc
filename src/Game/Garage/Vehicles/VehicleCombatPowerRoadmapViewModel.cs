using Dova.Commands;
using Dova.Common;
using Dova.Engine.Canvas2D;
using Dova.Engine.Tasks;
using Dova.Vehicles;
using Vell;
using Vell.Utils;

namespace Dova.Garage;

/// <summary>A skin, and the stretch of power that leads to it.</summary>
public sealed record VehicleCombatPowerSkinRoadmapReward(int FromCombatPower, int ToCombatPower, VehicleSkinData Skin);

/// <summary>How far a vehicle's power is from its next skin. Hands the skin over when it gets there.</summary>
[Path("GarageScreen")]
public sealed class VehicleCombatPowerRoadmapViewModel(VehicleData vehicleData, VehiclesSkinsDataManager vehiclesSkins,
    CommandsFactory commands)
    : ViewModel
{
    readonly Subscriptions subscriptions = new();
    bool isRewarding;

    public ObservableVariable<int> CurrentValue { get; } = new();

    /// <summary>Without a value when all are owned.</summary>
    public ObservableVariable<VehicleCombatPowerSkinRoadmapReward> Reward { get; } = new();

    public ObservableVariable<int> RequiredValue { get; } = new();
    public ObservableVariable<float> ProgressMaxValue { get; } = new();
    public ObservableVariable<float> Progress { get; } = new();

    /// <summary>The progress as a share, for a bar.</summary>
    public ObservableVariable<float> Fill { get; } = new();

    public ObservableVariable<Sprite?> Icon { get; } = new();
    public ObservableEvent PlayProgressAnimation { get; } = new();

    protected override void OnEnable()
    {
        Update();
        foreach (var track in vehicleData.Data.Values)
            subscriptions.On(track.UpgradeStep, OnUpgraded);
    }

    protected override void OnDisable() => subscriptions.Release();

    void OnUpgraded()
    {
        PlayProgressAnimation.Raise();
        Update();
    }

    void Update()
    {
        CurrentValue.Value = vehicleData.CombatPower;
        if (!isRewarding && NextReward() is { } due && CurrentValue.Value >= due.ToCombatPower)
            RewardAsync(due.Skin).Forget(this);
        if (NextReward() is not { } next)
        {
            Reward.Clear();
            return;
        }
        Reward.Value = next;
        (RequiredValue.Value, Icon.Value) = (next.ToCombatPower, next.Skin.Config.Icon);
        ProgressMaxValue.Value = next.ToCombatPower - next.FromCombatPower;
        Progress.Value = CurrentValue.Value - next.FromCombatPower;
        Fill.Value = Math.Clamp(Progress.Value / Math.Max(1, ProgressMaxValue.Value), 0, 1);
    }

    /// <summary>One skin at a time: another that is due follows when this one has been seen.</summary>
    async Task RewardAsync(VehicleSkinData skin)
    {
        isRewarding = true;
        var reward = commands.Create<RewardVehicleSkinCommand>();
        (reward.Vehicle, reward.Skin) = (vehicleData, skin);
        try
        {
            await reward.ExecuteAsync();
        }
        finally
        {
            isRewarding = false;
        }
        if (IsEnabled)
            Update();
    }

    /// <summary>Looked up each time: the publisher's configuration may replace the conditions after the garage is built.</summary>
    VehicleCombatPowerSkinRoadmapReward? NextReward()
    {
        var skins = from skin in vehiclesSkins.SkinsOf(vehicleData.Config)
                    let restriction = skin.Config.UnlockRestriction as VehicleCombatPowerRestriction
                    where restriction?.Vehicle == vehicleData.Config
                    orderby restriction.CombatPower
                    select (skin, restriction.CombatPower);
        var start = 0;
        foreach (var (skin, power) in skins)
        {
            if (!skin.IsOwned.Value)
                return new(start, power, skin);
            start = power;
        }
        return null;
    }
}
