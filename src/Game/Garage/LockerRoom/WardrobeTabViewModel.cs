/*
 * Fills the list of one slot when the tab is enabled and empties it when it is disabled. OnEnable
 * builds the buttons, counts them, follows the selection and chooses where to scroll, and only
 * then raises Enabled, so a listener finds the list complete and can mark what is worn through
 * SelectItemWithConfig. A selection runs Focus, which sets Focused.
 */
using Dova.Common;
using Dova.Customization;
using Vell;

namespace Dova.UI;

/// <summary>The list of one slot: what is owned, then what can be afforded, then the rest.</summary>
public sealed class WardrobeTabViewModel(WardrobeCustomizationDataManager wardrobe, WardrobeAffordableManager affordables,
    WardrobeItemType wardrobeItemType) : ViewModel
{
    readonly SelectableButtonsViewModelsGroup<WardrobeItemViewModel> buttonsGroup = new();
    readonly Subscriptions subscriptions = new();

    /// <summary>It has been opened, and its list is there.</summary>
    public event Action<WardrobeTabViewModel>? Enabled;

    public WardrobeItemType WardrobeItemType => wardrobeItemType;

    public ObservableCollection<WardrobeItemViewModel> Items { get; } = [];
    public IReadOnlyObservableVariable<WardrobeItemViewModel> Selected => buttonsGroup.Selected;
    public ObservableVariable<WardrobeItemViewModel?> Focused { get; } = new();
    public ObservableVariable<object?> ScrollTarget { get; } = new();
    public ObservableCommand CloseCommand { get; } = new();

    /// <summary>Neither counts the empty piece.</summary>
    public ObservableVariable<int> OwnedCount { get; } = new();

    public ObservableVariable<int> ItemsCount { get; } = new();

    /// <summary>It opens on the first item that the player can afford.</summary>
    public ObservableVariable<bool> AutoSelectFirstAffordableItem { get; } = new(false);

    /// <summary>Marks the item as the one that is worn, and selects it if it is listed.</summary>
    public void SelectItemWithConfig(WardrobeItemConfig? itemConfig)
    {
        // For null or an item that isn't listed this is null: no button is marked as used, and the
        // group and Focused are given null too.
        var found = Items.FirstOrDefault(button => button.ItemData.Config == itemConfig);
        foreach (var button in Items)
            button.IsUsed.Value = button == found;
        buttonsGroup.Select(found);
        Focused.Value = found;
    }

    protected override void OnEnable()
    {
        Fill();
        // One is taken off for the empty piece, and Max keeps a list without buttons at 0 instead
        // of -1.
        ItemsCount.Value = Math.Max(0, Items.Count - 1);
        CountOwned();
        foreach (var button in Items)
            subscriptions.On(button.IsOwned, CountOwned);
        subscriptions.On(buttonsGroup.Selected, Focus);

        // An affordable item settles the scroll target, and later focus changes leave it alone.
        // Only without one does the list follow the focus.
        if (Items.FirstOrDefault(button => button.IsAffordable.Value) is { } affordable)
        {
            ScrollTarget.Value = affordable;
            if (AutoSelectFirstAffordableItem.Value)
                buttonsGroup.Select(affordable);
        }
        else
            subscriptions.On(Focused, focused => ScrollTarget.Value = focused);
        Enabled?.Invoke(this);
    }

    protected override void OnDisable()
    {
        // Must come before the selection is cleared, because Focus reads its argument and couldn't
        // take the null.
        subscriptions.Release();
        SelectItemWithConfig(null);
        foreach (var button in Items)
            buttonsGroup.Remove(button);
        Items.Clear();
        foreach (var item in wardrobe.OwnedItemsOrder.Values)
            item.IsNew.Value = false;
    }

    /// <summary>
    /// False sorts before true, so the negated flag puts affordable pieces ahead of the rest.
    /// OrderBy is stable, which keeps the wardrobe's order within both groups.
    /// </summary>
    void Fill() => Items.Set(wardrobe.OwnedItemsOrder.Values
        .Concat(wardrobe.Items.Values.Where(item => !item.IsOwned.Value).OrderBy(item => !item.IsAffordable.Value))
        .Where(item => item.Config.Type == wardrobeItemType && item.Config is not WardrobeSingleItemConfig { HideIfSuiteItem: true })
        .Select(CreateButton)
        .ToArray());

    WardrobeItemViewModel CreateButton(WardrobeItemData item)
    {
        var button = new WardrobeItemViewModel(item, buttonsGroup);
        // A piece that isn't on sale, or has no price in stars or gems, keeps the default price.
        if (affordables.FindOnSale(item) is { } sold && WardrobeAffordableManager.PriceOf(sold) is { } price)
            button.Price.Value = price;
        return button;
    }

    void CountOwned() => OwnedCount.Value = Math.Max(0, Items.Count(button => button.IsOwned.Value) - 1);

    void Focus(WardrobeItemViewModel selected)
    {
        // Selecting an owned piece counts as having seen it; one that is only tried on keeps its
        // flag.
        if (selected.IsOwned.Value)
            selected.IsNew.Value = false;
        Focused.Value = selected;
    }
}
