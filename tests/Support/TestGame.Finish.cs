using Dova.Core.Levels;
using Dova.Engine.Input;
using Dova.Engine.Interface;
using Dova.UI;

namespace Dova.Testing;

// From the finish line to the next grid.
sealed partial class TestGame
{
    /// <summary>True when nothing stands between the player and the start of the race.</summary>
    public bool IsAtStart => Window is RaceStartScreen && IsLoaded && Resolve<Panto.UIFrame>().IsInteractable;

    /// <summary>Starts the race and ends it at once, with the player in this place.</summary>
    public void FinishAs(int place)
    {
        // From the 22nd race on an offer may stand before the start.
        if (Window is not RaceStartScreen)
            GoOn(() => IsAtStart);
        var race = Race.Resolve<RaceSystem>();
        Steer(0, 1);
        Expect(() => race.IsRaceActive, 5, "start");
        Run(0.5f);
        Devices.ReleaseAll();
        End(race, place);
    }

    /// <summary>Ends a running race at once, with the player in this place.</summary>
    public static void End(RaceSystem race, int place)
    {
        foreach (var (index, car) in race.Cars.Index())
        {
            car.PlaceIndex = index == 0 ? place - 1 : index < place ? index - 1 : index;
            (car.Time, car.RuntimePlaceScore) = (70 + 0.83f * car.PlaceIndex, 1);
        }
        race.FinishRace();
    }

    /// <summary>Takes the plain way out of every screen after a race, until the next start is free. Gives the presses that it took.</summary>
    /// <param name="onWindow">Called before each press.</param>
    public int GoToNextGrid(Action? onWindow = null)
    {
        var finished = Race;
        return GoOn(() => IsAtStart && Race != finished, onWindow);
    }

    /// <summary>Takes the plain way out of every screen until the condition holds. Gives the presses that it took.</summary>
    public int GoOn(Func<bool> until, Action? onWindow = null)
    {
        var presses = 0;
        Expect(() =>
        {
            if (until())
                return true;
            if (Array.Exists(Controls(), control => control is Button { IsWayOut: true }))
            {
                onWindow?.Invoke();
                var window = Window;
                Press(Key.Escape);
                presses++;
                RunUntil(() => Window != window || until(), Patience / 2);
                // Whoever presses on at once means the last screen.
                RunUntil(until, 0.4f);
            }
            return false;
        }, 60, "end of the screens after the race");
        return presses;
    }
}
