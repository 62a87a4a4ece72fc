/*
 * Listens to the collisions of the player's car in the current race and passes each hit on a rival
 * to the tracker.
 */
using Dova.Core.Cars;
using Dova.Core.Levels;

namespace Dova.Quests;

/// <summary>Counts the rivals whom the player wrecks.</summary>
public sealed class HitOpponentQuestTracker() : BaseQuestTracker(QuestType.HitOpponent);

public sealed class HitOpponentQuestNotifier(HitOpponentQuestTracker tracker) : IRaceInitSubSystem, IDisposable
{
    CarCollisionsProcessor? playerCarCollisionsProcessor;

    public void OnRaceInitialized(RaceSystem raceSystem, CarRaceData[] carRaceDatas)
    {
        // Lets go of the previous race's car first, so its hits are no longer counted. Without a
        // player the field becomes null and nothing is attached.
        Dispose();
        playerCarCollisionsProcessor = carRaceDatas.Player()?.CarCollisionsProcessor;
        playerCarCollisionsProcessor?.PlayerOtherCarCollided += OnHit;
    }

    public void Dispose() => playerCarCollisionsProcessor?.PlayerOtherCarCollided -= OnHit;

    void OnHit() => tracker.FireEvent();
}
