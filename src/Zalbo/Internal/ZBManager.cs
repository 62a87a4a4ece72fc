using Dova.Engine;
using Newtonsoft.Json;
using Vell.Utils.Singleton;

namespace Brimlo.Internal;

/// <summary>The SDK's core: its start, its state and its configuration.</summary>
public sealed class ZBManager : Singleton<ZBManager>
{
    const int Version = 2026082500;

    /// <summary>Nothing about this platform needs telling.</summary>
    const string EnvironmentParameters = "";

    int initCount;

    /// <summary>What the game has started the SDK with.</summary>
    public ZalboConfig Config { get; private set; } = new();

    /// <summary>As the native side told it last, 0 to 1.</summary>
    public float InitializedProgress { get; private set; }

    public EInitState GetInitState { get; private set; }

    public override bool IsInitialized => GetInitState == EInitState.Done;

    public bool IsPremium => ZBBridgeManager.Call<bool>("isPremium");

    public bool IsZalAuthLoggedIn => ZBBridgeManager.Call<bool>("isUserLoggedIn");

    /// <summary>The version as the publisher knows it.</summary>
    public string? BuildVersion => ZBBridgeManager.Call<string>("getAppVersionFullName");

    public RemoteConfig RemoteConfig => RemoteConfigManager.Instance.Config;

    public ZalboGameConfig GameConfig => RemoteConfig.game_settings;

    /// <summary>Asked for anew at each reading; empty when the answer can't be read.</summary>
    public RuntimeInfo RuntimeInfo
    {
        get
        {
            try
            {
                return JsonConvert.DeserializeObject<RuntimeInfo>(ZBBridgeManager.Call<string>("getRuntimeInfo") ?? "") ?? new();
            }
            catch (JsonException e)
            {
                ZalboDebug.Log($"RuntimeInfo message: {e}");
                return new();
            }
        }
    }

    internal AdsManager Ads { get; } = new();

    public void ZalAuthLogin() => ZBBridgeManager.Call("zalLogin");

    public void ZalAuthProfile() => ZBBridgeManager.Call("openZalProfile");

    /// <summary>Starts the native side, which reports its steps later. A second call is an error.</summary>
    public void Initialize(ZalboConfig config)
    {
        if (initCount++ > 0)
        {
            ZBUtils.LogError("Zalbo Initialize method has already been called.");
            return;
        }
        Config = config;
        ZalboDebug.Log("[ZalboBridgeCallbacks] Initialize");
        ZBBridgeManager.Call("setCallback", new ZalboBridgeCallbacks());
        ZBBridgeManager.Call("initIfNeeded", JsonConvert.SerializeObject(new ZalboConfigDTO(config)), EnvironmentParameters);
    }

    /// <summary>A step of the native side's start, 1 to 7.</summary>
    internal void UpdateInitState(int number, float progress)
    {
        const int GdprStep = 6, LastStep = 7;

        InitializedProgress = progress;
        if (number is < 1 or > LastStep)
            return;
        if (number == GdprStep)
        {
            ZBBridgeManager.TrackEvent("vantor_engine", extra1: App.Version);
            ZBBridgeManager.TrackEvent("zb_version_vantor", Version);
        }
        else if (number == LastStep && initCount > 1)
            ZBBridgeManager.TrackEvent(ZBUtils.ExceptionEvent, extra1: $"Zalbo.init() method was called {initCount} times.");
        GetInitState = (EInitState)(number - 1);
    }
}
