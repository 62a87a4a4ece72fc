using System.Globalization;
using Dova.Core.Levels;
using Dova.Engine;
using Dova.EntryPoint;
using Dova.Play.Filming;
using Dova.Play.Measuring;
using Dova.Settings;
using Panto;

namespace Dova.Play.Scenarios;

/// <summary>What the game takes of a machine with a software driver. For a quiet machine; with a display it opens a real window.</summary>
static class FrameRate
{
    const int Height = 648, Highest = 2;
    const int LeastGain = 10, MostBenchmarkSeconds = 5, MostMegabytes = 410, MostMegabytesLater = 440, LevelsInARow = 30, LeastHeadlessSpeed = 170;

    /// <summary>The compiler improves what runs for some ten races.</summary>
    const int HeadlessRaces = 16;

    const string Level = "Harbour";

    /// <param name="args">The folder for the pictures.</param>
    [Scenario("frame-rate", When.ReleasedAlone)]
    public static Report Run(string[] args)
    {
        var report = new Report();
        using (var film = new Film(args.FirstOrDefault() ?? Path.Combine(Path.GetTempPath(), "dova-frame-rate"), Height) { UsesDisplay = true })
        {
            Scratch.ForgetSaves();
            var first = Start(film);
            report.Check("seconds that the first start measures", first.Measuring, first.Measuring is > 0 and <= MostBenchmarkSeconds);
            var second = Start(film);
            report.Check("seconds that the second start measures", second.Measuring, second.Measuring == 0);
            report.Check("level and scale that it has chosen", first.Tier, second.Tier == first.Tier);
            report.Add("seconds from the first scene to the grid", (first.Seconds, second.Seconds));
            Compare(report, Boot(film, first.Tier), first.Tier);
        }
        CheckHeadlessSpeed(report);
        return report;
    }

    /// <summary>The last figure alone.</summary>
    [Scenario("headless", When.Asked)]
    public static Report Headless(string[] args)
    {
        var report = new Report();
        CheckHeadlessSpeed(report);
        return report;
    }

    /// <param name="args">The folder, the quality level, the render scale, the frames at each place; then levels, if not all.</param>
    [Scenario("frame-cost", When.Asked)]
    public static Report Cost(string[] args)
    {
        var report = new Report();
        var tier = (Quality: int.Parse(args[1]), Scale: float.Parse(args[2], CultureInfo.InvariantCulture));
        using var film = new Film(args[0], Height) { UsesDisplay = true };
        var game = Boot(film, tier);
        foreach (var level in args.Length > 4 ? args[4..] : LevelFiles.Names)
        {
            var cost = FrameCost.Of(game, level, tier.Quality, tier.Scale, int.Parse(args[3]));
            report.Check(level, cost, cost.LateShaders == 0 && (tier.Quality > 0 || IsInBudget(cost)));
        }
        return report;
    }

    /// <summary>Apart from the rest, whose several starts leave their traces. Levels that have to be baked first leave theirs too.</summary>
    [Scenario("memory", When.ReleasedAlone)]
    public static Report Memory(string[] args)
    {
        var report = new Report();
        using var film = new Film(Path.Combine(Path.GetTempPath(), "dova-memory"), Height) { UsesDisplay = true };
        var game = Boot(film, (0, 1));
        var first = RaceMegabytes();
        report.Check("megabytes in a race", first, first < MostMegabytes);

        // As players leave them: what a race's last screens keep counts too.
        game.RideToFinish();
        game.GoToNextGrid();
        for (var i = 1; i < LevelsInARow; i++)
        {
            game.FinishAs(1 + i % 6);
            game.GoToNextGrid();
        }
        var last = RaceMegabytes();
        report.Check($"megabytes after {LevelsInARow} levels", last, last < MostMegabytesLater);
        return report;

        long RaceMegabytes() => FrameCost.Of(game, Level, 0, 1, framesAStop: 5).Megabytes;
    }

    static bool IsInBudget(FrameCost cost) =>
        cost.MostTriangles <= FrameCost.Lowest.Triangles && cost.MostDraws <= FrameCost.Lowest.Draws;

    static void Compare(Report report, TestGame game, (int Quality, float Scale) tier)
    {
        var chosen = FrameCost.Of(game, Level, tier.Quality, tier.Scale, framesAStop: 40);
        report.Check("the chosen quality", chosen, tier.Quality > 0 || IsInBudget(chosen));
        var highest = FrameCost.Of(game, Level, Highest, 1, framesAStop: 4);
        report.Add("the highest quality", highest);
        var gain = Math.Round(chosen.FramesASecond / highest.FramesASecond, 1);
        report.Check("frames of the chosen quality for one of the highest", gain, gain >= LeastGain);
        var late = chosen.LateShaders + highest.LateShaders + FrameCost.Of(game, Level, 0, 1, framesAStop: 1).LateShaders;
        report.Check("shaders compiled in races, also after changes of the quality", late, late == 0);
    }

    static TestGame Boot(Film film, (int Quality, float Scale) tier)
    {
        var save = TestGame.After(5);
        (save.Settings.IsValid, save.Settings.QualityLevel, save.Settings.RenderScale) = (true, tier.Quality, tier.Scale);
        // Which shaders a start compiles is decided before the save is read.
        return new TestGame(seed: 1, film, save, () => Preferences.SetInt(SettingsController.QualityKey, tier.Quality));
    }

    /// <summary>As a player starts it: on the machine's clock, with every frame drawn.</summary>
    static (double Seconds, double Measuring, (int Quality, float Scale) Tier) Start(Film film)
    {
        App.Reset(new SystemClock());
        film.Open();
        film.DrawsEveryFrame = true;
        var (begun, measuring) = (0.0, 0.0);
        Log.Written += entry =>
        {
            if (entry.Text.EndsWith("</b> AdaptiveGraphicsSettingsBenchmark"))
                begun = Time.RealNow;
            if (entry.Text.Contains("Median FPS is"))
                measuring = Time.RealNow - begun;
        };
        BootScene.Start();
        var scope = Scenes.FindComponent<GameScope>()!;
        while (scope.Resolve<UIFrame>().CurrentWindow == null && Time.RealNow < 120)
            FrameLoop.RunFrame();
        var settings = scope.Resolve<SettingsData>();
        var result = (Math.Round(Time.RealNow, 1), Math.Round(measuring, 1), (settings.QualityLevel.Value, settings.RenderScale.Value));
        App.Quit();
        film.DrawsEveryFrame = false;
        return result;
    }

    static void CheckHeadlessSpeed(Report report)
    {
        var speed = HeadlessSpeed();
        report.Check("a race without a window, in times of real time", speed, speed >= LeastHeadlessSpeed);
    }

    /// <summary>The best of some, with nitro and tricks: the first ones still wait for the compiler.</summary>
    static int HeadlessSpeed()
    {
        using var game = new TestGame(save: TestGame.After(5));
        return Enumerable.Range(0, HeadlessRaces).Max(_ =>
        {
            var race = new FilmedRace(game, Level);
            var (start, clock) = (Time.Now, new WorkClock());
            race.RideUntil(() => race.Along >= race.Plan.FinishLine - 5);
            return (int)((Time.Now - start) / clock.Seconds);
        });
    }
}
