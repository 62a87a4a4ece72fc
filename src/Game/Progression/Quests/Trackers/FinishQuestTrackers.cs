/*
 * Turns the end of a race into quest events: one for finishing, one for a win, and the distance
 * covered as a quantity. Each notifier reads the player's race data where it needs it and fires
 * its own tracker.
 */
using Dova.Core.Levels;

namespace Dova.Quests;

// A tracker lives as long as the game; its notifier lives with a level and tells it what happens there.

public sealed class FinishRaceQuestTracker() : BaseQuestTracker(QuestType.FinishRace);

public sealed class FinishRaceQuestNotifier(FinishRaceQuestTracker tracker) : IRaceFinishSubSystem
{
    public void OnRaceFinished(CarRaceData[] carRaceDatas) => tracker.FireEvent();
}

public sealed class WinRaceQuestTracker() : BaseQuestTracker(QuestType.WinRace);

public sealed class WinRaceQuestNotifier(WinRaceQuestTracker tracker) : IRaceFinishSubSystem
{
    public void OnRaceFinished(CarRaceData[] carRaceDatas)
    {
        // Places count from 0. The pattern also fails when there is no player among the cars.
        if (carRaceDatas.Player() is { PlaceIndex: 0 })
            tracker.FireEvent();
    }
}

public sealed class TravelDistanceQuestTracker() : BaseQuestTracker(QuestType.TravelDistance);

public sealed class TravelDistanceQuestNotifier(TravelDistanceQuestTracker tracker) : IRaceFinishSubSystem
{
    public void OnRaceFinished(CarRaceData[] carRaceDatas)
    {
        // Whole units only: 812.9 adds 812, and the rest isn't carried over to the next race.
        if (carRaceDatas.Player() is { } player)
            tracker.FireEvent((int)MathF.Floor(player.DistanceProgress));
    }
}
