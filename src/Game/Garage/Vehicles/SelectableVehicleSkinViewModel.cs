/*
 * Backs one skin's button with the picture, the ownership and the reason for the lock. Newness and
 * ownership are the skin data's own observables, while the lock numbers are worked out here
 * whenever the button is enabled or ownership changes.
 */
using Dova.Core.Levels;
using Dova.Engine.Canvas2D;
using Dova.UI;
using Dova.Vehicles;
using Vell;
using Vell.Utils;

namespace Dova.Garage;

/// <summary>The button of one skin.</summary>
[Path("GarageScreen")]
public sealed class SelectableVehicleSkinViewModel(VehicleSkinData skinData,
    SelectableButtonsViewModelsGroup<SelectableVehicleSkinViewModel> group) : SelectableButtonViewModel<SelectableVehicleSkinViewModel>(group)
{
    public VehicleSkinData SkinData => skinData;

    public ObservableVariable<string> Id { get; } = new(skinData.Config.Id);
    public ObservableVariable<Sprite?> Icon { get; } = new(skinData.Config.Icon);
    public ObservableVariable<bool> IsEquipped { get; } = new(false);
    public IObservableVariable<bool> IsNew => skinData.IsNew;
    public IReadOnlyObservableVariable<bool> IsOwned => skinData.IsOwned;

    /// <summary>The vehicle's power that will unlock it, if that is what it waits for.</summary>
    public ObservableVariable<int> CombatPowerUnlockRestriction { get; } = new();

    /// <summary>The first level that can be ridden in it, if it waits for levels.</summary>
    public ObservableVariable<int> LevelUnlockRestriction { get; } = new();

    protected override void OnEnable()
    {
        base.OnEnable();
        // Shows the current state; the event below brings only later changes.
        ShowLock(IsOwned.Value);
        IsOwned.Changed += ShowLock;
    }

    /// <summary>
    /// The event belongs to the skin data, so a handler left behind would still run for a disabled
    /// button.
    /// </summary>
    protected override void OnDisable()
    {
        base.OnDisable();
        IsOwned.Changed -= ShowLock;
    }

    /// <summary>
    /// Owning the skin clears both numbers. Otherwise the kind of restriction decides which is set:
    /// passing level 4 shows 5, and any other kind sets neither.
    /// </summary>
    void ShowLock(bool isOwned)
    {
        if (isOwned)
        {
            CombatPowerUnlockRestriction.Clear();
            LevelUnlockRestriction.Clear();
        }
        else if (skinData.Config.UnlockRestriction is VehicleCombatPowerRestriction power)
            CombatPowerUnlockRestriction.Value = power.CombatPower;
        else if (skinData.Config.UnlockRestriction is LevelPassedRestriction levels)
            LevelUnlockRestriction.Value = levels.LevelNumber + 1;
    }
}
