using Dova.Engine;
using Dova.Engine.Canvas2D;

namespace Dova.Customization;

/// <summary>Anything that goes into a slot of a rider's outfit. Each has a file, named like its id, that begins with its kind.</summary>
[NamedInJson, NeedsItsFile]
public abstract class WardrobeItemConfig(WardrobeItemType type) : CustomizationItemConfig
{
    public WardrobeItemType Type => type;

    /// <summary>A picture of the very thing.</summary>
    public Sprite Icon => field ??= WardrobeBook.IconOf(this).ToSprite();
}
