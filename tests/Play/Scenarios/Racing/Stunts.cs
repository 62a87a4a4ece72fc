using Dova.Testing;

namespace Dova.Play.Scenarios;

/// <summary>Nitro, tricks and what stands on the track, in the real game and by real input.</summary>
static class Stunts
{
    /// <param name="args">A folder for pictures, if any are wanted.</param>
    [Scenario("action")]
    public static Report Run(string[] args)
    {
        var report = new Report();
        using var film = Film.For(args);
        using var game = new TestGame(film: film, save: TestGame.After(10));
        if (film != null)
            TrackThings.Show(game);
        else
            TrackThings.Check(game, report);
        report.Check("faults", string.Join("; ", game.Faults.Distinct()), game.Faults.Count == 0);
        return report;
    }
}
