/*
 * Keeps one milestone, the baseline, from which milestone-based amounts are worked out. Once the
 * save is loaded, it listens to the unlocking and the upgrades of all vehicles and adjusts the
 * baseline at each change, while TryProvide just reads it. Load has to run before
 * OnEntryPointLoading, hence the AfterSaveLoad stage, because each adjustment starts from the
 * value held so far.
 */
using Dova.EntryPoint;
using Dova.Persistence;
using Dova.Vehicles;

namespace Dova.GameContent;

/// <summary>
/// Prices variable rewards at the milestone of the player's least upgraded rating. A new vehicle doesn't bring that down again.
/// </summary>
public sealed class VehiclesMilestoneBasedContentAmountProvider(VehiclesDataManager vehiclesData)
    : IContentAmountProvider, IGameEntryPointLoadable, ISavable, IDisposable
{
    int precomputedMilestoneBaseline;

    public EntryPointLoadStage Stage => EntryPointLoadStage.AfterSaveLoad;

    public bool TryProvide(IContentAmount? content, out int amount)
    {
        amount = (content as VehiclesMilestoneBasedContentAmount)?.GetAmount(precomputedMilestoneBaseline) ?? 0;
        // Other kinds of amount, and null, give false with 0, so the result tells them apart from
        // a real amount of 0.
        return content is VehiclesMilestoneBasedContentAmount;
    }

    public Task OnEntryPointLoading()
    {
        foreach (var vehicle in vehiclesData.Data.Values)
        {
            vehicle.IsUnlocked.Changed += OnUnlocked;
            foreach (var upgrade in vehicle.Data.Values)
                upgrade.StepData.Changed += OnUpgraded;
        }
        UpdateMinMilestone();
        return Task.CompletedTask;
    }

    public void Dispose()
    {
        foreach (var vehicle in vehiclesData.Data.Values)
        {
            vehicle.IsUnlocked.Changed -= OnUnlocked;
            foreach (var upgrade in vehicle.Data.Values)
                upgrade.StepData.Changed -= OnUpgraded;
        }
    }

    public void Load(SaveData saveData) => precomputedMilestoneBaseline = Math.Max(0, saveData.ContentMilestoneBaseline);

    public void Save(ref SaveData saveData) => saveData.ContentMilestoneBaseline = precomputedMilestoneBaseline;

    void OnUnlocked(bool isUnlocked) => UpdateMinMilestone();

    void OnUpgraded(UpgradeStepData step) => UpdateMinMilestone();

    void UpdateMinMilestone()
    {
        int[] milestones = [.. vehiclesData.Data.Values.Where(vehicle => vehicle.IsUnlocked.Value)
            .SelectMany(vehicle => vehicle.Data.Values, (_, upgrade) => upgrade.StepData.Value.Milestone)];
        // With a baseline of 3, a new vehicle at 0 beside others at up to 5 leaves it at 3, within
        // 0 to 5. When the lowest upgrade reaches 4, it rises to 4. Without unlocked vehicles
        // there is no minimum to take, so the baseline stays.
        if (milestones.Length > 0)
            precomputedMilestoneBaseline = Math.Clamp(precomputedMilestoneBaseline, milestones.Min(), milestones.Max());
    }
}
