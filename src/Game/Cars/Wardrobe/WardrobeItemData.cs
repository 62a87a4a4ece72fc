using Vell;

namespace Dova.Customization;

public sealed class WardrobeItemData(WardrobeItemConfig config) : CustomizationItemData<WardrobeItemConfig>(config)
{
    /// <summary>The store sells it, for any kind of price.</summary>
    public ObservableVariable<bool> IsBuyable { get; } = new(false);
}
