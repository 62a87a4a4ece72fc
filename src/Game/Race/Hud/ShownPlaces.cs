using Dova.Engine;
using Dova.Engine.Injection;

namespace Dova.Core.Levels;

/// <summary>
/// Gives everything that tells places the same ones, and holds them back so far that they can be read: of two riders side by side
/// each is ahead many times a second.
/// </summary>
public sealed class ShownPlaces : IRaceInitSubSystem, ITickable
{
    /// <summary>Seconds until a rider may be shown again in a place that he has left.</summary>
    public const float Rest = 0.3f;

    /// <summary>Metres by which a rider must be in front before he is shown so: nobody can see less.</summary>
    const float ClearLead = 1;

    RaceSystem race = null!;
    CarRaceData[] order = [];

    /// <summary>When each rider may be shown again in each place.</summary>
    double[,] freeAt = new double[0, 0];

    public void OnRaceInitialized(RaceSystem raceSystem, CarRaceData[] carRaceDatas)
    {
        (race, order) = (raceSystem, [.. carRaceDatas]);
        freeAt = new double[order.Length, order.Length];
        for (var place = 0; place < order.Length; place++)
            order[place].ShownPlaceIndex = place;
    }

    public void Tick()
    {
        // The finish counts as it was.
        if (!race.IsRaceActive)
            Array.Clear(freeAt);
        for (var i = 1; i < order.Length; i++)
            for (var place = i; place > 0 && TrySwap(place); place--) { }
    }

    /// <summary>Lets the rider in this place pass the one before him, if he has done so in the race.</summary>
    bool TrySwap(int place)
    {
        var (ahead, behind) = (order[place - 1], order[place]);
        var hasPassed = behind.PlaceIndex < ahead.PlaceIndex
            && (behind.RuntimePlaceScore > ahead.RuntimePlaceScore + ClearLead || !behind.IsActive || !race.IsRaceActive);
        if (!hasPassed || !IsFree(ahead, place) || !IsFree(behind, place - 1))
            return false;
        Put(behind, place - 1);
        Put(ahead, place);
        return true;
    }

    bool IsFree(CarRaceData car, int place) => Time.Now >= freeAt[car.CarIdentityData.Index, place];

    void Put(CarRaceData car, int place)
    {
        freeAt[car.CarIdentityData.Index, car.ShownPlaceIndex] = Time.Now + Rest;
        order[place] = car;
        car.ShownPlaceIndex = place;
    }
}
