/*
 * Presents one rating of a vehicle as observable values and carries out the purchase of its next
 * step. While it is enabled, a change of track.StepData runs Show, which rewrites the numbers and
 * the boxes, and a change of soft currency runs UpdateState, which works out afresh only what can
 * be bought. The Upgrade command runs Buy, which pays and advances the track but sets none of the
 * displayed numbers: those follow from StepData. OnDisable undoes both kinds of listening, the
 * subscriptions and the plain inventory event.
 */
using Dova.Analytics;
using Dova.Common;
using Dova.Engine.Canvas2D;
using Dova.Inventory;
using Dova.Localization;
using Dova.Vehicles;
using Vell;
using Vell.Utils;

namespace Dova.Garage;

/// <summary>One box in the row of a milestone's steps.</summary>
public sealed class UpgradeStepViewModel : ViewModel
{
    public ObservableVariable<bool> IsUpgraded { get; } = new();

    /// <summary>The next purchase fills it, and can be made.</summary>
    public ObservableVariable<bool> IsUpgradable { get; } = new();

    public ObservableEvent PlayUpgradeEffect { get; } = new();
}

/// <summary>One rating of a vehicle, with the purchase of its next step.</summary>
[Path("GarageScreen")]
public sealed class UpgradeParameterViewModel(ParameterUpgradeData track, InventoryStorage inventory, ObservableEvent upgradeAnimationEvent,
    ObservableEvent levelChangeAnimationEvent) : ViewModel
{
    readonly Subscriptions subscriptions = new();

    public ObservableVariable<string> Id { get; } = new(track.Config.ParameterConfig.Id);
    public ObservableVariable<LocalizedString> Name { get; } = new(track.Config.ParameterConfig.Name);
    public ObservableVariable<Sprite?> Icon { get; } = new(track.Config.ParameterConfig.Icon);

    public IReadOnlyObservableVariable<bool> IsMaxState => track.IsMaxState;
    public ObservableVariable<bool> CanUpgrade { get; } = new();
    /// <summary>
    /// Looks at the price alone, so it can be true at the maximum; CanUpgrade also asks that a step
    /// is left.
    /// </summary>
    public ObservableVariable<bool> HasEnoughResources { get; } = new();
    public ObservableVariable<bool> ShowDiff { get; } = new(true);
    public ObservableVariable<int> Price { get; } = new();

    /// <summary>The milestone, counted from 1.</summary>
    public ObservableVariable<int> Level { get; } = new();

    public ObservableVariable<int> Value { get; } = new();
    public ObservableVariable<int> NextValue { get; } = new();
    public ObservableVariable<int> DiffValue { get; } = new();
    public ObservableCollection<UpgradeStepViewModel> Steps { get; } = [];

    public ObservableCommand Upgrade { get; } = new();
    public ObservableEvent Upgraded { get; } = new();
    public ObservableEvent LevelChanged { get; } = new();
    public ObservableEvent UpgradeFailed { get; } = new();

    protected override void OnEnable()
    {
        // Runs before Level is subscribed to, so that filling in the starting level isn't
        // announced as a level change.
        Show(track.StepData.Value);
        subscriptions.On(Upgrade, Buy);
        subscriptions.On(track.StepData, Show);
        subscriptions.On(Level, AnnounceLevel);
        inventory.ItemQuantityChanged += OnQuantityChanged;
    }

    protected override void OnDisable()
    {
        subscriptions.Release();
        inventory.ItemQuantityChanged -= OnQuantityChanged;
    }

    /// <summary>A price that is too high is tried all the same: the failed spend is what tells the player.</summary>
    void Buy()
    {
        // The maximum is tested first, so that nothing is spent when no step is left. The track
        // advances only once the price has been taken.
        if (IsMaxState.Value || !inventory.TrySpend(ItemType.SoftCurrency, Price.Value, ContentChangeSource.VehicleUpgrade))
        {
            UpgradeFailed.Raise();
            return;
        }
        track.Upgrade();
        Upgraded.Raise();
        upgradeAnimationEvent.Raise();
    }

    void Show(UpgradeStepData step)
    {
        // Boxes are kept while their number stays the same, because the old IsUpgraded of a box is
        // what tells a step just bought from one bought earlier.
        if (Steps.Count != step.MilestoneSteps)
            Steps.Set(Enumerable.Range(0, step.MilestoneSteps).Select(_ => new UpgradeStepViewModel()));
        foreach (var (index, box) in Steps.Index())
        {
            var wasFilled = box.IsUpgraded.Value;
            // With 5 steps and a MilestoneUpgradeStep of 2, boxes 0 and 1 are filled and box 2 is
            // next. If the count falls back to 0, the boxes empty without an effect.
            box.IsUpgraded.Value = index < step.MilestoneUpgradeStep;
            if (box.IsUpgraded.Value && !wasFilled)
                box.PlayUpgradeEffect.Raise();
        }
        (Value.Value, NextValue.Value, DiffValue.Value) = (step.Value, step.NextValue, step.NextValue - step.Value);
        Price.Value = step.UpgradePrice;
        Level.Value = step.Milestone + 1;
        // Has to follow the new Price, which it compares with the currency.
        UpdateState();
    }

    void UpdateState()
    {
        HasEnoughResources.Value = inventory.Has(ItemType.SoftCurrency, Price.Value);
        CanUpgrade.Value = HasEnoughResources.Value && !IsMaxState.Value;
        foreach (var (index, box) in Steps.Index())
        {
            // Off and on again, so that the boxes of all ratings begin their pulse together.
            box.IsUpgradable.Value = false;
            // At most one box matches, and none does when the step equals the number of boxes.
            box.IsUpgradable.Value = CanUpgrade.Value && index == track.StepData.Value.MilestoneUpgradeStep;
        }
    }

    void AnnounceLevel()
    {
        LevelChanged.Raise();
        // Handed in from outside and shared with the other ratings of the tab, unlike
        // LevelChanged, which belongs to this one.
        levelChangeAnimationEvent.Raise();
    }

    void OnQuantityChanged(ItemType item, int quantityBefore, int delta, string? source)
    {
        if (item == ItemType.SoftCurrency)
            UpdateState();
    }
}
