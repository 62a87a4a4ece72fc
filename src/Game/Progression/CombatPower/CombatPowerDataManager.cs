using Dova.EntryPoint;
using Dova.Vehicles;
using Vell;

namespace Dova.CombatPower;

/// <summary>How strong the player's upgrades make him, and how strong the level wants him.</summary>
public sealed class CombatPowerDataManager(
    CombatPowerConfig config, VehiclesDataManager vehiclesDataManager, ICombatPowerDriverValueProvider driver)
    : ICombatPower, IGameEntryPointLoadable, IDisposable
{
    public CombatPowerConfig Config => config;

    public int BaseCombatPower => config.BaseCombatPower;

    public ObservableVariable<int> CurrentCombatPower { get; } = new();

    public ObservableVariable<int> LevelCombatPowerReq { get; } = new();

    IReadOnlyObservableVariable<int> ICombatPower.CurrentCombatPower => CurrentCombatPower;

    IReadOnlyObservableVariable<int> ICombatPower.LevelCombatPowerReq => LevelCombatPowerReq;

    public EntryPointLoadStage Stage => EntryPointLoadStage.AfterSaveLoad;

    IEnumerable<ParameterUpgradeData> Upgrades => vehiclesDataManager.Data.Values.SelectMany(vehicle => vehicle.Data.Values);

    public Task OnEntryPointLoading()
    {
        UpdateCombatPowerReq();
        RecalculateCombatPower();
        foreach (var upgrade in Upgrades)
            upgrade.UpgradeStep.Changed += OnUpgraded;
        driver.Value.Changed += OnDriverChanged;
        return Task.CompletedTask;
    }

    public void Dispose()
    {
        foreach (var upgrade in Upgrades)
            upgrade.UpgradeStep.Changed -= OnUpgraded;
        driver.Value.Changed -= OnDriverChanged;
    }

    public void UpdateCombatPowerReq()
    {
        var (level, functions) = (driver.Value.Value, config.ExplicitLevelsCombatPowerFunctions);
        var inForce = Array.Find(functions, entry => entry.MaxLevelNumber >= level) ?? functions.LastOrDefault();
        LevelCombatPowerReq.Value = (int)MathF.Round(config.ExplicitLevelsCombatPowerRange.Clamp(inForce?.Function?.Evaluate(level) ?? 0));
    }

    void RecalculateCombatPower() => CurrentCombatPower.Value =
        BaseCombatPower + vehiclesDataManager.Data.Values.Where(vehicle => vehicle.IsUnlocked.Value).Sum(vehicle => vehicle.CombatPower);

    void OnUpgraded(int step) => RecalculateCombatPower();

    void OnDriverChanged(int level) => UpdateCombatPowerReq();
}
