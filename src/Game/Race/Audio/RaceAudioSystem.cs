using Dova.Engine;
using Dova.Engine.Audio;
using Dova.Engine.Injection;

namespace Dova.Core.Levels;

/// <summary>The sounds of the race as a whole: the start, and everybody who passes the player or is passed.</summary>
public sealed class RaceAudioSystem : IRaceInitSubSystem, IRaceStartSubSystem, IRaceFinishSubSystem, ITickable
{
    /// <summary>Metres. Two who ride side by side don't pass each other over and over.</summary>
    const float ClearLead = 0.7f;

    /// <summary>Metres. Nobody passes from further off: he was carried there.</summary>
    const float LongestPass = 5;

    readonly SoundEvent start = Assets.Require<SoundEvent>("audio/effects/race-start");
    readonly SoundEvent overtake = Assets.Require<SoundEvent>("audio/effects/overtake");
    readonly IntensityParameter closingSpeed = new();
    CarRaceData[] cars = [];
    CarRaceData player = null!;
    float[] leads = [];
    bool isRunning;

    public void OnRaceInitialized(RaceSystem raceSystem, CarRaceData[] carRaceDatas)
    {
        (cars, leads) = (carRaceDatas, new float[carRaceDatas.Length]);
        player = carRaceDatas.Player()!;
    }

    public void OnRaceStarted()
    {
        isRunning = true;
        start.Play();
    }

    public void OnRaceFinished(CarRaceData[] carRaceDatas) => isRunning = false;

    public void Tick()
    {
        if (!isRunning)
            return;
        for (var i = 0; i < cars.Length; i++)
        {
            var lead = cars[i].DistanceProgress - player.DistanceProgress;
            if (MathF.Abs(lead) < ClearLead)
                continue;
            if (lead * leads[i] < 0 && MathF.Abs(lead - leads[i]) < LongestPass)
                PlayOvertake(cars[i]);
            leads[i] = lead;
        }
    }

    void PlayOvertake(CarRaceData rival)
    {
        closingSpeed.Value = MathF.Abs(rival.CarController.ForwardSpeed - player.CarController.ForwardSpeed);
        overtake.Play(rival.Car.Owner, closingSpeed);
    }
}
