using Brimlo;
using Dova.Engine;

namespace Dova.Publishing;

/// <summary>The game's start of the publisher's SDK.</summary>
public static class ZalboApp
{
    public static void Init()
    {
        if (Zalbo.initializedProgress > 0) // it stays up when the game starts again
            return;
        var config = Assets.Require<ZalboAppConfig>("configs/services/ZalboAppConfig");
        Zalbo.init(new ZalboConfig { appKey = config.AppKey, promoHost = config.PromoHost, storePage = config.StorePage });
    }
}
