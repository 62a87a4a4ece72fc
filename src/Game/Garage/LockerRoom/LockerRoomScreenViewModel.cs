using Dova.Analytics;
using Dova.CharacterMeta;
using Dova.Commands;
using Dova.Common;
using Dova.Customization;
using Dova.Engine;
using Dova.Engine.Injection;
using Dova.PlayerProfile;
using Dova.UI.Commands;
using Vell;

namespace Dova.UI;

/// <summary>The tabs of the locker room. What is owned is put on as soon as it is chosen; anything else is only tried on.</summary>
public sealed partial class LockerRoomScreenViewModel : ViewModel, IInitializable
{
    public const string Placement = "locker_room_screen";

    [Inject] readonly WardrobeCustomizationDataManager wardrobe = null!;
    [Inject] readonly WardrobeAffordableManager affordables = null!;
    [Inject] readonly WardrobeService wardrobeService = null!;
    [Inject] readonly CharacterDataManager characterDataManager = null!;
    [Inject] readonly LockerRoomViewModel lockerRoom = null!;
    [Inject] readonly LockerRoomScreenAlertsDispatcher alertsDispatcher = null!;
    [Inject] readonly PlayerProfilePanelController profilePanelController = null!;
    [Inject] readonly AnalyticsService analytics = null!;
    [Inject] readonly CommandsFactory commands = null!;

    readonly SelectableButtonsViewModelsGroup<LockerRoomTabButtonViewModel> tabsGroup = new();
    readonly Subscriptions subscriptions = new();

    /// <summary>A tab is being told what is worn, which is no choice of the player's.</summary>
    bool isMarkingWorn;

    WardrobeItemConfig? selectedWardrobeItem;

    public event Action<WardrobeItemType>? ItemEquipped;

    public ObservableVariable<LockerRoomTabButtonViewModel> ShoesTabButton { get; } = new();
    public ObservableVariable<LockerRoomTabButtonViewModel> BottomTabButton { get; } = new();
    public ObservableVariable<LockerRoomTabButtonViewModel> TopTabButton { get; } = new();
    public ObservableVariable<LockerRoomTabButtonViewModel> HeadTabButton { get; } = new();
    public ObservableVariable<LockerRoomTabButtonViewModel> FaceMaskTabButton { get; } = new();
    public ObservableVariable<LockerRoomTabButtonViewModel> FaceDetailTabButton { get; } = new();
    public ObservableVariable<LockerRoomTabButtonViewModel> CharacterTabButton { get; } = new();
    public ObservableVariable<LockerRoomTabButtonViewModel> SuitesTabButton { get; } = new();

    /// <summary>The list of the selected tab; null while none is.</summary>
    public ObservableVariable<WardrobeTabViewModel?> OpenTab { get; } = new((WardrobeTabViewModel?)null);

    public ObservableVariable<string> SelectedTabKey { get; } = new("");
    public ObservableVariable<bool> IsAnyTabOpen { get; } = new(false);

    /// <summary>For the tutorial: the tabs of single pieces open on the first one that can be afforded.</summary>
    public ObservableVariable<bool> AutoSelectFirstAffordableMode { get; } = new(false);

    public ObservableVariable<Transform> CharacterRotatorTable { get; } = new();

    /// <summary>The rider is seen from another camera, and should face it.</summary>
    public ObservableEvent CameraChanged { get; } = new();

    public ObservableEvent Enabled { get; } = new();

    /// <summary>Stays off: what is owned is put on without a button.</summary>
    public ObservableVariable<bool> IsEquipButtonVisible { get; } = new(false);

    public ObservableCommand EquipCommand { get; } = new();
    public ObservableCommand CloseTabCommand { get; } = new();
    public ObservableCommand Close { get; } = new();

    CharacterViewModel PreviewRider => lockerRoom.CurrentCharacter.Value;

    public void Initialize()
    {
        ShoesTabButton.Value = CreateTab(WardrobeItemType.Shoes, "LockerRoomShoes", LockerRoomCameraType.Low);
        BottomTabButton.Value = CreateTab(WardrobeItemType.Bottom, "LockerRoomBottom", LockerRoomCameraType.Mid);
        TopTabButton.Value = CreateTab(WardrobeItemType.Top, "LockerRoomTop", LockerRoomCameraType.Full);
        HeadTabButton.Value = CreateTab(WardrobeItemType.Head, "LockerRoomHead", LockerRoomCameraType.Crop);
        FaceMaskTabButton.Value = CreateTab(WardrobeItemType.FaceMask, "LockerRoomFaceMask", LockerRoomCameraType.Crop);
        FaceDetailTabButton.Value = CreateTab(WardrobeItemType.FaceDetail, "LockerRoomFaceDetail", LockerRoomCameraType.Crop);
        CharacterTabButton.Value = CreateTab(WardrobeItemType.Body, "LockerRoomCharacter", LockerRoomCameraType.Full);
        SuitesTabButton.Value = CreateTab(WardrobeItemType.Suite, "LockerRoomSuites", LockerRoomCameraType.Full);
        AutoSelectFirstAffordableMode.Changed += SetAutoSelection;
    }

    protected override void OnEnable()
    {
        ShowTab(null);
        subscriptions.On(tabsGroup.Selected, ShowTab);
        subscriptions.On(EquipCommand, EquipSelected);
        subscriptions.On(CloseTabCommand, CloseTab);
        subscriptions.On(Close, () => commands.Create<LeaveScreenCommand>().Execute());
        subscriptions.On(ShowBundleCommand, () => showBundleCommand?.Execute());
        foreach (var button in tabsGroup.Group)
        {
            subscriptions.On(button.Tab.Focused, Choose);
            subscriptions.On(button.Tab.CloseCommand, CloseTab);
        }
        storeManager.PurchaseFinished += OnPurchaseFinished;
        analytics.TrackScreen(Placement);
        Enabled.Raise();
    }

    /// <summary>The profile panel is left alone: by now it belongs to the next window.</summary>
    protected override void OnDisable()
    {
        subscriptions.Release();
        storeManager.PurchaseFinished -= OnPurchaseFinished;
        tabsGroup.Select(null);
        ShowTab(null);
    }

    LockerRoomTabButtonViewModel CreateTab(WardrobeItemType slot, string nameKey, LockerRoomCameraType camera)
    {
        var tab = new WardrobeTabViewModel(wardrobe, affordables, slot);
        tab.Enabled += OnTabEnabled;
        return new LockerRoomTabButtonViewModel(nameKey, tab, camera, alertsDispatcher.IsTabAlertActive(slot), tabsGroup);
    }

    void SetAutoSelection(bool isOn)
    {
        foreach (var button in tabsGroup.Group.Where(button => button.Tab.WardrobeItemType < WardrobeItemType.Suite))
            button.Tab.AutoSelectFirstAffordableItem.Value = isOn;
    }

    void ShowTab(LockerRoomTabButtonViewModel? button)
    {
        ShowWornOutfit();
        ShowOffer(null);
        SelectedTabKey.Value = button?.NameKey.Value ?? "";
        IsAnyTabOpen.Value = button != null;
        OpenTab.Value = button?.Tab;
        lockerRoom.WardrobeScene?.LockerRoomCameraRig.Activate(button?.CameraType ?? LockerRoomCameraType.Start);
        CameraChanged.Raise();
    }

    void OnTabEnabled(WardrobeTabViewModel tab)
    {
        if (tab.Focused.Value == null)
            MarkWorn(tab);
        profilePanelController.Hide();
    }

    void CloseTab()
    {
        tabsGroup.Select(null);
        ShowTab(null);
        profilePanelController.Show();
    }

    void MarkWorn(WardrobeTabViewModel tab)
    {
        isMarkingWorn = true;
        tab.SelectItemWithConfig(characterDataManager.EquippedItems[tab.WardrobeItemType].Value);
        isMarkingWorn = false;
    }

    void ShowWornOutfit() => wardrobeService.ResetWardrobePreviewToPreviousEquipped(PreviewRider);

    void Choose(WardrobeItemViewModel? button)
    {
        if (button == null || isMarkingWorn)
            return;
        var item = button.ItemData;
        if (item.IsOwned.Value)
        {
            selectedWardrobeItem = item.Config;
            EquipSelected();
            return;
        }
        ShowWornOutfit();
        wardrobeService.ApplyWardrobeItemToCharacter(PreviewRider, item.Config, isLocked: true);
        ShowOffer(item);
    }

    void EquipSelected()
    {
        if (selectedWardrobeItem != null)
            Equip(selectedWardrobeItem);
    }

    void Equip(WardrobeItemConfig item)
    {
        var isNews = item is SuiteItemConfig
            ? item != characterDataManager.Config.EmptySuite
            : item != characterDataManager.EquippedItems[item.Type].Value;
        wardrobeService.Equip(item);
        ShowEquipped();
        if (isNews)
            ItemEquipped?.Invoke(item.Type);
    }

    void ShowEquipped()
    {
        ShowWornOutfit();
        ShowOffer(null);
        if (OpenTab.Value is { } tab)
            MarkWorn(tab);
    }
}
