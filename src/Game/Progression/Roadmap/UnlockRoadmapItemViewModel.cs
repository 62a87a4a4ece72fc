/*
 * Holds what the roadmap shows of one item. The constructor sets the unlock level, and
 * UnlockRoadmapController then fills FromLevel and StepsCount. UpdateProgress must come after
 * that, as it works out the step, the progress and the flags from those two. The subclasses for
 * vehicles and skins supply the picture, the name and the content to present.
 */
using Dova.Engine.Canvas2D;
using Dova.GameContent;
using Dova.Localization;
using Dova.ResourcesManagement;
using Dova.Vehicles;
using Vell;

namespace Dova.UnlockRoadmap;

/// <summary>Something that a number of completed levels unlocks, and how far the player is from it.</summary>
public abstract class UnlockRoadmapItemViewModel(int unlockLevel, Sprite? icon, LocalizedString name,
    ResourceReference<VehiclePreview> preview)
    : ViewModel
{
    public ObservableVariable<Sprite?> Icon { get; } = new(icon);
    public ObservableVariable<LocalizedString> Name { get; } = new(name);
    public ObservableVariable<ResourceReference<VehiclePreview>> Preview { get; } = new(preview);

    public ObservableVariable<int> UnlockLevel { get; } = new(unlockLevel);

    /// <summary>Where the item before it was unlocked.</summary>
    public ObservableVariable<int> FromLevel { get; } = new(0);

    public ObservableVariable<int> StepsCount { get; } = new(0);
    public ObservableVariable<int> CurrentStep { get; } = new(0);

    /// <summary>0 to 1.</summary>
    public ObservableVariable<float> Progress { get; } = new(0);

    public ObservableVariable<bool> IsInProgress { get; } = new(false);
    public ObservableVariable<bool> ShowProgress { get; } = new(false);
    public ObservableVariable<bool> IsUnlocked { get; } = new(false);

    /// <summary>
    /// Made at the first read and kept, so later reads return the same object.
    /// </summary>
    public IGameContent Content => field ??= ProvideContent();

    public void UpdateProgress(int levelNumber)
    {
        // From level 3 with 4 steps, level 5 gives 2 done and a progress of 0.5. Level 7 gives 4
        // done: unlocked and no longer in progress.
        var done = levelNumber - FromLevel.Value;
        ShowProgress.Value = done >= 0;
        IsInProgress.Value = done >= 0 && done < StepsCount.Value;
        // Levels before the start count as step 0, and those past the end as the last step. The
        // inner Max is needed because Clamp throws when its upper limit is below the lower one.
        CurrentStep.Value = Math.Clamp(done, 0, Math.Max(0, StepsCount.Value));
        // The cast keeps the fraction, as 2 / 4 in whole numbers would be 0. With no steps there
        // is nothing to divide by.
        Progress.Value = StepsCount.Value > 0 ? CurrentStep.Value / (float)StepsCount.Value : 0;
        IsUnlocked.Value = CurrentStep.Value >= StepsCount.Value;
    }

    protected abstract IGameContent ProvideContent();
}

public sealed class VehicleUnlockRoadmapItemViewModel(VehicleData data, int unlockLevel)
    : UnlockRoadmapItemViewModel(unlockLevel, data.Config.Icon, data.Config.ShortName, data.Config.Preview)
{
    public VehicleData Data => data;

    public ObservableVariable<Sprite?> LockedIcon { get; } = new(data.Config.InactiveIcon);

    protected override IGameContent ProvideContent() => new VehicleContent(data);
}

/// <summary>
/// Icon and preview are the skin's own, but the name is that of the vehicle it belongs to.
/// </summary>
public sealed class VehicleSkinUnlockRoadmapItemViewModel(VehicleSkinData data, int unlockLevel)
    : UnlockRoadmapItemViewModel(unlockLevel, data.Config.Icon, data.Config.Vehicle.ShortName, data.Config.Preview)
{
    public VehicleSkinData Data => data;

    protected override IGameContent ProvideContent() => new VehicleSkinContent(data.Config);
}
