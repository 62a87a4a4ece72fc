using Dova.Engine;

namespace Brimlo.Internal;

/// <summary>Stands in for the SDK's own views: it takes the request for the debug menu, which has nothing to show yet.</summary>
public sealed class ZalboUI : Component
{
    static ZalboUI? instance;

    bool debugMenuShown;

    /// <summary>Made at the first call; it outlives all scenes.</summary>
    public static ZalboUI getInstance()
    {
        if (instance.IsAlive())
            return instance;
        instance = new SceneObject("[ZalboUI]").AddComponent<ZalboUI>();
        Scenes.Persist(instance.Owner);
        return instance;
    }

    /// <summary>Only the first call counts.</summary>
    public void ShowDebugMenu()
    {
        if (debugMenuShown)
            return;
        debugMenuShown = true;
        ZBBridgeManager.TrackEvent("show_debug_menu");
    }
}
