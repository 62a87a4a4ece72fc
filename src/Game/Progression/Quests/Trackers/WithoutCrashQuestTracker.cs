/*
 * Watches the player's car for respawns from the start of a race to its finish. A respawn breaks
 * the run at once through FireReset; a finish without one adds 1.
 */
using Dova.Core.Cars;
using Dova.Core.Levels;

namespace Dova.Quests;

/// <summary>Counts clean races in a row.</summary>
public sealed class WithoutCrashQuestTracker() : BaseQuestTracker(QuestType.WithoutCrash);

public sealed class WithoutCrashQuestNotifier(WithoutCrashQuestTracker tracker) : IRaceInitSubSystem, IRaceFinishSubSystem, IDisposable
{
    CarRespawnTrigger? playerCarRespawnTrigger;
    /// <summary>
    /// Belongs to one race, so OnRaceInitialized clears it.
    /// </summary>
    bool isCrashed;

    public void OnRaceInitialized(RaceSystem raceSystem, CarRaceData[] carRaceDatas)
    {
        Dispose();
        isCrashed = false;
        playerCarRespawnTrigger = carRaceDatas.Player()?.CarRespawnTrigger;
        playerCarRespawnTrigger?.Respawned += OnRespawned;
    }

    public void OnRaceFinished(CarRaceData[] carRaceDatas)
    {
        // What happens to the bike behind the line breaks no run.
        Dispose();
        // A race with a respawn adds nothing, even though the run was already reset: the next
        // clean race is the first of a new one.
        if (!isCrashed && carRaceDatas.Player() != null)
            tracker.FireEvent();
    }

    public void Dispose() => playerCarRespawnTrigger?.Respawned -= OnRespawned;

    void OnRespawned(CarIdentityData car)
    {
        tracker.FireReset();
        isCrashed = true;
    }
}
