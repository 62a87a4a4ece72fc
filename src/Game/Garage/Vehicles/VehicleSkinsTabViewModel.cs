/*
 * Lists a vehicle's skins, puts the selected one on the turntable and equips it if it is owned.
 * Each selection, whether from a button, from Step or from SelectCurrentSkin, ends in Choose,
 * which writes to the garage screen and to vehicleData.Skin. That variable is also listened to, so
 * a skin set elsewhere moves the selection here. The buttons live as long as the tab, while the
 * visible list and the subscriptions last only while it is enabled.
 */
using Dova.Common;
using Dova.Restrictions;
using Dova.UI;
using Dova.Vehicles;
using Vell;

namespace Dova.Garage;

/// <summary>The skins of a vehicle. The chosen one goes on the turntable, and is ridden if it is owned.</summary>
public sealed class VehicleSkinsTabViewModel : VehicleTabViewModel
{
    readonly VehicleData vehicleData;
    readonly RestrictionsProcessor restrictions;
    readonly GarageScreenViewModel garageScreen;
    readonly SelectableButtonsViewModelsGroup<SelectableVehicleSkinViewModel> buttons = new();
    readonly ObservableVariable<bool> showAlert = new(false);
    readonly Subscriptions subscriptions = new();

    public VehicleSkinsTabViewModel(VehicleData vehicleData, VehiclesSkinsDataManager vehiclesSkins, RestrictionsProcessor restrictions,
        GarageScreenViewModel garageScreen, SelectableButtonsViewModelsGroup<VehicleTabViewModel> group) : base(group)
    {
        (this.vehicleData, this.restrictions, this.garageScreen) = (vehicleData, restrictions, garageScreen);
        // The new button isn't kept here: it is handed the group, and the other methods find it
        // through buttons.Group.
        foreach (var skin in vehiclesSkins.SkinsOf(vehicleData.Config))
            _ = new SelectableVehicleSkinViewModel(skin, buttons);
    }

    /// <summary>Those that may be seen, the owned ones first.</summary>
    public ObservableCollection<SelectableVehicleSkinViewModel> Skins { get; } = [];

    public ObservableVariable<int> SkinsCount { get; } = new();
    public ObservableVariable<int> OwnedSkinsCount { get; } = new();

    /// <summary>What the list scrolls to.</summary>
    public ObservableVariable<object> FocusItem { get; } = new();

    /// <summary>The button of the skin on the turntable.</summary>
    public IReadOnlyObservableVariable<SelectableVehicleSkinViewModel> Selected => buttons.Selected;

    public ObservableCommand SelectNextVehicle { get; } = new();
    public ObservableCommand SelectPrevVehicle { get; } = new();
    public ObservableVariable<bool> HasNextVehicle { get; } = new(false);
    public ObservableVariable<bool> HasPrevVehicle { get; } = new(false);

    public override IReadOnlyObservableVariable<bool> ShowAlert => showAlert;

    /// <summary>
    /// Evaluated anew at each use, so a restriction that has been passed meanwhile counts at the
    /// next look.
    /// </summary>
    IEnumerable<SelectableVehicleSkinViewModel> Visible =>
        buttons.Group.Where(button => restrictions.IsPassed(button.SkinData.Config.VisibilityRestriction));

    public override void UpdateAlertState() => showAlert.Value = Visible.Any(button => button.SkinData.ShowAlert.Value);

    protected override void OnEnable()
    {
        base.OnEnable();
        subscriptions.On(IsSelected, SelectCurrentSkin);
        subscriptions.On(buttons.Selected, Choose);
        subscriptions.On(SelectNextVehicle, () => Step(1, VehiclePreviewer.TweenType.ToLeft));
        subscriptions.On(SelectPrevVehicle, () => Step(-1, VehiclePreviewer.TweenType.ToRight));
        subscriptions.On(vehicleData.Skin, SelectCurrentSkin);
        foreach (var button in buttons.Group)
        {
            subscriptions.On(button.SkinData.ShowAlert, UpdateAlertState);
            subscriptions.On(button.IsOwned, CountOwned);
        }
        // False sorts before true, so owned skins lead, and within each half the group's order is
        // kept. A skin gained while the tab is open changes the owned count but not its place.
        Skins.Set(Visible.OrderBy(button => !button.IsOwned.Value));
        SkinsCount.Value = Skins.Count;
        SelectCurrentSkin();
        UpdateAlertState();
        // Counts within Skins, so the list has to be filled first.
        CountOwned();
        FocusItem.Value = buttons.Selected.Value;
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        Skins.Clear();
        subscriptions.Release();
    }

    void CountOwned() => OwnedSkinsCount.Value = Skins.Count(button => button.IsOwned.Value);

    void Step(int by, VehiclePreviewer.TweenType tween)
    {
        // Set before the selection, because selecting changes the preview, which slides by the
        // direction named last.
        garageScreen.VehiclePreviewTween.Value = tween;
        buttons.Select(buttons.SelectedIndex.Value + by);
    }

    void SelectCurrentSkin()
    {
        // A skin that is restored, rather than stepped to, appears without a slide.
        garageScreen.VehiclePreviewTween.Value = VehiclePreviewer.TweenType.None;
        if (buttons.Group.FirstOrDefault(button => button.SkinData == vehicleData.Skin.Value) is not { } current)
        {
            buttons.Select(0);
            return;
        }
        buttons.Select(current);
        // Called outright, so that the turntable and the flags are brought up to date even if this
        // button was selected already.
        Choose(current);
    }

    void Choose(SelectableVehicleSkinViewModel chosen)
    {
        // Comes before vehicleData.Skin is written: that change leads back to SelectCurrentSkin,
        // which resets the slide to None.
        garageScreen.VehiclePreview.Value = chosen.SkinData;
        // With 3 buttons, index 0 has only a next one, index 1 has both and index 2 only a
        // previous one.
        HasNextVehicle.Value = buttons.SelectedIndex.Value < buttons.Group.Count - 1;
        HasPrevVehicle.Value = buttons.SelectedIndex.Value > 0;
        // A skin that isn't owned is only looked at: the vehicle keeps its skin, and the equipped
        // mark stays where it was.
        if (!chosen.IsOwned.Value)
            return;
        vehicleData.Skin.Value = chosen.SkinData;
        foreach (var button in buttons.Group)
            button.IsEquipped.Value = button == chosen;
        chosen.IsNew.Value = false;
    }
}
