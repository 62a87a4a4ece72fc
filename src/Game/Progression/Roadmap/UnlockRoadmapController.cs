/*
 * Applies unlock restrictions to vehicles and skins, and keeps the list of those tied to a number
 * of levels. OnEntryPointLoading builds and orders the list, sets the stretch each item covers,
 * and brings the locks up to date; afterwards each change of the completed count updates the locks
 * again. The list itself is built just once.
 */
using Dova.Core;
using Dova.Core.Levels;
using Dova.EntryPoint;
using Dova.Restrictions;
using Dova.Vehicles;
using Vell;

namespace Dova.UnlockRoadmap;

/// <summary>Unlocks vehicles and skins as levels are completed, and lists those that levels unlock in their order.</summary>
public sealed class UnlockRoadmapController(VehiclesDataManager vehicles, VehiclesSkinsDataManager skins, LevelsDataManager levels,
    RestrictionsProcessor restrictions, GameConfig gameConfig) : IGameEntryPointLoadable, IDisposable
{
    readonly ObservableCollection<UnlockRoadmapItemViewModel> items = [];

    public IReadOnlyObservableCollection<UnlockRoadmapItemViewModel> RoadmapItems => items;

    /// <summary>Until the race that unlocks the last item has been shown.</summary>
    public bool IsAvailable => levels.CompletedCount.Value <= (items.LastOrDefault()?.UnlockLevel.Value ?? 0)
        && restrictions.IsPassed(gameConfig.VehicleUnlockRoadmapRestrictions);

    public EntryPointLoadStage Stage => EntryPointLoadStage.AfterSaveLoad;

    public Task OnEntryPointLoading()
    {
        // The sort is stable, so at equal levels vehicles stay before skins, as CreateItems yields
        // them.
        items.Set(CreateItems().OrderBy(item => item.UnlockLevel.Value));
        var previous = 0;
        // Each item starts where the one before it ended. Unlock levels 3, 5 and 9 give starts of
        // 0, 3 and 5, and 3, 2 and 4 steps.
        foreach (var item in items)
        {
            (item.FromLevel.Value, item.StepsCount.Value) = (previous, item.UnlockLevel.Value - previous);
            previous = item.UnlockLevel.Value;
        }
        // Called once directly, since the loaded progress may already pass restrictions before any
        // change is heard.
        UpdateLockState();
        levels.CompletedCount.Changed += OnLevelCompleted;
        return Task.CompletedTask;
    }

    public void Dispose() => levels.CompletedCount.Changed -= OnLevelCompleted;

    /// <summary>A vehicle can be locked again; a skin is never taken back.</summary>
    public void UpdateLockState()
    {
        foreach (var vehicle in vehicles.Data.Values)
        {
            // Has to be read before the next line overwrites it, or a fresh unlock couldn't be
            // told from an old one.
            var wasUnlocked = vehicle.IsUnlocked.Value;
            vehicle.IsUnlocked.Value = restrictions.IsPassed(vehicle.Config.UnlockRestriction);
            // New when just unlocked, and kept while it stays unlocked; locking clears it.
            vehicle.IsNew.Value = vehicle.IsUnlocked.Value && (vehicle.IsNew.Value || !wasUnlocked);
        }
        // Owned skins are left out, so they neither lose their owner nor turn new again. A skin
        // without a restriction isn't touched here.
        foreach (var skin in skins.Skins.Values)
            if (!skin.IsOwned.Value && skin.Config.UnlockRestriction is { } restriction)
                skin.IsNew.Value = skin.IsOwned.Value = restrictions.IsPassed(restriction);
    }

    void OnLevelCompleted(int count) => UpdateLockState();

    IEnumerable<UnlockRoadmapItemViewModel> CreateItems()
    {
        // A vehicle at level 0 has no races leading to it. Vehicles with other kinds of
        // restriction aren't listed either, though UpdateLockState still unlocks them.
        foreach (var vehicle in vehicles.Data.Values)
            if (vehicle.Config.UnlockRestriction is LevelPassedRestriction { LevelNumber: not 0 } restriction)
                yield return new VehicleUnlockRoadmapItemViewModel(vehicle, restriction.LevelNumber);
        foreach (var skin in skins.Skins.Values)
            if (skin.Config.UnlockRestriction is LevelPassedRestriction restriction)
                yield return new VehicleSkinUnlockRoadmapItemViewModel(skin, restriction.LevelNumber);
    }
}
