/*
 * Turns the shown place of each car into an ordered, observable list of standings.
 * OnRaceInitialized builds one item per car and has to come first; the start and finish calls then
 * open and close the time in which Tick works. Each tick sorts the cars, moves the existing items
 * to match, and only then collapses those too far from the player.
 */
using Dova.Core.Levels;
using Dova.Engine.Injection;
using Vell;

namespace Dova.Leaderboard;

/// <summary>Keeps the riders in the order of their places while they race.</summary>
public sealed class RaceLeaderboardSystem : IRaceInitSubSystem, IRaceStartSubSystem, IRaceFinishSubSystem, ITickable
{
    readonly Dictionary<CarRaceData, LeaderboardItemViewModel> carDataToItem = [];
    CarRaceData[] carRaceDatas = [];
    CarRaceData[] carsByPlace = [];
    bool isActive;

    /// <summary>In the order shown.</summary>
    public ObservableCollection<LeaderboardItemViewModel> Items { get; } = [];

    public ObservableVariable<bool> IsDividerVisible { get; } = new();

    public void OnRaceInitialized(RaceSystem raceSystem, CarRaceData[] carRaceDatas)
    {
        isActive = false;
        Items.Clear();
        carDataToItem.Clear();
        (this.carRaceDatas, carsByPlace) = (carRaceDatas, new CarRaceData[carRaceDatas.Length]);
        SortByPlace();
        foreach (var car in carsByPlace)
        {
            LeaderboardItemViewModel item = car.CarIdentityData.IsPlayer
                ? new PlayerLeaderboardItemViewModel(car.CarIdentityData)
                : new BotLeaderboardItemViewModel(car.CarIdentityData);
            Items.Add(item);
            // Counted after the item was added, so the first gets 1.
            item.Place.Value = Items.Count;
            carDataToItem.Add(car, item);
        }
    }

    public void OnRaceStarted() => isActive = true;

    /// <summary>
    /// The items stay in their last order until the next race is initialized.
    /// </summary>
    public void OnRaceFinished(CarRaceData[] carRaceDatas) => isActive = false;

    public void Tick()
    {
        if (!isActive)
            return;
        SortByPlace();
        var playerPlace = 0;
        for (var place = 0; place < carsByPlace.Length; place++)
        {
            var car = carsByPlace[place];
            var item = carDataToItem[car];
            item.Place.Value = place + 1;
            item.IsLeader.Value = place == 0;
            // All items before this index are already right, so the wanted one stands further on
            // and moves forward.
            if (Items[place] != item)
                Items.Move(Items.IndexOf(item), place);
            if (car.CarIdentityData.IsPlayer)
                playerPlace = place;
        }
        // Needs a loop of its own, as the player's place is known only after the first.
        for (var place = 0; place < Items.Count; place++)
            Items[place].IsCollapsed.Value = !IsNear(place, playerPlace, Items.Count);
        // With the player at index 3 of six, index 1 is collapsed; at index 2, 0 to 3 all stay
        // open.
        IsDividerVisible.Value = playerPlace > 2;
    }

    /// <summary>The leader, and the riders next to the player: three at the ends of the field, else one before and one after him.</summary>
    static bool IsNear(int place, int playerPlace, int count)
    {
        if (place == 0)
            return true;
        if (playerPlace < 2)
            return place <= 3;
        // Of six riders, the last sees 3 to 5, and the one at index 3 sees 2 to 4.
        return playerPlace == count - 1 ? place >= count - 3 : Math.Abs(place - playerPlace) <= 1;
    }

    /// <summary>Cars of equal place keep their order.</summary>
    void SortByPlace()
    {
        // Starts from the race's own order each time, so that ties don't depend on the tick
        // before.
        carRaceDatas.CopyTo(carsByPlace, 0);
        for (var i = 1; i < carsByPlace.Length; i++)
            for (var j = i; j > 0 && carsByPlace[j - 1].ShownPlaceIndex > carsByPlace[j].ShownPlaceIndex; j--)
                (carsByPlace[j - 1], carsByPlace[j]) = (carsByPlace[j], carsByPlace[j - 1]);
    }
}
