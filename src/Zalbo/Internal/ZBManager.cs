using Dova.Engine;
using Newtonsoft.Json;
using Vell.Utils.Singleton;

namespace Brimlo.Internal;

/// <summary>The SDK's core: its start, its state and its configuration.</summary>
public sealed class ZBManager : Singleton<ZBManager>
{
    internal const int Version = 2026082500;
    const string EnvironmentParameters = "Zalbo/zalbo_platform_defines";

    static ZBManager() => Assets.AddLoader(".txt", File.ReadAllText);

    /// <summary>How often the game has asked for the start; more than once is its fault.</summary>
    public int InitCount { get; private set; }

    /// <summary>What the game has started the SDK with.</summary>
    public ZalboConfig Config { get; private set; } = new();

    /// <summary>As the native side told it last, 0 to 1.</summary>
    public float InitializedProgress { get; private set; }

    /// <summary>Follows the last report, also backwards.</summary>
    public EInitState GetInitState { get; private set; }

    public override bool IsInitialized => GetInitState == EInitState.Done;

    public bool IsPremium => ZBBridgeManager.Call<bool>("isPremium");

    /// <summary>Whether the player is logged in to the publisher's account.</summary>
    public bool IsZalAuthLoggedIn => ZBBridgeManager.Call<bool>("isUserLoggedIn");

    /// <summary>The version as the publisher knows it.</summary>
    public string? BuildVersion => ZBBridgeManager.Call<string>("getAppVersionFullName");

    /// <summary>Empty until the first one has come; a later one is another object.</summary>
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
    internal GameMessages Messages { get; } = new();
    internal OfferwallRewardService Offerwall { get; } = new();

    /// <summary>Null unless the remote configuration asks for it.</summary>
    internal PerformanceSampling? Sampling { get; private set; }

    /// <summary>The outcome comes through <see cref="ZalboConfig.onLogInStateChanged"/>.</summary>
    public void ZalAuthLogin() => ZBBridgeManager.Call("zalLogin");

    public void ZalAuthProfile() => ZBBridgeManager.Call("openZalProfile");

    /// <summary>Starts the native side, which reports its steps later. A second call is an error.</summary>
    public void Initialize(ZalboConfig config)
    {
        if (InitCount++ > 0)
        {
            ZalboDebug.LogError("Zalbo Initialize method has already been called.");
            return;
        }
        DebugService.StartTime = DateTimeOffset.UtcNow.ToUnixTimeSeconds();
        Config = config;
        UIManager.Init();
        Messages.LoadLocal();
        ZalboDebug.Log("[ZalboBridgeCallbacks] Initialize");
        ZBBridgeManager.SetCallback(new ZalboBridgeCallbacks());
        ZBBridgeManager.Call("initIfNeeded", JsonConvert.SerializeObject(new ZalboConfigDTO(config)),
            Assets.Load<string>(EnvironmentParameters) ?? "");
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
        else if (number == LastStep)
            OnZalboInitialized();
        GetInitState = (EInitState)(number - 1);
        if (number == LastStep)
            CrossPromo.Init();
    }

    void OnZalboInitialized()
    {
        var root = UIManager.Instance!.Owner;
        if (root.GetComponent<FrameRateReport>() == null)
            root.AddComponent<FrameRateReport>();
        if (RemoteConfig.runtime is { fps_tag_enabled: 1 } runtime)
        {
            Sampling ??= root.AddComponent<PerformanceSampling>();
            Sampling.MinRate = runtime.fps_tag_min_rate;
            Sampling.MinSpikes = runtime.fps_tag_min_spikes;
        }
        // It calls the game, whose fault must not keep the SDK from being done.
        ZBThreadService.RunOnMainThread(Offerwall.Initialize);
        if (InitCount > 1)
            ZBBridgeManager.TrackEvent(ZBUtils.ExceptionEvent, extra1: $"Zalbo.init() method was called {InitCount} times.");
    }
}
