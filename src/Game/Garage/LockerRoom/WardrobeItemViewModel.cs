/*
 * Presents one WardrobeItemData as a selectable button. Id and name are taken over at construction
 * and the icon on each enabling, while Price stays at its default until the tab that creates the
 * button sets it.
 */
using Dova.Customization;
using Dova.Engine.Canvas2D;
using Dova.Inventory;
using Vell;
using Vell.Utils;

namespace Dova.UI;

/// <summary>The button of one piece, suite or body.</summary>
[Path("LockerRoomScreen")]
public sealed class WardrobeItemViewModel : CustomizationSelectableButtonViewModel<WardrobeItemViewModel>
{
    public WardrobeItemViewModel(WardrobeItemData itemData, SelectableButtonsViewModelsGroup<WardrobeItemViewModel> group) : base(group)
    {
        ItemData = itemData;
        (Id.Value, Name.Value) = (itemData.Config.Id, itemData.Config.Name);
    }

    public WardrobeItemData ItemData { get; }

    public ObservableVariable<string> Id { get; } = new();
    public ObservableVariable<Sprite> Icon { get; } = new();
    /// <summary>
    /// These four are the data's own variables, not copies: a change made elsewhere shows here, and
    /// clearing IsNew on the button clears it for the item itself.
    /// </summary>
    public IObservableVariable<bool> IsNew => ItemData.IsNew;
    public IObservableVariable<bool> IsAffordable => ItemData.IsAffordable;
    public IObservableVariable<bool> IsOwned => ItemData.IsOwned;
    public IObservableVariable<bool> IsBuyable => ItemData.IsBuyable;

    /// <summary>In stars or gems; nothing of either while it isn't sold for them.</summary>
    public ObservableVariable<ItemValue> Price { get; } = new(default(ItemValue));

    protected override void OnEnable()
    {
        base.OnEnable();
        Icon.Value = ItemData.Config.Icon;
        FollowOwnership(IsOwned);
    }
}
