/*
 * Decides which racing cars must come back, looks up a place for each and sets them down there.
 * Tick watches the active cars first and then serves at most one car from the queue. Requests come
 * through each car's trigger, or straight from Watch after a jump along the track. Respawn picks
 * the place, and a rival who finds the queue empty is put back within the same call. Timers,
 * reason and target live in CarRespawnData between these steps until PutBack uses and clears them.
 * OnRaceInitialized has to come first, since it builds the records and subscribes to the events.
 */
using Dova.Core.Cars;
using Dova.Engine;
using Dova.Engine.Injection;
using Dova.Tracks;
using Weftline;

namespace Dova.Core.Levels;

/// <summary>
/// Puts cars back onto the track that left it, stay in the air, got stuck, exploded or were carried elsewhere; nothing else in the game
/// does. One car comes back at a time, the player before all others. Who has left the track <c>CarTrackController</c> says.
/// </summary>
public sealed class CarRespawnSystem(RespawnConfig respawnConfig) : IRaceInitSubSystem, ITickable, IDisposable
{
    /// <summary>Nobody gets further in a frame: such a car was carried to another part of the track.</summary>
    const float MaxAllowedTrackPositionChange = 150;

    [Inject] readonly IReadOnlyList<CarScope> carsScope = null!;
    [Inject] readonly TrackCache track = null!;
    [Inject] readonly RespawnTrack respawnTrack = null!;
    [Inject] readonly Racetrack racetrack = null!;
    [Inject] readonly TrackStart trackStart = null!;
    [Inject] readonly BotRuntimeConfig botRuntimeConfig = null!;

    readonly List<CarRespawnData> respawnQueue = [];
    RaceSystem raceSystem = null!;
    /// <summary>
    /// Indexed like the cars and their race records; the event handlers look a car up here by its
    /// identity's index. Empty until the race is ready, so Tick and Dispose do nothing before.
    /// </summary>
    CarRespawnData[] carsRespawnData = [];
    CarRaceData playerRaceData = null!;

    /// <summary>The moment until which the player waits at the head of the queue.</summary>
    double playersTurn;

    public void OnRaceInitialized(RaceSystem raceSystem, CarRaceData[] carRaceDatas)
    {
        this.raceSystem = raceSystem;
        // Pairs scope and race record by position, so both lists must be in the same order.
        carsRespawnData = [.. carsScope.Select((car, i) => new CarRespawnData(car, carRaceDatas[i]))];
        // A car is queued at most once, so the list never has to grow during the race.
        respawnQueue.Capacity = carsRespawnData.Length;
        playerRaceData = carRaceDatas.Player()!;
        foreach (var car in carsRespawnData)
        {
            car.RespawnTrigger.RespawnTriggered += OnRespawnTriggered;
            car.CarHealth.Exploded += OnExploded;
        }
    }

    public void Dispose()
    {
        foreach (var car in carsRespawnData)
        {
            car.RespawnTrigger.RespawnTriggered -= OnRespawnTriggered;
            car.CarHealth.Exploded -= OnExploded;
        }
    }

    public void Tick()
    {
        foreach (var car in carsRespawnData)
            if (car.RaceData.IsActive)
                Watch(car);
        ProcessQueue();
    }

    RespawnConfig ConfigOf(CarRespawnData car) => car.IdentityData.IsPlayer ? respawnConfig : botRuntimeConfig.Respawn;

    void Watch(CarRespawnData car)
    {
        // Only jumps forward count: crossing the end of a lap gives a large negative change.
        if (car.RaceData.MoveDelta > MaxAllowedTrackPositionChange && !car.RespawnTrigger.IsWaitingForRespawn)
        {
            car.Reason = "he was carried to another part of the track";
            // The last position is already the one after the jump, so taking the change off gives
            // the one before: 600 m after a jump of 200 m leads back to 400 m.
            Respawn(car, car.RaceData.LastTrackPosition - car.RaceData.MoveDelta);
        }
        CheckStuck(car);
        // A jump above the track does not run the timer down, nor does standing on the ground
        // beside it.
        if (car.RespawnTrigger.IsWaitingForRespawn || !car.CarTrackController.IsOverTrack && !car.CarController.IsGrounded)
        {
            car.RespawnTimer -= Time.DeltaTime;
            if (car.RespawnTimer <= 0)
            {
                car.Reason ??= "he was in the air beside or below the road for too long";
                car.RespawnTrigger.TriggerRespawn();
            }
            return;
        }
        // Refilled in each frame on the road, so only an unbroken time in the air counts, and a
        // wreck waits for what was left at that moment.
        car.RespawnTimer = car.IdentityData.IsPlayer ? respawnConfig.PlayerRespawnTime : botRuntimeConfig.Respawn.BotRespawnTime;
    }

    void CheckStuck(CarRespawnData car)
    {
        // Whatever way it looks: wings that touch turn each other aside as they fly on.
        if (car.CarController.AccelerationInput == 0 || car.CarController.Speed >= respawnConfig.StuckSpeedThresh)
        {
            car.StuckTimer = car.CollisionTimer = 0;
            return;
        }
        car.StuckTimer += Time.DeltaTime;
        if (car.CollisionsHandler.IsColliding)
            car.CollisionTimer += Time.DeltaTime;
        // Both limits must be exceeded. With limits of 3 s and 1 s, a car that is slow for 4 s but
        // touched something for only 0.5 s goes on waiting. Contact adds up over separate touches
        // until the car gets faster or lets go of the throttle.
        if (car.StuckTimer <= respawnConfig.StuckTime || car.CollisionTimer <= respawnConfig.StuckCollisionTime)
            return;
        car.StuckTimer = car.CollisionTimer = 0;
        car.Reason ??= "he was stuck";
        car.RespawnTrigger.TriggerRespawn();
    }

    void OnExploded(DamageData damage)
    {
        var car = carsRespawnData[damage.CarId.Index];
        car.RespawnTrigger.TriggerDelayedRespawn();
        // Kept until the car is put back; Respawn takes it off the position, so with an offset of
        // 20 a wreck at 300 m searches from 280 m.
        car.RespawnOffset = respawnConfig.ExplosionRespawnOffset;
        car.Reason = damage.DamageSource is Component obstacle ? $"he was wrecked by {obstacle}" : "he was rammed";
    }

    void OnRespawnTriggered(CarIdentityData identity)
    {
        var car = carsRespawnData[identity.Index];
        // The player's finish ends the race, but rivals who are still on their way must get to the line too.
        if (!car.RaceData.IsActive)
            return;
        Respawn(car, identity.IsPlayer ? car.RaceData.LastTrackPosition : ChooseBotPosition(car));
    }

    /// <summary>A rival who lags far behind comes back near the player, as long as that one races.</summary>
    float ChooseBotPosition(CarRespawnData car)
    {
        var bot = car.RaceData;
        var config = botRuntimeConfig.Respawn;
        var lag = playerRaceData.DistanceProgress - bot.DistanceProgress;
        if (!botRuntimeConfig.AdaptiveRespawnEnabled || !raceSystem.IsRaceActive || lag <= config.AdaptiveRespawnPlayerTrackDistance)
            return bot.LastTrackPosition;
        var target = playerRaceData.DistanceProgress - config.AdaptiveRespawnBehindPlayerDistance;
        var length = racetrack.Path.TotalLength;
        // Keeps the progress over all laps, which the remainder below loses. On a track of 1000 m
        // a target of 2400 gives the place 400 m, and CountFrom needs the 2400 to find 2 completed
        // laps.
        car.CarriedTo = target;
        return target % length;
    }

    void Respawn(CarRespawnData car, float trackPosition)
    {
        // The answer can be ignored because both values are set in any case: without a safe place
        // z is the track's start and x is 0.
        respawnTrack.TryFindRespawn(trackPosition - car.RespawnOffset, trackStart.RacetrackRelative.position.Z,
            out var z, out var x, respawnConfig.fallbackMode);
        car.RespawnTrackPosition = new Vector3(x, 0, z);
        // A car already queued gets the new place but keeps its turn, and the player's wait does
        // not begin anew.
        if (respawnQueue.Contains(car))
            return;
        if (car.IdentityData.IsPlayer)
        {
            respawnQueue.Insert(0, car);
            // The setting is in milliseconds, the clock in seconds: 500 becomes half a second.
            playersTurn = Time.Now + respawnConfig.RespawnCheckDeltaMilliseconds / 1000.0;
        }
        else if (respawnQueue.Count > 0)
        {
            respawnQueue.Add(car);
        }
        else
        {
            PutBack(car);
        }
    }

    void ProcessQueue()
    {
        // While the player waits at the head, the rivals behind him wait too, even if they came
        // first.
        if (respawnQueue is not [var car, ..] || car.IdentityData.IsPlayer && Time.Now < playersTurn)
            return;
        respawnQueue.RemoveAt(0);
        PutBack(car);
    }

    void PutBack(CarRespawnData car)
    {
        car.RaceData.SetDown(track, car.RespawnTrackPosition, ConfigOf(car).VelocityOnCarRespawn, respawnConfig.RespawnRayOffset,
            respawnConfig.RespawnRayMask);
        // Only for a rival moved near the player: laps and checkpoint must fit the place where he
        // really stands, which the search may have shifted from the target.
        if (car.CarriedTo is { } progress)
            raceSystem.CountFrom(car.RaceData, car.RespawnTrackPosition.Z, progress);
        car.CarriedTo = null;
        Log.Info($"[Respawn] {(car.IdentityData.IsPlayer ? "The player" : car.IdentityData.Name.Value)} is set back on the road"
            + $" at {car.RespawnTrackPosition.Z:0} m: {car.Reason ?? "a developer wanted it"}.");
        car.Reason = null;
        car.CarHealth.Recover();
        // The offset belongs to one explosion; left standing, it would push the next return back
        // as well.
        car.RespawnTimer = car.RespawnOffset = 0;
        car.RespawnTrigger.OnRespawn();
    }
}
