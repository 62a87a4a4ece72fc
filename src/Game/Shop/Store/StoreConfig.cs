using Dova.Engine;

namespace Dova.Store;

/// <summary>All that is sold anywhere in the game, in the order of the store.</summary>
public sealed class StoreConfig : Asset
{
    [Authored] List<StoreItemDefinition> storeItems = [];

    public float InitializationRetryDelay = 3;

    public IReadOnlyList<StoreItemDefinition> StoreItems => storeItems;
}
