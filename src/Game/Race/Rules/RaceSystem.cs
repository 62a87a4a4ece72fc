using Dova.Core.Cars;
using Dova.Engine;
using Dova.Engine.Injection;
using Dova.VipOffer;
using Weftline;

namespace Dova.Core.Levels;

/// <summary>The referee: knows how far everybody is, counts laps and places, and tells the others how the race goes.</summary>
public sealed class RaceSystem(LevelConfig levelConfig, IReadOnlyList<CarScope> cars, IVipStatus? vipStatus = null) : IInitializable, ITickable
{
    /// <summary>No clock shows more than 59:59.99.</summary>
    const float MaxRaceTime = 3599.99f;

    /// <summary>
    /// Seconds between two finishes, so that nobody shares a time with another place. Clocks show hundredths, and rounding takes a little away.
    /// </summary>
    public const float LeastGap = 0.0101f;

    [Inject] readonly TrackStart start = null!;
    [Inject] readonly TrackFinish finish = null!;
    [Inject] readonly Racetrack racetrack = null!;
    [Inject] readonly IReadOnlyList<IRaceInitSubSystem> initSystems = null!;
    [Inject] readonly IReadOnlyList<IRaceStartSubSystem> startSystems = null!;
    [Inject] readonly IReadOnlyList<ICarFinishTrackSubsystem> carFinishTrackSubsystems = null!;
    [Inject] readonly IReadOnlyList<IRaceFinishSubSystem> finishSystems = null!;
    [Inject] readonly NitroDataManager nitroDataManager = null!;

    readonly CarRaceData[] carsData = [.. cars.Select(car => new CarRaceData(car))];
    readonly bool[] placeSortArray = new bool[cars.Count];
    readonly bool[] hasJustFinished = new bool[cars.Count];
    float checkpointPosition;
    float trackLength;
    float raceLength;

    /// <summary>From the start until the player's finish.</summary>
    public bool IsRaceActive { get; private set; }

    /// <summary>By place on the grid.</summary>
    public IReadOnlyList<CarRaceData> Cars => carsData;

    float FinishPosition => finish.RacetrackRelative.position.Z;

    public void Initialize()
    {
        trackLength = racetrack.Path.TotalLength;
        raceLength = trackLength * (levelConfig.Laps - 1) + FinishPosition;
        checkpointPosition = (start.RacetrackRelative.position.Z + FinishPosition) / 2;
        foreach (var system in initSystems)
            system.OnRaceInitialized(this, carsData);
    }

    public void StartRace()
    {
        foreach (var car in carsData)
        {
            car.Controller.IsActive = true;
            car.Nitro.Enabled.Value = nitroDataManager.IsAvailable.Value;
            if (car.CarIdentityData.IsVip.Value && vipStatus != null)
                car.Nitro.ChargePerSecondMultiplier = vipStatus.NitroChargeSpeedMultiplier;
            car.IsActive = true;
        }
        IsRaceActive = true;
        foreach (var system in startSystems)
            system.OnRaceStarted();
    }

    /// <summary>Ends it for everybody at once.</summary>
    public void FinishRace()
    {
        foreach (var car in carsData)
            FinishCar(car);
    }

    /// <summary>For a car that was carried to this distance along the track: it is in the lap that comes nearest to the progress.</summary>
    public void CountFrom(CarRaceData car, float position, float progress)
    {
        var laps = Math.Max(0, (int)MathF.Round((progress - position) / trackLength));
        car.Laps = position >= FinishPosition ? laps + 1 : laps;
        car.IsCheckpointPassed = position >= checkpointPosition && position < FinishPosition;
        car.LastTrackPosition = position;
    }

    public void Tick()
    {
        for (var i = 0; i < carsData.Length; i++)
        {
            placeSortArray[i] = false;
            hasJustFinished[i] = carsData[i].IsActive && Advance(carsData[i]);
        }
        // Whoever hears of a finish must find the places as they stay, or a photo finish is counted wrong.
        SortPlaces();
        for (var i = 0; i < carsData.Length; i++)
            if (hasJustFinished[i])
                FinishCar(carsData[i]);
    }

    /// <summary>Gives whether the car has completed its last lap.</summary>
    bool Advance(CarRaceData car)
    {
        car.Time = Math.Min(car.Time + Time.DeltaTime, MaxRaceTime);
        var last = car.LastTrackPosition;
        var current = car.Car.TrackPosition.Z;
        if (HasCrossed(car.IsCheckpointPassed ? FinishPosition : checkpointPosition, last, current))
        {
            if (car.IsCheckpointPassed)
                car.IsActive = ++car.Laps < levelConfig.Laps;
            if (!car.IsActive)
                car.Time -= SecondsBehindLine(car);
            car.IsCheckpointPassed = !car.IsCheckpointPassed;
        }

        // Until the checkpoint of its lap a car far along the track still has the start of the path ahead.
        var isBehindStart = !car.IsCheckpointPassed && current >= checkpointPosition;
        car.DistanceProgress = (isBehindStart ? current - trackLength : current) + trackLength * car.Laps;
        car.DistanceToFinish = raceLength - car.DistanceProgress;
        car.RaceNormalizedProgress = car.DistanceProgress / raceLength;
        car.RuntimePlaceScore = Math.Min(raceLength, car.CarHealth.IsExploded ? car.DistanceProgress - 1 : car.DistanceProgress);
        car.MoveDelta = car.IgnoreNextMoveDelta ? 0 : current - last;
        car.IgnoreNextMoveDelta = false;
        car.LastTrackPosition = current;
        car.LastTrackOffsetX = car.Car.TrackPosition.X;
        return !car.IsActive;
    }

    /// <summary>How long ago, within this frame, a car has crossed the finish line.</summary>
    float SecondsBehindLine(CarRaceData car)
    {
        const float LeastSpeed = 1;
        var distance = car.Car.TrackPosition.Z + car.Car.AheadOfPlace - FinishPosition;
        return Math.Clamp(distance / Math.Max(car.CarController.Speed, LeastSpeed), 0, Time.DeltaTime);
    }

    bool HasCrossed(float target, float last, float current)
    {
        if (current >= last)
            return last <= target && target <= current;
        var isOverEnd = current + trackLength - last < last - current;
        return isOverEnd && (target <= current || target >= last);
    }

    /// <summary>Those who have finished by their time, then the others by how far they are.</summary>
    void SortPlaces()
    {
        var timeBefore = -LeastGap;
        for (var place = 0; place < carsData.Length; place++)
        {
            var pick = -1;
            var bestScore = 0f;
            var bestTime = float.MaxValue;
            for (var i = 0; i < carsData.Length; i++)
            {
                var car = carsData[i];
                if (placeSortArray[i] || !(car.RuntimePlaceScore > bestScore || !car.IsActive && car.Time < bestTime))
                    continue;
                (pick, bestScore, bestTime) = (i, car.RuntimePlaceScore, car.Time);
            }
            if (pick < 0)
                continue;
            if (hasJustFinished[pick])
                carsData[pick].Time = Math.Max(carsData[pick].Time, timeBefore + LeastGap);
            timeBefore = carsData[pick].Time;
            carsData[pick].PlaceIndex = place;
            placeSortArray[pick] = true;
        }
    }

    void FinishCar(CarRaceData car)
    {
        car.IsActive = false;
        car.Controller.Poses(null);
        car.Nitro.Retire();
        car.CarCollisionsProcessor.Retire();
        car.CarEffects.DisableHaptics();
        for (var i = 0; i < carFinishTrackSubsystems.Count; i++)
            carFinishTrackSubsystems[i].OnCarFinish(car);
        if (car.CarIdentityData.IsPlayer)
            EndRace();
    }

    void EndRace()
    {
        if (!IsRaceActive)
            return;
        IsRaceActive = false;
        foreach (var system in finishSystems)
            system.OnRaceFinished(carsData);
    }
}
