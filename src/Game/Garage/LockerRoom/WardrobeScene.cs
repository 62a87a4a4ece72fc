/*
 * Links the turntable and its cameras with the view models of the screen. Initialize hands them
 * this scene and the table and starts to listen for purchases; each purchase is then passed on to
 * the event of its slot, where the scene's builder has attached the effects. Dispose ends the
 * listening.
 */
using Dova.Customization;
using Dova.Engine;
using Dova.Engine.Injection;
using Dova.Subscenes;

namespace Dova.UI;

/// <summary>The turntable and its cameras, and what happens there when a piece is bought.</summary>
public sealed class WardrobeScene : BaseSubscene, IInitializable, IDisposable
{
    public LockerRoomCameraRig lockerRoomCameraRig = null!;
    /// <summary>
    /// Must be set before Initialize, which passes it on once.
    /// </summary>
    public Transform characterRotatorTable = null!;
    public SceneEvent shoesPurchased = new(), bottomPurchased = new(), topPurchased = new();
    public SceneEvent headPurchased = new(), faceMaskPurchased = new(), faceDetailPurchased = new();

    [Inject] readonly LockerRoomViewModel lockerRoomViewModel = null!;
    [Inject] readonly LockerRoomScreenViewModel screenViewModel = null!;

    public LockerRoomCameraRig LockerRoomCameraRig => lockerRoomCameraRig;

    public void Initialize()
    {
        lockerRoomViewModel.WardrobeScene = this;
        screenViewModel.CharacterRotatorTable.Value = characterRotatorTable;
        screenViewModel.SuccessfullyPurchased += OnPurchased;
    }

    public void Dispose() => screenViewModel.SuccessfullyPurchased -= OnPurchased;

    /// <summary>Suites and bodies have none.</summary>
    public SceneEvent? PurchasedEventOf(WardrobeItemType type) => type switch
    {
        WardrobeItemType.Shoes => shoesPurchased,
        WardrobeItemType.Bottom => bottomPurchased,
        WardrobeItemType.Top => topPurchased,
        WardrobeItemType.Head => headPurchased,
        WardrobeItemType.FaceMask => faceMaskPurchased,
        WardrobeItemType.FaceDetail => faceDetailPurchased,
        _ => null,
    };

    /// <summary>
    /// A bought suite or body ends here without effect, since there is no event for its type.
    /// </summary>
    void OnPurchased(WardrobeItemType type) => PurchasedEventOf(type)?.Invoke();
}
