/*
 * Keeps an outfit for each body and shows that of the current one through observable slots.
 * Writing a slot of EquippedItems changes only what is on show; it reaches the stored outfit in
 * ApplyCurrentEquippedItems, which runs before a change of body and before saving. Writing the
 * Body slot runs HandleBodyChanged, which stores the old outfit and puts the new body's on show.
 * Load fills the stored outfits from the save and then shows the current one.
 */
using Dova.Customization;
using Dova.Engine;
using Dova.Engine.Injection;
using Dova.Persistence;
using Dova.ResourcesManagement;
using Vell;

namespace Dova.CharacterMeta;

/// <summary>The player's rider: one body at a time, and for each body the outfit that it last wore.</summary>
public sealed class CharacterDataManager : ISavable
{
    /// <summary>The body comes last, so whoever hears of a new one finds its outfit complete.</summary>
    static readonly WardrobeItemType[] Slots = Enum.GetValues<WardrobeItemType>();

    [Inject] readonly WardrobeCustomizationDataManager wardrobeCustomizationDataManager = null!;

    /// <summary>
    /// The stored outfits. The one for the current body may lag behind EquippedItems until
    /// ApplyCurrentEquippedItems copies the slots over.
    /// </summary>
    readonly Dictionary<CharacterBodyItemConfig, Dictionary<WardrobeItemType, WardrobeItemConfig?>> equippedItems = [];
    readonly Dictionary<CharacterBodyItemConfig, WardrobePack> defaultItems;
    CharacterBodyItemConfig currentBodyConfig;

    /// <summary>
    /// Config and defaultItems have to be set before the loop at the end, as GetDefaultItemForBody
    /// reads both. Each body in AllBodies needs exactly one default pack: a missing pack or a
    /// second one for the same body throws here. DefaultBody has to be among AllBodies too, or its
    /// outfit can't be looked up later.
    /// </summary>
    public CharacterDataManager(CharacterConfig config)
    {
        Config = config;
        currentBodyConfig = config.DefaultBody;
        EmptyItems = new Dictionary<WardrobeItemType, WardrobeItemConfig>
        {
            [WardrobeItemType.Shoes] = config.EmptyShoes,
            [WardrobeItemType.Bottom] = config.EmptyBottom,
            [WardrobeItemType.Top] = config.EmptyTop,
            [WardrobeItemType.Head] = config.EmptyHead,
            [WardrobeItemType.FaceMask] = config.EmptyFaceMask,
            [WardrobeItemType.FaceDetail] = config.EmptyFaceDetail,
            [WardrobeItemType.Suite] = config.EmptySuite,
            [WardrobeItemType.Body] = config.DefaultBody,
        };
        EquippedItems = Slots.ToDictionary(slot => slot, _ => new ObservableVariable<WardrobeItemConfig?>());
        EquippedItems[WardrobeItemType.Body].Changed += HandleBodyChanged;
        Body = new(config.DefaultBody.resourceReference);
        defaultItems = config.DefaultPacks.ToDictionary(pack => pack.TargetBody);
        foreach (var body in config.AllBodies.OfType<CharacterBodyItemConfig>())
            equippedItems.Add(body,
                Slots.ToDictionary(slot => slot, slot => slot == WardrobeItemType.Body ? body : GetDefaultItemForBody(body, slot)));
    }

    public CharacterConfig Config { get; set; }

    /// <summary>The outfit on show. Setting a slot equips; another body brings its own outfit.</summary>
    public IReadOnlyDictionary<WardrobeItemType, ObservableVariable<WardrobeItemConfig?>> EquippedItems { get; }

    public IReadOnlyDictionary<WardrobeItemType, WardrobeItemConfig> EmptyItems { get; }

    /// <summary>The template of the current body.</summary>
    public ObservableVariable<ResourceReference<SceneObject>?> Body { get; }

    /// <summary>A rider who shows at once whatever the player puts on.</summary>
    public CharacterViewModel CreateViewModel() => new()
    {
        Body = EquippedItems[WardrobeItemType.Body],
        Shoes = EquippedItems[WardrobeItemType.Shoes],
        Bottom = EquippedItems[WardrobeItemType.Bottom],
        Top = EquippedItems[WardrobeItemType.Top],
        Head = EquippedItems[WardrobeItemType.Head],
        FaceMask = EquippedItems[WardrobeItemType.FaceMask],
        FaceDetail = EquippedItems[WardrobeItemType.FaceDetail],
        Suite = EquippedItems[WardrobeItemType.Suite],
    };

    /// <summary>
    /// No body wears a suite by default. Asking for the default Body throws, which is why the
    /// constructor fills that slot with the body itself.
    /// </summary>
    public WardrobeItemConfig? GetDefaultItemForBody(CharacterBodyItemConfig? bodyConfig, WardrobeItemType itemType) =>
        bodyConfig == null ? null : itemType switch
        {
            WardrobeItemType.Suite => Config.EmptySuite,
            WardrobeItemType.Body => throw new ArgumentOutOfRangeException(nameof(itemType)),
            _ => defaultItems[bodyConfig][itemType],
        };

    public void Load(SaveData saveData)
    {
        var saved = saveData.Character;
        // An id that matches no body keeps the current one. This comes before the slots are shown,
        // so that HandleBodyChanged sees no change of body and doesn't store the old slots over
        // the loaded outfit.
        currentBodyConfig = equippedItems.Keys.FirstOrDefault(body => body.Id == saved.CurrentCharacterBodyId) ?? currentBodyConfig;
        foreach (var (body, outfit) in equippedItems)
            foreach (var (slot, id) in saved.CustomizationData.EquippedItems?.GetValueOrDefault(body.Id) ?? [])
                // A body that wore another body would switch to it without end.
                if (slot != WardrobeItemType.Body && wardrobeCustomizationDataManager.TryGetData(id, out var item)
                    && item.Config.Type == slot)
                    outfit[slot] = item.Config;
        SwitchToCurrentEquippedItems();
    }

    public void Save(ref SaveData saveData)
    {
        // What the player has put on since the last change of body is only in the slots until now.
        ApplyCurrentEquippedItems();
        saveData.Character.CurrentCharacterBodyId = currentBodyConfig.Id;
        // Empty slots are left out, so after loading they keep whatever the outfit held before.
        // The Body entry is written as well, but Load skips it.
        saveData.Character.CustomizationData.EquippedItems = equippedItems.ToDictionary(
            outfit => outfit.Key.Id,
            outfit => outfit.Value.Where(worn => worn.Value != null).ToDictionary(worn => worn.Key, worn => worn.Value!.Id));
    }

    void HandleBodyChanged(WardrobeItemConfig? item)
    {
        if (item is not CharacterBodyItemConfig body)
            return;
        if (body != currentBodyConfig)
        {
            // The slot already holds the new body. Putting the old one back quietly makes the
            // write in SwitchToCurrentEquippedItems a change again, after the rest of the outfit
            // is in place.
            EquippedItems[WardrobeItemType.Body].SetValueWithoutNotification(currentBodyConfig);
            ApplyCurrentEquippedItems();
            // It has to change between the two calls: the first stores into the old body's outfit,
            // the second reads the new one's. The second also writes the Body slot and so may
            // enter this handler again, where the bodies are now equal and no further switch
            // starts.
            currentBodyConfig = body;
            SwitchToCurrentEquippedItems();
        }
        Body.Value = body.resourceReference;
    }

    void SwitchToCurrentEquippedItems()
    {
        var outfit = equippedItems[currentBodyConfig];
        foreach (var slot in Slots)
            EquippedItems[slot].Value = outfit[slot];
    }

    void ApplyCurrentEquippedItems()
    {
        // A slot without a value leaves the stored item as it is.
        foreach (var slot in Slots)
            if (slot != WardrobeItemType.Body && EquippedItems[slot].HasValue)
                equippedItems[currentBodyConfig][slot] = EquippedItems[slot].Value;
    }
}
