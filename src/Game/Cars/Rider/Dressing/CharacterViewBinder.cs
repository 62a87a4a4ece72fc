/*
 * Turns changes in a rider's outfit into calls on his sockets. Follow ties the bindings to a view
 * model, and OnCreate registers what runs when their values change. An item in a slot goes through
 * AssignItem, an empty slot through ClearSlot, and a suite hands its parts to AssignItem too. The
 * current body and suite are kept because dressing a later piece depends on both.
 */
using Dova.Customization;
using Dova.Engine;
using Vell;

namespace Dova.CharacterMeta;

/// <summary>Dresses a rider as his <see cref="CharacterViewModel"/> says.</summary>
public sealed class CharacterViewBinder : ComponentBinder
{
    public WardrobeSocket[] wardrobeSockets = [];
    public HairSocket hairSocket = null!;
    public BindingInfo shoes = Slot(), bottom = Slot(), top = Slot(), head = Slot(), faceMask = Slot(), faceDetail = Slot();
    public BindingInfo suite = Slot(), body = Slot();

    /// <summary>
    /// Holds a piece only once Wear has allowed it. UpdateBody goes through these pairs to dress
    /// them for another body.
    /// </summary>
    readonly Dictionary<WardrobeSocket, WardrobeSingleItemConfig> assignedItemConfigs = [];
    Dictionary<WardrobeItemType, WardrobeSocket> wardrobeSocketsCache = [];
    CharacterBodyItemConfig? currentBodyItemConfig;
    SuiteItemConfig? currentSuite;

    /// <summary>Points every slot at that of the same name.</summary>
    public void Follow(ViewModelComponent outfit)
    {
        shoes.To(outfit, nameof(CharacterViewModel.Shoes));
        bottom.To(outfit, nameof(CharacterViewModel.Bottom));
        top.To(outfit, nameof(CharacterViewModel.Top));
        head.To(outfit, nameof(CharacterViewModel.Head));
        faceMask.To(outfit, nameof(CharacterViewModel.FaceMask));
        faceDetail.To(outfit, nameof(CharacterViewModel.FaceDetail));
        suite.To(outfit, nameof(CharacterViewModel.Suite));
        body.To(outfit, nameof(CharacterViewModel.Body));
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        // The callbacks find sockets only through this lookup. Two sockets of one type would make
        // ToDictionary throw.
        wardrobeSocketsCache = wardrobeSockets.ToDictionary(socket => socket.Type);
        RegisterVariable<WardrobeItemConfig?>(body).OnChanged(UpdateBody);
        RegisterSlot(shoes, WardrobeItemType.Shoes);
        RegisterSlot(bottom, WardrobeItemType.Bottom);
        RegisterSlot(top, WardrobeItemType.Top);
        RegisterSlot(head, WardrobeItemType.Head);
        RegisterVariable<WardrobeItemConfig?>(suite).OnChanged(UpdateSuite);
        RegisterSlot(faceMask, WardrobeItemType.FaceMask);
        RegisterSlot(faceDetail, WardrobeItemType.FaceDetail);
    }

    static BindingInfo Slot() => BindingInfo.Variable<WardrobeItemConfig>();

    void RegisterSlot(BindingInfo binding, WardrobeItemType type) => RegisterVariable<WardrobeItemConfig?>(binding).OnChanged(item =>
    {
        if (item == null)
            ClearSlot(type);
        else
            AssignItem(item);
    });

    void ClearSlot(WardrobeItemType type)
    {
        // A rider may lack a socket for this type; the change is then ignored.
        if (!wardrobeSocketsCache.TryGetValue(type, out var socket))
            return;
        socket.Wear(null, cover: false, WardrobeItemFit.Default);
        assignedItemConfigs.Remove(socket);
    }

    void AssignItem(WardrobeItemConfig item)
    {
        // The socket follows from the item's own type, not from the binding it came through, so
        // parts of a suite can take the same path. Anything but a single piece is skipped.
        if (item is not WardrobeSingleItemConfig piece || !wardrobeSocketsCache.TryGetValue(item.Type, out var socket))
            return;
        // A resource made for the current body goes first; without one, forThisBody is null and
        // the piece's own resource is loaded.
        piece.TryGetBodySpecificResourceOverride(currentBodyItemConfig, out var forThisBody);
        if (Wear(socket, piece, forThisBody?.resourceReference.Load() ?? piece.resourceReference.Load()))
            assignedItemConfigs[socket] = piece;
        if (piece.HairType != null)
            hairSocket.UpdateHair(piece.HairType);
    }

    /// <summary>False when the suite keeps the socket empty.</summary>
    bool Wear(WardrobeSocket socket, WardrobeSingleItemConfig piece, SceneObject? template)
    {
        // A forbidden piece still reaches the socket, but with null as its template, and the
        // caller learns not to record it.
        var isAllowed = !SuiteEquipHelper.IsItemForbiddenPartOfSuite(currentSuite, piece);
        socket.Wear(isAllowed ? template : null, piece.HideSocketCoverParts, piece.Fit);
        return isAllowed;
    }

    void UpdateSuite(WardrobeItemConfig? item)
    {
        // Set before the loop, since Wear checks each part against it. Null, or an item that is no
        // suite, leaves no suite and nothing to go through.
        currentSuite = item as SuiteItemConfig;
        // What is optional stands in its own slot, where the player may have replaced it.
        foreach (var entry in currentSuite?.Items ?? [])
            if (entry.EquipType != SuiteItemEquipType.Optional)
                AssignItem(entry.ItemConfig);
    }

    void UpdateBody(WardrobeItemConfig? item)
    {
        // Kept for AssignItem as well, which picks the resource of pieces put on later by it.
        currentBodyItemConfig = item as CharacterBodyItemConfig;
        hairSocket.UpdateBodyHairConfig(currentBodyItemConfig?.BodyHairConfig);
        foreach (var (socket, piece) in assignedItemConfigs)
            if (piece.TryGetBodySpecificResourceOverride(currentBodyItemConfig, out var forThisBody))
                Wear(socket, piece, forThisBody.resourceReference.Load());
    }
}
