using Dova.Engine;
using Newtonsoft.Json.Linq;

namespace Brimlo.Internal;

/// <summary>Takes every call to the native side over the bridge, on the main thread. A call that fails is reported and gives 0, false or null.</summary>
public static class ZBBridgeManager
{
    /// <summary>Every event of the game and of the SDK ends here.</summary>
    public static void TrackEvent(string name, long param1 = 0, long param2 = 0, long param3 = 0, long param4 = 0, string extra1 = "",
        string extra2 = "", string tag = "", string? context = null)
    {
        Offer(name, () => new()
        {
            ["param1"] = param1,
            ["param2"] = param2,
            ["param3"] = param3,
            ["param4"] = param4,
            ["extra1"] = extra1,
            ["extra2"] = extra2,
            ["tag"] = tag,
            ["context"] = context ?? "",
        });
        Call("trackEvent", name, param1, param2, param3, param4, extra1, extra2, tag, context);
    }

    /// <summary>Always false: no platform of ours tells.</summary>
    public static bool IsAppInstalled(string packageName) =>
        ZBThreadService.RunOnMainThreadWithResult(() => ZalboBridge.Instance.IsAppInstalled(packageName));

    /// <summary>Opens the publisher's list of its games; a desktop has none.</summary>
    public static void ShowZalCatalogue(string placement, string parameters) => Call("showZalCatalogue", placement, parameters);

    public static void TrackZalCatalogueOffer(string sourceType) => Call("trackZalCatalogueOffer", sourceType);

    internal static void SetCallback(ZalboBridgeCallbacks listener) =>
        ZBThreadService.RunOnMainThread(() => ZalboBridge.Instance.SetCallback(listener));

    internal static void Call(string method, params object?[] arguments) =>
        ZBThreadService.RunOnMainThread(() => ZalboBridge.Instance.Call(method, arguments));

    internal static T? Call<T>(string method, params object?[] arguments) =>
        ZBThreadService.RunOnMainThreadWithResult(() => (T?)ZalboBridge.Instance.Call(method, arguments));

    /// <summary>The values are only put together for somebody who listens.</summary>
    internal static void Offer(string name, Func<JObject> values)
    {
        try
        {
            ZBManager.Instance.Config.eventTracked?.Invoke(name, values());
        }
        catch (Exception e)
        {
            Log.Warning($"[ZBBridgeManager] EventTracked callback exception: {e}");
        }
    }
}
