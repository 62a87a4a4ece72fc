/*
 * Names one piece per slot for a given body and lets callers pick it by type.
 */
using Dova.Engine;

namespace Dova.Customization;

/// <summary>A complete outfit for one body.</summary>
[NeedsItsFile]
public sealed class WardrobePack : Asset
{
    public CharacterBodyItemConfig TargetBody { get; init; } = null!;
    public ShoesItemConfig Shoes { get; init; } = null!;
    public BottomItemConfig Bottom { get; init; } = null!;
    public TopItemConfig Top { get; init; } = null!;
    public HeadItemConfig Head { get; init; } = null!;
    public FaceMaskItemConfig FaceMask { get; init; } = null!;
    public FaceDetailItemConfig FaceDetail { get; init; } = null!;

    /// <summary>
    /// Suite has no arm and throws, so a new slot needs a property and an arm. A property that was
    /// never filled comes back as null, despite the type.
    /// </summary>
    public WardrobeSingleItemConfig this[WardrobeItemType itemType] => itemType switch
    {
        WardrobeItemType.Shoes => Shoes,
        WardrobeItemType.Bottom => Bottom,
        WardrobeItemType.Top => Top,
        WardrobeItemType.Head => Head,
        WardrobeItemType.FaceMask => FaceMask,
        WardrobeItemType.FaceDetail => FaceDetail,
        WardrobeItemType.Body => TargetBody,
        _ => throw new ArgumentOutOfRangeException(nameof(itemType)),
    };
}
