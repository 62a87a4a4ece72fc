/*
 * Turns what happens in the game into calls to the Zalbo SDK and writes it to the log as well.
 * Typed events go through TrackEvent and Send, which picks the SDK call by the event's type;
 * currencies, levels, screens and tutorials have methods of their own. Several of those also feed
 * BaseFunnel, which matches them against the configured steps, and RaceTransition reports its
 * marks through TrackEvent. OnEntryPointLoading must run first, because it loads the funnel's
 * progress and the saved transition. TrackLevelInit has to precede a level's other funnel calls,
 * since it sets the number they are matched with.
 */
using Brimlo;
using Dova.ApplicationPause;
using Dova.Common.EnumExtensions;
using Dova.Core.Levels;
using Dova.Engine;
using Dova.EntryPoint;
using Newtonsoft.Json;

namespace Dova.Analytics;

/// <summary>What the game tells its publisher about how it is played.</summary>
public sealed class AnalyticsService : IGameEntryPointLoadable, IApplicationFocusable, IApplicationPausable
{
    /// <summary>
    /// The saved transition is found under this name, so renaming the key leaves earlier states
    /// unread.
    /// </summary>
    const string TransitionSaveKey = "AnalyticsRaceTransitionV1";

    readonly EventsSerializer eventsSerializer;
    readonly ILevelProgress levels;
    readonly BaseFunnel funnel;

    public AnalyticsService(AnalyticsConfig config, EventsSerializer eventsSerializer, ILevelProgress levels)
    {
        (this.eventsSerializer, this.levels) = (eventsSerializer, levels);
        funnel = new BaseFunnel(config, levels);
        // The tracker gets its surroundings as delegates: where to send marks, where to save, the
        // wall clock in Unix milliseconds, the RealNow clock and where to report faults. The mark
        // is serialized to a finished string first, so TrackEvent can then reuse the same
        // serializer, which has a single buffer, for the event around it.
        RaceTransition = new RaceTransitionTracker(
            mark => TrackEvent(new RaceTransitionAnalyticsEvent(mark.FromLevel, eventsSerializer.SerializeEventData(mark))),
            SaveTransition,
            () => new DateTimeOffset(Time.UtcNow).ToUnixTimeMilliseconds(),
            () => Time.RealNow,
            fault => Log.Warning($"Race transition analytics: {fault.Message}"));
    }

    /// <summary>Follows the player from a finish to the next start.</summary>
    public RaceTransitionTracker RaceTransition { get; }

    /// <summary>
    /// Both the funnel and the transition use CompletedCount while loading, so the save must be in
    /// place by then.
    /// </summary>
    public EntryPointLoadStage Stage => EntryPointLoadStage.AfterSaveLoad;

    public Task OnEntryPointLoading()
    {
        funnel.Load();
        RaceTransition.Restore(LoadTransition(), levels.CompletedCount.Value);
        return Task.CompletedTask;
    }

    public void OnApplicationFocus(bool hasFocus) => RaceTransition.SetFocus(hasFocus);

    public void OnApplicationPause(bool isPaused) => RaceTransition.SetPaused(isPaused);

    public void ResetFunnelProgress() => funnel.Reset();

    public void TrackApplicationLoad()
    {
        Zalbo.trackApplicationLoaded();
        Logger.Log("ApplicationLoaded");
    }

    public void TrackRewardedOffer(string placement, string? extra)
    {
        Zalbo.trackRewardedOffer(placement, extra!, ZBEventLimit.Enabled);
        Logger.Log("RewardedOffer", $"Placement: {placement}, Data: {extra}");
    }

    public void TrackTutorialStep(string tutorialName, string stepName)
    {
        Zalbo.trackTutorialStep(tutorialName, stepName);
        Logger.Log("TutorialStep", $"{tutorialName}, {stepName}");
        // The funnel appends the level number itself, so a step Tap of a tutorial Intro in level 1
        // is looked up as TutorialStep_Intro_Tap_1.
        funnel.Track($"TutorialStep_{tutorialName}_{stepName}");
    }

    public void TrackTutorialCompleted(string tutorialName)
    {
        Zalbo.trackTutorialCompleted();
        Logger.Log("TutorialCompleted", tutorialName);
        funnel.Track($"TutorialCompleted_{tutorialName}");
    }

    public void TrackScreen(string screenId)
    {
        Zalbo.trackScreen(screenId, 0, null!);
        Logger.Log("TrackScreen", screenId);
        funnel.Track(screenId);
    }

    public void TrackClick(string screenId, string elementId)
    {
        Zalbo.trackClick(screenId, elementId, 0, null!);
        Logger.Log("TrackClick", $"{screenId} : {elementId}");
    }

    public void TrackFeatureUsage(string? featureName)
    {
        // A feature is reported to the SDK as a screen, but it doesn't reach the funnel. The !
        // merely silences the compiler: a null name goes to the SDK as null, while the log gets an
        // empty text.
        Zalbo.trackScreen(featureName!, 0, null!);
        Logger.Log("TrackFeatureUsage", featureName ?? "");
    }

    /// <summary>
    /// The sign picks the SDK method and TrackChange strips it: a delta of -50 with 200 before
    /// calls trackSoftOutcome with 50 and 200. The second number is the balance before the change,
    /// not after it.
    /// </summary>
    public void TrackSoftChange(int delta, int before, string place) =>
        TrackChange("Soft", delta, before, place, delta > 0 ? Zalbo.trackSoftIncome : Zalbo.trackSoftOutcome);

    public void TrackHardChange(int delta, int before, string place) =>
        TrackChange("Hard", delta, before, place, delta > 0 ? Zalbo.trackHardIncome : Zalbo.trackHardOutcome);

    /// <summary>
    /// Here the direction goes into the event's id instead of the choice of method: a delta of 5
    /// adds _income to the currency's name, and -5 adds _outcome. The amount is positive in both
    /// cases.
    /// </summary>
    public void TrackCustomCurrencyChange(string currency, int delta, int before, string place) => TrackChange(currency, delta, before, place,
        (amount, total, at) => Zalbo.trackEvent(currency + (delta > 0 ? "_income" : "_outcome"), amount, total, at));

    public void TrackLevelInit(string name, int levelNumber)
    {
        // Set before Track, because the funnel appends this number to the event's name.
        // TrackLevelStart and TrackLevelCompletion rely on it too, as they don't hand their own
        // levelNumber to the funnel.
        funnel.CurrentLevelNumber = levelNumber;
        funnel.Track("LevelInit");
    }

    public void TrackLevelStart(string name, int levelNumber, string meta)
    {
        Zalbo.trackLevelStarted(name, levelNumber, 0, meta);
        Logger.Log("TrackLevelStart", $"{name}, {levelNumber}, {meta}");
        funnel.Track("LevelStarted");
    }

    public void TrackLevelFail(string name, int levelNumber, int place, float time, RaceFailReason reason, LevelFailedAnalyticsData levelData)
    {
        // MathF.Round takes halves to the even neighbour, so 62.5 seconds are sent as 62 and 63.5
        // as 64. Unlike a start or a completion, a failure isn't passed to the funnel.
        var (why, seconds, data) = (reason.ToStringAttribute()!, (int)MathF.Round(time), eventsSerializer.SerializeEventData(levelData));
        Zalbo.trackLevelFailed(name, levelNumber, place, why, seconds, data);
        Logger.Log("TrackLevelFail", $"{name}, {levelNumber}, {place}, {why}, {seconds}, {data}");
    }

    public void TrackLevelCompletion(string name, int levelNumber, int place, float time, LevelCompletedAnalyticsData levelData, string meta)
    {
        var (seconds, data) = ((int)MathF.Round(time), eventsSerializer.SerializeEventData(levelData));
        Zalbo.trackLevelCompleted(name, levelNumber, place, data, seconds, meta);
        Logger.Log("TrackLevelCompletion", $"{name}, {levelNumber}, {place}, {seconds}, {data}, {meta}");
        funnel.Track("LevelCompleted");
    }

    public void TrackEvent(IAnalyticsEvent analyticsEvent)
    {
        // Serialized in any case, because the log wants the JSON even when Send doesn't use it.
        var json = eventsSerializer.SerializeEventData(analyticsEvent);
        Send(analyticsEvent.Id, analyticsEvent, json);
        Logger.Log("CustomEvent", "Event: ", analyticsEvent.Id, ", Data: ", json);
    }

    /// <summary>
    /// Maps an event to the SDK's argument slots. The values go by position, so the order written
    /// here counts, not the order or the JSON names in the event's record. An event that fits no
    /// case is sent as its whole JSON, as both customization events are.
    /// </summary>
    static void Send(string id, IAnalyticsEvent analyticsEvent, string json)
    {
        switch (analyticsEvent)
        {
            case CollisionAnalyticsEvent e:
                // ObstacleName stays out of the SDK call and shows up just in the logged JSON.
                Zalbo.trackEvent(id, e.Distance, e.RaceTime, e.LevelName, e.ObstacleId.ToString());
                break;
            case NewCarAnalyticsEvent e:
                Zalbo.trackEvent(id, e.CarName);
                break;
            case PerformanceBenchmarkAnalyticsEvent e:
                Zalbo.trackEvent(id, e.FPS, e.QualityLevel);
                break;
            case ThermalThrottlingAnalyticsEvent e:
                Zalbo.trackEvent(id, e.WarningLevel, e.TemperatureLevelPercents, e.QualityLevel);
                break;
            case NitroUseAnalyticsEvent e:
                Zalbo.trackTagEvent(id, e.LevelName, e.Distance, e.RaceTime, e.ChargePercents, null!, null!);
                break;
            case TrickAnalyticsEvent e:
                Zalbo.trackTagEvent(id, e.LevelName, 0, 0, e.SerializedTrickData, "");
                break;
            case UserNameChangedAnalyticsEvent:
                Zalbo.trackEvent(id);
                break;
            case UserAvatarChangedAnalyticsEvent e:
                Zalbo.trackEvent(id, e.Avatar);
                break;
            case IapOfferAnalyticsEvent e:
                // The enum travels as its number, so renumbering PurchaseActionType would change
                // what is reported. The 0 fills the slot in which IapResultAnalyticsEvent puts its
                // result.
                Zalbo.trackTagEvent(id, e.Product, (long)e.ActionType, 0, e.Source, null!);
                break;
            case IapAttemptAnalyticsEvent e:
                Zalbo.trackTagEvent(id, e.Product, (long)e.ActionType, 0, e.Source, null!);
                break;
            case IapResultAnalyticsEvent e:
                Zalbo.trackTagEvent(id, e.Product, (long)e.ActionType, (long)e.Result, e.Source, null!);
                break;
            // Stands after the concrete types because the first matching case wins; further up, it
            // would catch an event that has a case of its own and also implements this interface.
            case IExtraAnalyticsEvent e:
                Zalbo.trackEvent(id, e.EventParam1, e.EventExtra1!, e.EventExtra2!);
                break;
            default:
                Zalbo.trackEvent(id, json);
                break;
        }
    }

    static void TrackChange(string currency, int delta, int before, string place, Action<long, long, string> send)
    {
        // The cast to long comes before Math.Abs, which would throw for int.MinValue as an int. A
        // change of zero is logged but not sent.
        if (delta != 0)
            send(Math.Abs((long)delta), before, place);
        Logger.Log($"Track{currency}Change", $"Before: {before}, Delta: {delta}, Place: {place}");
    }

    static RaceTransitionState? LoadTransition()
    {
        try
        {
            // Broken JSON costs the saved transition but not the loading: it is logged and taken
            // as no state. Exceptions of other kinds pass through.
            return JsonConvert.DeserializeObject<RaceTransitionState>(Preferences.GetString(TransitionSaveKey));
        }
        catch (JsonException e)
        {
            Log.Warning($"Cannot restore race transition analytics: {e.Message}");
            return null;
        }
    }

    static void SaveTransition(RaceTransitionState? state, bool flush)
    {
        // A null state removes the key, so the next start finds no old transition to restore.
        // Whether the preferences are flushed at once is up to the tracker, which passes the flag.
        if (state == null)
            Preferences.DeleteKey(TransitionSaveKey);
        else
            Preferences.SetString(TransitionSaveKey, JsonConvert.SerializeObject(state));
        if (flush)
            Preferences.Flush();
    }
}
