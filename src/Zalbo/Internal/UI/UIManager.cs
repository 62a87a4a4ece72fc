using Dova.Engine;

namespace Brimlo.Internal;

/// <summary>The SDK's root object, which outlives all scenes and carries what the SDK does frame by frame.</summary>
sealed class UIManager : Component
{
    public static UIManager? Instance { get; private set; }

    public static void Init()
    {
        if (Instance.IsAlive())
            return;
        Instance = new SceneObject("[Zalbo]").AddComponent<UIManager>();
        Scenes.Persist(Instance.Owner);
        ZalboUI.getInstance();
        ZalboInterstitialCirclePopup.GetInstance();
    }
}
