/*
 * Follows one race and reports it. Initialize numbers the obstacles and announces the level,
 * OnRaceInitialized hooks up the player's car, and OnRaceStarted starts the clock. From then on
 * the race ends in one report, completion or quitting, whichever comes first; isRaceStarted guards
 * that. Crashes, nitro and tricks arrive as events in between and share the small state below, and
 * Dispose undoes the subscriptions.
 */
using Dova.Challenge;
using Dova.Core.Cars;
using Dova.Core.Gameplay.Obstacles;
using Dova.Core.Levels;
using Dova.Engine;
using Dova.Engine.Injection;
using Dova.Inventory;
using Dova.Tracks;
using Weftline;

namespace Dova.Analytics;

/// <summary>Reports one race: its start and its end, and the player's crashes, nitro and tricks between them.</summary>
public sealed class RaceAnalyticsTracker : IInitializable, IRaceInitSubSystem, IRaceStartSubSystem, IRaceFinishSubSystem, IDisposable
{
    const string PaidNitroFeatureName = "nitro_paid", FreeNitroFeatureName = "nitro_free";

    [Inject] readonly AnalyticsService analytics = null!;
    [Inject] readonly ChallengeSystem challengeSystem = null!;
    [Inject] readonly LevelConfig levelConfig = null!;
    [Inject] readonly LevelsDataManager levelsDataManager = null!;
    [Inject] readonly TrackCache trackCache = null!;
    [Inject] readonly Racetrack racetrack = null!;
    [Inject] readonly InventoryStorage inventory = null!;
    [Inject] readonly IAnalyticsMetaInfoProvider metaInfoProvider = null!;
    [Inject] readonly EventsSerializer eventsSerializer = null!;

    /// <summary>
    /// Null until OnRaceInitialized; the properties below can't be read earlier.
    /// </summary>
    CarRaceData playerData = null!;
    int currentLevelNumber;
    bool isRaceStarted;
    /// <summary>
    /// Names the next boost. A paid activation changes it, and the boost that uses it sets it back.
    /// </summary>
    string nitroFeatureName = FreeNitroFeatureName;
    int carDeathCollisionsCount;
    double levelStartTime;
    /// <summary>
    /// The trick under way, or null between tricks.
    /// </summary>
    TrickAnalyticsData? currentTrick;
    Dictionary<IDeathObstacle, int> obstaclesTrackOrderCache = [];

    /// <summary>
    /// The index counts from zero, the reports from one.
    /// </summary>
    int Place => playerData.PlaceIndex + 1;

    int Distance => (int)MathF.Round(playerData.DistanceProgress);

    int RaceTime => (int)MathF.Round(playerData.Time);

    /// <summary>
    /// Unscaled time runs on when the game's time is slowed or stopped, so this can exceed
    /// RaceTime.
    /// </summary>
    float SecondsSinceStart => (float)(Time.UnscaledNow - levelStartTime);

    public void Initialize()
    {
        // Taken once, because finishing the race raises CompletedCount: the third level must still
        // be reported as 3 then, not as 4.
        currentLevelNumber = levelsDataManager.CompletedCount.Value + 1;
        App.Quitting += TrackQuit;
        // Numbers obstacles along the track, from 1: those at 40, 15 and 90 m get 2, 1 and 3. One
        // with no nearest point on the track is sorted as if at 0 m.
        obstaclesTrackOrderCache = racetrack.Owner.GetComponentsInChildren<IDeathObstacle>()
            .OrderBy(obstacle => trackCache.TryGetNearest(((Component)obstacle).Transform.Position, out var nearest) ? nearest.Z : 0)
            .Index()
            .ToDictionary(entry => entry.Item, entry => entry.Index + 1);
        PrepareEvents();
        // A challenge is no step on a new player's way.
        analytics.TrackLevelInit(levelConfig.Id, challengeSystem.IsActive ? 0 : currentLevelNumber);
    }

    public void OnRaceInitialized(RaceSystem raceSystem, CarRaceData[] carRaceDatas)
    {
        // The car's events are hooked up here and not in Initialize, since the race data comes
        // with this call.
        playerData = carRaceDatas.Player()!;
        playerData.CarHealth.Exploded += TrackCollision;
        playerData.Nitro.IsBoosting.Changed += TrackNitro;
        playerData.DispatchTricksController?.TrickStarted += BeginTrick;
        playerData.DispatchTricksController?.TrickSequenceFinished += FinishTrick;
    }

    public void OnRaceStarted()
    {
        analytics.TrackLevelStart(levelConfig.Id, currentLevelNumber, metaInfoProvider.MetaInfo);
        // The transition into the race is closed either way: a challenge interrupts it, a normal
        // level completes it.
        if (challengeSystem.IsActive)
            analytics.RaceTransition.Interrupt("challenge_started");
        else
            analytics.RaceTransition.Complete(currentLevelNumber, levelConfig.Id);
        (levelStartTime, isRaceStarted) = (Time.UnscaledNow, true);
        // Listening begins with the race, so earlier item changes can't mark a boost as paid.
        inventory.ItemQuantityChanged += NotePaidNitro;
    }

    public void OnRaceFinished(CarRaceData[] carRaceDatas)
    {
        if (!isRaceStarted)
            return;
        // Cleared first, so that quitting after the finish doesn't report the same race as failed.
        isRaceStarted = false;
        analytics.TrackLevelCompletion(levelConfig.Id, currentLevelNumber, Place, SecondsSinceStart, new(carDeathCollisionsCount),
            metaInfoProvider.MetaInfo);
    }

    public void Dispose()
    {
        // The scope may end before a race was initialized, and then there is no player data to let
        // go of.
        playerData?.CarHealth.Exploded -= TrackCollision;
        playerData?.Nitro.IsBoosting.Changed -= TrackNitro;
        playerData?.DispatchTricksController?.TrickStarted -= BeginTrick;
        playerData?.DispatchTricksController?.TrickSequenceFinished -= FinishTrick;
        inventory.ItemQuantityChanged -= NotePaidNitro;
        App.Quitting -= TrackQuit;
    }

    /// <summary>The first record of each kind takes milliseconds to write, which a race hasn't to spare.</summary>
    void PrepareEvents()
    {
        // The text is thrown away; the call is made for the work that the serializer does on first
        // meeting each type. Add new event types here.
        eventsSerializer.SerializeEventData(new object[]
        {
            new CollisionAnalyticsEvent(), new NitroUseAnalyticsEvent(), new TrickAnalyticsEvent(), new TrickAnalyticsData(),
            new LevelCompletedAnalyticsData(),
        });
        // It is kept until a vehicle changes.
        _ = metaInfoProvider.MetaInfo;
    }

    void TrackQuit()
    {
        if (!isRaceStarted)
            return;
        // The mirror of OnRaceFinished: a quit that has been reported rules out a completion.
        isRaceStarted = false;
        analytics.TrackLevelFail(levelConfig.Id, currentLevelNumber, Place, SecondsSinceStart, RaceFailReason.ApplicationQuit,
            new(carDeathCollisionsCount, playerData.DistanceProgress));
    }

    void TrackCollision(DamageData damage)
    {
        // Explosions from any other source are neither reported nor counted.
        if (damage.DamageSource is not IDeathObstacle obstacle)
            return;
        // An obstacle that wasn't there when the numbers were given gets 0, which no numbered one
        // has.
        var (name, number) = ((obstacle as Component)?.Owner.Name, obstaclesTrackOrderCache.GetValueOrDefault(obstacle));
        analytics.TrackEvent(new CollisionAnalyticsEvent(Distance, name, number, RaceTime, levelConfig.Id));
        carDeathCollisionsCount++;
    }

    void TrackNitro(bool isBoosting)
    {
        // The event comes for the end of a boost too, which isn't a use.
        if (!isBoosting)
            return;
        analytics.TrackFeatureUsage(nitroFeatureName);
        nitroFeatureName = FreeNitroFeatureName;
        // Rounded down: a charge of 2.5 out of 4 is reported as 62.
        var percents = (int)MathF.Floor(playerData.Nitro.Charge * 100 / playerData.Nitro.FullCharge);
        analytics.TrackEvent(new NitroUseAnalyticsEvent(Distance, RaceTime, levelConfig.Id, percents));
    }

    void NotePaidNitro(ItemType item, int quantityBefore, int delta, string? source)
    {
        // For the paid name to reach the right boost, this change must arrive before IsBoosting
        // turns true.
        if (source == ContentChangeSource.NitroActivation)
            nitroFeatureName = PaidNitroFeatureName;
    }

    void BeginTrick(CarIdentityData car, TrickData trick)
    {
        // In a sequence the next trick begins before the finish event, so the one before it is
        // reported here; otherwise it would be overwritten.
        FinishTrick(car);
        currentTrick = new TrickAnalyticsData(trick, playerData.DistanceProgress);
    }

    void FinishTrick(CarIdentityData car)
    {
        if (currentTrick is not { } trick)
            return;
        // Emptied so that a second finish call finds nothing and reports nothing.
        currentTrick = null;
        analytics.TrackEvent(new TrickAnalyticsEvent(levelConfig.Id, eventsSerializer.SerializeEventData(trick)));
    }
}
