/*
 * Holds one observable variable for each wardrobe slot of a rider. Whoever holds the same variable
 * sees the same item, so two models stay in step as long as they refer to the same ones. Share
 * hands on the variables themselves, not their values; putting another variable in a slot of the
 * copy then parts only that slot, and only for that copy.
 */
using Dova.Customization;
using Vell;

namespace Dova.CharacterMeta;

/// <summary>What one rider wears. A slot may be replaced by one that is shared with others.</summary>
public sealed class CharacterViewModel : ViewModel
{
    public ObservableVariable<WardrobeItemConfig?> Body { get; set; } = new();
    public ObservableVariable<WardrobeItemConfig?> Shoes { get; set; } = new();
    public ObservableVariable<WardrobeItemConfig?> Bottom { get; set; } = new();
    public ObservableVariable<WardrobeItemConfig?> Top { get; set; } = new();
    public ObservableVariable<WardrobeItemConfig?> Head { get; set; } = new();
    public ObservableVariable<WardrobeItemConfig?> FaceMask { get; set; } = new();
    public ObservableVariable<WardrobeItemConfig?> FaceDetail { get; set; } = new();
    public ObservableVariable<WardrobeItemConfig?> Suite { get; set; } = new();

    /// <summary>For another vehicle of his, which may replace a slot.</summary>
    public CharacterViewModel Share() => new()
    {
        Body = Body,
        Shoes = Shoes,
        Bottom = Bottom,
        Top = Top,
        Head = Head,
        FaceMask = FaceMask,
        FaceDetail = FaceDetail,
        Suite = Suite,
    };

    /// <summary>
    /// Gives the variable that is in the slot at the time of the call. One fetched earlier doesn't
    /// follow when the property is replaced, so fetch it after the slots are set up.
    /// </summary>
    public ObservableVariable<WardrobeItemConfig?> GetItemVariable(WardrobeItemType type) => type switch
    {
        WardrobeItemType.Shoes => Shoes,
        WardrobeItemType.Bottom => Bottom,
        WardrobeItemType.Top => Top,
        WardrobeItemType.Head => Head,
        WardrobeItemType.FaceMask => FaceMask,
        WardrobeItemType.FaceDetail => FaceDetail,
        WardrobeItemType.Suite => Suite,
        WardrobeItemType.Body => Body,
        _ => throw new ArgumentOutOfRangeException(nameof(type)),
    };
}
