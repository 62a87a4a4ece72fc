using Dova.Engine;

namespace Dova.Play.Saving;

/// <summary>The save of somebody who has come far, as the game itself writes it.</summary>
static class LateSave
{
    public static string Play()
    {
        var save = Shopper.With(5000, races: 80) with { TrophyRoad = new() { Rating = 2100 } };
        using var game = new TestGame(save: save);
        for (var race = 0; race < 3; race++)
        {
            game.GoOn(until: () => game.IsAtStart);
            game.FinishAs(1);
            game.GoToNextGrid();
        }
        App.Quit();
        return TestGame.SaveFile.Load()!.Data!;
    }
}
