/*
 * Passes the boosts that the player's car gets from the track to the tracker, from Initialize
 * until Dispose.
 */
using Dova.Core.Cars;
using Dova.Core.Levels;
using Dova.Engine.Injection;

namespace Dova.Quests;

public sealed class UseBoostPadQuestTracker() : BaseQuestTracker(QuestType.UseBoostPad);

public sealed class UseBoostPadQuestNotifier(UseBoostPadQuestTracker tracker, RacetrackBoosterSystem boosterSystem)
    : IInitializable, IDisposable
{
    public void Initialize() => boosterSystem.CarBoosted += OnBoosted;

    public void Dispose() => boosterSystem.CarBoosted -= OnBoosted;

    void OnBoosted(CarIdentityData car)
    {
        // CarBoosted is raised with the car it concerns, and rivals' boosts must not count.
        if (car.IsPlayer)
            tracker.FireEvent();
    }
}
