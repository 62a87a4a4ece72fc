using System.Globalization;
using Dova.Play.Measuring;

namespace Dova.Play.Scenarios;

static class FrameRate
{
    const int Height = 648;

    /// <param name="args">The folder, the quality level, the render scale, the frames at each place, and the levels.</param>
    [Scenario("frame-cost")]
    public static Report Cost(string[] args)
    {
        var report = new Report();
        var (quality, scale, frames) = (int.Parse(args[1]), float.Parse(args[2], CultureInfo.InvariantCulture), int.Parse(args[3]));
        using var film = new Film(args[0], Height) { UsesDisplay = true };
        var save = TestGame.After(5);
        (save.Settings.IsValid, save.Settings.QualityLevel, save.Settings.RenderScale) = (true, quality, scale);
        var game = new TestGame(seed: 1, film, save);
        foreach (var level in args[4..])
            report.Add(level, FrameCost.Of(game, level, quality, scale, frames));
        return report;
    }
}
