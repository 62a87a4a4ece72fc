using System.Globalization;
using Brimlo.Internal;
using Dova.Engine;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Brimlo.Native;

/// <summary>
/// The publisher's side of the bridge on a desktop, where no publisher is: it starts, hands out the configuration from the content
/// folder, runs adverts and keeps a log of what it is told. Its methods are called by name; it answers on a thread of its own,
/// never inside a call.
/// </summary>
public sealed class ZalboNative : IDisposable
{
    const int LastStep = 7;
    const int ConfigurationStep = 3;
    const double SecondsBetweenSteps = 0.02;
    const string DataFolder = "zalbo";
    const string RatingKey = "ZalboRateAppShown";

    /// <summary>Of the screen's height.</summary>
    const float BannerShare = 0.07f;

    static readonly string[] Level = ["level", "score", "number", "extra1", "extra2", "tag", "context"];
    static readonly string[] Money = ["amount", "total", "place", "extra", "context"];
    static readonly Dictionary<string, string[]> Tracking = new()
    {
        ["trackLevelStarted"] = Level,
        ["trackLevelCompleted"] = Level,
        ["trackLevelFailed"] = Level,
        ["trackTutorialStep"] = ["tutorial", "step", "context"],
        ["trackTutorialCompleted"] = ["context"],
        ["trackSoftIncome"] = Money,
        ["trackSoftOutcome"] = Money,
        ["trackHardIncome"] = Money,
        ["trackHardOutcome"] = Money,
        ["trackEvent"] = ["name", "param1", "param2", "param3", "param4", "extra1", "extra2", "tag", "context"],
        ["trackScreen"] = ["screen", "param1", "context"],
        ["trackClick"] = ["screen", "element", "param1", "context"],
        ["trackApplicationLoaded"] = [],
        ["trackRewardedOffer"] = ["place", "extra", "limit"],
        ["trackZalCatalogueOffer"] = ["source"],
    };

    readonly Dictionary<string, (int Count, Func<object?[], object?> Run)> methods;
    readonly CallbackThread thread = new();
    readonly TrackingLog log = new(Path.Combine(App.PersistentDataPath, DataFolder, "events.log"));
    Advert? openAdvert;
    bool isStarted;
    volatile bool isReady;
    bool isPremium;
    bool isBannerShown;
    DateTime quietSince = Time.UtcNow;

    internal ZalboNative() => methods = new()
    {
        ["setCallback"] = (1, a => Receiver = (IZalboBridgeCallback)a[0]!),
        ["initIfNeeded"] = (2, _ => Start()),
        ["isPremium"] = (0, _ => isPremium),
        ["enablePremium"] = (0, _ => isPremium = true),
        ["disablePremium"] = (0, _ => isPremium = false),
        ["showBanner"] = (0, _ => SetBanner(!isPremium && Script.HasAdverts)),
        ["hideBanner"] = (0, _ => SetBanner(false)),
        ["getBackgroundBannerSize"] = (0, _ => isBannerShown ? (int)(Screen.Height * BannerShare) : 0),
        ["isInterstitialAvailable"] = (2, _ => IsInterstitialAvailable),
        ["isRewardedAvailable"] = (1, _ => IsAdvertAvailable),
        ["showInterstitial"] = (2, a => Show((string)a[0]!, isRewarded: false)),
        ["showRewarded"] = (1, a => Show((string)a[0]!, isRewarded: true)),
        ["showRateAppPopup"] = (0, _ => AskForRating()),
        ["getRateAppStatus"] = (0, _ => Preferences.HasKey(RatingKey)),
        ["revokeGdprConsent"] = (0, _ => null),
        ["isGdprApplicable"] = (0, _ => false),
        ["openSupportPage"] = (1, _ => ""),
        ["getPrivacyPolicyLink"] = (0, _ => ""),
        ["getAppVersionFullName"] = (0, _ => App.Version),
        ["getRuntimeInfo"] = (0, _ => DescribeDevice()),
        ["isUserLoggedIn"] = (0, _ => false),
        ["zalLogin"] = (0, _ => null),
        ["openZalProfile"] = (0, _ => null),
        ["showZalCatalogue"] = (2, _ => null),
        ["showInPlay"] = (3, _ => null),
        ["hideInPlay"] = (0, _ => null),
    };

    static ZalboNative() => App.Resetting += () =>
    {
        Script = new();
        Overlay = null;
        Banner = null;
        RateDialog = null;
    };

    /// <summary>How this side behaves; set before the SDK starts.</summary>
    public static ZalboScript Script { get; set; } = new();

    /// <summary>Shows an advert on the screen and closes it when it has run. Without one adverts run unseen.</summary>
    public static Action<Advert>? Overlay { get; set; }

    /// <summary>Puts the banner on the screen, or takes it away.</summary>
    public static Action<bool>? Banner { get; set; }

    /// <summary>Asks the player for a rating. Without one the question passes unseen.</summary>
    public static Action? RateDialog { get; set; }

    /// <summary>What the game has told its publisher, the newest last.</summary>
    public static IReadOnlyList<JObject> Tracked => ZalboBridgeAndroid.Native.log.Entries;

    internal IZalboBridgeCallback? Receiver { get; private set; }

    bool IsAdvertAvailable => isReady && Script.HasAdverts && openAdvert == null;

    bool IsInterstitialAvailable => IsAdvertAvailable && !isPremium && Time.UtcNow - quietSince >= Script.InterstitialInterval;

    /// <summary>Waits for its thread to end; reports that aren't due yet are dropped, lines of the log are not.</summary>
    public void Dispose()
    {
        thread.Dispose();
        FlushInBackground();
    }

    internal object? Call(string method, object?[] arguments)
    {
        var names = Tracking.GetValueOrDefault(method);
        if (names == null && !methods.ContainsKey(method))
            throw new MissingMethodException(ZalboBridgeAndroid.ClassName, method);
        var count = names?.Length ?? methods[method].Count;
        if (arguments.Length != count)
            throw new ArgumentException($"'{method}' takes {count} arguments, not {arguments.Length}.");
        if (names == null)
            return methods[method].Run(arguments);
        log.Add(method, names, arguments);
        if (App.HasQuit)
            FlushInBackground();
        else
            thread.Run(0, log.Flush);
        return null;
    }

    /// <summary>At its end the program waits for what is written in this way, but not for ever.</summary>
    void FlushInBackground() => BackgroundWork.Disk.Add(log.Flush);

    object? Start()
    {
        if (isStarted || Script.NeverInitializes)
            return null;
        isStarted = true;
        App.Quitting += FlushInBackground;
        for (var step = 1; step <= LastStep; step++)
        {
            var reached = step;
            thread.Run(step * SecondsBetweenSteps, () =>
            {
                isReady = reached == LastStep;
                Receiver?.onInitStateChanged(reached, reached / (float)LastStep);
                if (reached == ConfigurationStep)
                    DeliverConfiguration();
            });
        }
        return null;
    }

    void DeliverConfiguration()
    {
        var path = Path.Combine(App.PersistentDataPath, DataFolder, "remote-config.json");
        SafeFile.Write(path, Script.Configuration ?? RemoteConfigFile.Pack());
        Receiver?.onRemoteConfigUpdated(path);
    }

    object? SetBanner(bool isShown)
    {
        isBannerShown = isShown;
        Banner?.Invoke(isShown);
        return null;
    }

    object Show(string place, bool isRewarded)
    {
        if (!(isRewarded ? IsAdvertAvailable : IsInterstitialAvailable))
            return false;
        var advert = new Advert(isRewarded, place, isWatched => thread.Run(0, () => ReportClosed(isRewarded, isWatched)));
        if (Overlay != null)
            Overlay(advert);
        else
            thread.Run(Script.AdvertSeconds, () => advert.Close(!Script.Outcomes.TryDequeue(out var isWatched) || isWatched));
        openAdvert = advert; // not before: an overlay that fails has accepted nothing
        if (!isRewarded)
            quietSince = Time.UtcNow;
        var time = DateTime.Now.ToString("T", CultureInfo.InvariantCulture);
        thread.Run(0, () => Receiver?.onAdShown(isRewarded ? "rewarded" : "interstitial", time, network: null, creativeId: null));
        return true;
    }

    void ReportClosed(bool isRewarded, bool isWatched)
    {
        // Right before the game hears of it, so that a new advert can't take the place of one whose end is still on its way.
        ZBMainThreadDispatcher.Post(() => openAdvert = null);
        if (isRewarded)
            Receiver?.onRewardedClosed(isWatched);
        else
            Receiver?.onInterstitialClosed();
    }

    static bool AskForRating()
    {
        Preferences.SetInt(RatingKey, 1);
        Preferences.Flush();
        RateDialog?.Invoke();
        return true;
    }

    static string DescribeDevice() => JsonConvert.SerializeObject(new RuntimeInfo
    {
        version = App.Version,
        deviceOs = Environment.OSVersion.Platform.ToString(),
        language = Preferences.GetString("startup-locale"),
    });
}
