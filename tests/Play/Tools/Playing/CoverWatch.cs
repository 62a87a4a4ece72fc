using Dova.Core.Levels;
using Dova.UI;
using Panto;

namespace Dova.Play.Playing;

/// <summary>Tells of every window that comes over a race while that runs.</summary>
static class CoverWatch
{
    /// <summary>For one run of the program.</summary>
    public static void Follow(TestGame game) => game.Resolve<UIFrame>().CurrentWindowChanged += (_, window, _) =>
    {
        if (window is not (RaceScreen or null) && game.IsLoaded && game.Race.Resolve<RaceSystem>().IsRaceActive)
            game.Faults.Add($"{window} covers a race that runs.");
    };
}
