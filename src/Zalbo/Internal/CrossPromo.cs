using Dova.Engine;

namespace Brimlo.Internal;

/// <summary>Stands in for the box that shows the publisher's other games.</summary>
sealed class CrossPromo : Component
{
    public static void Init() => CrossPromoService.Init();
}

/// <summary>Stands in for the service that fetches their films.</summary>
static class CrossPromoService
{
    public static void Init() => ZalboDebug.Log("[CrossPromoService] Init");
}
