using Dova.Engine;

namespace Dova.Publishing;

public sealed class ZalboAppConfig : Asset
{
    /// <summary>The key that the publisher has given to the game.</summary>
    public string AppKey = "";

    /// <summary>Where the publisher lists its other games. Nothing is asked while it is empty.</summary>
    public string PromoHost = "";

    /// <summary>The address of a game's page in a store, up to the game's id.</summary>
    public string StorePage = "";
}
