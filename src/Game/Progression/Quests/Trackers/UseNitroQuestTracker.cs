/*
 * Follows the nitro state of the player's car in the current race and fires when it comes on.
 */
using Dova.Core.Cars;
using Dova.Core.Levels;

namespace Dova.Quests;

public sealed class UseNitroQuestTracker() : BaseQuestTracker(QuestType.UseNitro);

public sealed class UseNitroQuestNotifier(UseNitroQuestTracker tracker) : IRaceInitSubSystem, IDisposable
{
    CarViewModel? playerCarViewModel;

    public void OnRaceInitialized(RaceSystem raceSystem, CarRaceData[] carRaceDatas)
    {
        // Detaches from the previous race's car before the field is overwritten; afterwards it
        // could no longer be reached.
        Dispose();
        playerCarViewModel = carRaceDatas.Player()?.CarViewModel;
        playerCarViewModel?.IsNitroBoostActive.Changed += OnBoostChanged;
    }

    public void Dispose() => playerCarViewModel?.IsNitroBoostActive.Changed -= OnBoostChanged;

    void OnBoostChanged(bool isActive)
    {
        // One use changes the state twice, on and off; only the first counts.
        if (isActive)
            tracker.FireEvent();
    }
}
