using Dova.Core.Cars;
using Dova.Core.Levels;
using Dova.Engine;
using Dova.UI;

namespace Dova.Play.Racing;

/// <summary>Reads every place that the race's screen shows: the large number, the list, and the tags over the rivals.</summary>
sealed class PlaceWatch(TestGame game)
{
    /// <summary>A place that comes back sooner has flickered.</summary>
    const double Rest = 0.3;

    readonly RaceScreenViewModel screen = game.Race.Resolve<RaceScreenViewModel>();
    readonly Dictionary<object, int> shown = [];
    readonly Dictionary<(object Sign, int Place), double> left = [];

    public int Flickers { get; private set; }

    public void Look()
    {
        if (!game.Race.Resolve<RaceSystem>().IsRaceActive)
            return;
        Read(screen, screen.Place.Value);
        foreach (var row in screen.LeaderboardWidget.Value.LeaderboardItems)
            Read(row, row.Place.Value);
        foreach (var car in game.Cars)
        {
            if (car.Resolve<CarViewModel>().RaceWidget.Value is not PlaceIndicatorViewModel tag)
                continue;
            if (tag.IsActive.Value)
                Read(tag, tag.Place.Value);
            else
                shown.Remove(tag);
        }
    }

    void Read(object sign, int place)
    {
        if (shown.TryGetValue(sign, out var last) && last != place)
        {
            left[(sign, last)] = Time.Now;
            // Frames and the rest don't end on the same instant.
            if (left.TryGetValue((sign, place), out var since) && Time.Now - since < Rest - TestGame.Frame / 2)
                Flickers++;
        }
        shown[sign] = place;
    }
}
