using Dova.Engine;

namespace Dova.Publishing;

public sealed class ZalboAppConfig : Asset
{
    /// <summary>The key that the publisher has given to the game.</summary>
    public string AppKey = "";
}
