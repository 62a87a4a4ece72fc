using System.Diagnostics;
using Dova.Core.Cars;
using Dova.Core.Levels;
using Dova.Engine;
using Dova.Engine.Baking;
using Dova.Engine.Input;
using Dova.Play.Desktop;
using Dova.Play.Drivers;
using Dova.Play.Filming;
using Dova.Play.Measuring;
using Dova.Settings;
using Dova.UI;

namespace Dova.Play.Scenarios;

/// <summary>
/// The game on machines that aren't here: the software driver is told to call itself a graphics card, to offer no more than a Mac, to draw by
/// way of Vulkan. Garage, races and wrecks must look like the usual ones, also with strict shaders.
/// </summary>
static class Drivers
{
    const int Height = 360;

    /// <summary>Share of a picture that may look different: particles fly otherwise where there are more of them.</summary>
    const double MostDifferent = 0.05;

    /// <summary>Pixels of it that are left in a corner of the screen. Under X11 it is no part of the picture.</summary>
    const int TipOfMouse = 10;

    const double LongestStart = 15;

    const int Starts = 3, GamesAtOnce = 3;

    /// <summary>Each quality by its digit. The highest asks most of a driver; each further one would compile as many shaders again.</summary>
    const string Qualities = "012", QuickQualities = "2";

    static readonly string Sources = Path.GetFullPath(Path.Combine(Assets.ContentPath, ".."));

    /// <summary>Who rode other tracks before meets other rivals, so that a single track has pictures of its own to be compared with.</summary>
    const string Usual = "usual", UsualStart = "usual, one track", Strict = "strict", Partner = "strict, with numbers";

    static readonly (string, string)[] Card = [("force_gl_renderer", "Some Card"), ("force_gl_vendor", "Some")];

    static readonly (string, string)[] Vulkan = [("LIBGL_ALWAYS_SOFTWARE", "1"), ("MESA_LOADER_DRIVER_OVERRIDE", "zink")];

    static readonly (string Name, (string, string)[] Variables)[] StandIns =
    [
        ("a card", Card),
        ("a card without a shader cache", [.. Card, ("MESA_SHADER_CACHE_DISABLE", "true")]),
        ("a Mac's card", [.. Card, ("MESA_GL_VERSION_OVERRIDE", "4.1")]),
        ("a card by way of Vulkan", [.. Card, .. Vulkan]),
        ("processors by way of Vulkan", Vulkan),
    ];

    /// <param name="args">The folder for the pictures, and levels, if not all.</param>
    [Scenario("drivers", When.ReleasedAlone, IsLong = true)]
    public static Report Run(string[] args)
    {
        var report = new Report();
        var folder = args.FirstOrDefault() ?? Scratch.NewFolder();
        string[] levels = args.Length > 1 ? args[1..] : [.. LevelFiles.Names];
        Film(report, folder, Qualities, hasDesktop: true, [(Usual, [], levels), (UsualStart, [], levels[..1]), (Strict, Card, [.. levels, Strict]),
            (Partner, Card, [.. levels, Partner]), .. StandIns.Select((standIn, index) => (standIn.Name, standIn.Variables, index == 0 ? levels : levels[..1]))]);
        foreach (var (index, (name, _)) in StandIns.Index())
            foreach (var picture in PicturesOf(folder, name))
            {
                var share = PictureDifference.Share(Path.Combine(folder, index == 0 ? Usual : UsualStart, picture), Path.Combine(folder, name, picture));
                report.Check($"{name}: share of {picture} that looks different", Math.Round(share, 3), share <= MostDifferent);
            }
        CompareStrict(report, folder);
        CompareDesktops(report, folder);
        CheckStarts(report);
        return report;
    }

    /// <summary>What can be seen without a display, on a machine that has just the software driver.</summary>
    [Scenario("drivers-quick")]
    public static Report RunQuick(string[] args)
    {
        var report = new Report();
        var folder = args.FirstOrDefault() ?? Scratch.NewFolder();
        Film(report, folder, QuickQualities, hasDesktop: false, [(Strict, Card, ["Neon", Strict]), (Partner, Card, ["Neon", Partner])]);
        CompareStrict(report, folder);
        return report;
    }

    /// <summary>What the screen shows there, since a window smooths edges only as it shows them.</summary>
    static void CompareDesktops(Report report, string folder)
    {
        var pictures = Array.ConvertAll(["x11", "wayland"], system =>
        {
            var file = Path.Combine(folder, $"{system}.png");
            var fault = Play(["desktop-picture", file, system], []);
            report.Check($"{system}: played", fault ?? "all", fault == null);
            return file;
        });
        var pixels = PictureDifference.Pixels(pictures[0], pictures[1]);
        report.Check("pixels that look different under Wayland and X11", pixels, pixels <= TipOfMouse);
    }

    static void CheckStarts(Report report)
    {
        Publish.Do(Sources, "dotnet", "build", "src/Player", "-c", "Release");
        using var desktop = new VirtualDesktop(isForOthers: true);
        var cache = Scratch.NewFolder();
        foreach (var (name, variables) in StandIns)
        {
            var data = Scratch.NewFolder();
            report.Add($"{name}: seconds of the first start, which measures the machine and makes what art is missing", Start());
            // Another program may hold one of them up.
            var seconds = Start();
            for (var i = 1; i < Starts && seconds > LongestStart; i++)
                seconds = Math.Min(seconds, Start());
            report.Check($"{name}: seconds until a race can be started", seconds, seconds <= LongestStart);

            double Start()
            {
                using var game = new RealProgram(Sources, cache, data, ["dotnet", "run", "--no-build", "-c", "Release", "--project", "src/Player"],
                    [.. desktop.Variables, .. variables]);
                return game.AwaitRideable();
            }
        }
    }

    /// <summary>Plays each game in a process of its own, some side by side.</summary>
    static void Film(Report report, string folder, string qualities, bool hasDesktop,
        (string Name, (string, string)[] Variables, string[] Levels)[] games)
    {
        var faults = new string?[games.Length];
        Parallel.For(0, games.Length, new ParallelOptions { MaxDegreeOfParallelism = GamesAtOnce }, i =>
        {
            // None takes the focus from another.
            using var desktop = hasDesktop ? new VirtualDesktop(isForOthers: true) : null;
            faults[i] = Play(["driver-pictures", Path.Combine(folder, games[i].Name), qualities, .. games[i].Levels],
                [.. desktop?.Variables ?? [("DISPLAY", ""), ("WAYLAND_DISPLAY", "")], .. games[i].Variables]);
        });
        foreach (var (game, fault) in games.Zip(faults))
            report.Check($"{game.Name}: played", fault ?? "all", fault == null);
    }

    /// <summary>Gives what it said when it has failed.</summary>
    static string? Play(string[] args, (string, string)[] variables)
    {
        var program = Bakery.RunningProgram();
        var start = new ProcessStartInfo(program[0], [.. program[1..], .. args])
            { RedirectStandardOutput = true, RedirectStandardError = true };
        foreach (var (variable, value) in variables)
            start.Environment[variable] = value;
        using var game = Process.Start(start)!;
        var faults = game.StandardError.ReadToEndAsync();
        var text = game.StandardOutput.ReadToEnd();
        game.WaitForExit();
        return game.ExitCode == 0 ? null : $"{text}{faults.Result}";
    }

    /// <summary>All else is the same there, to the last spark.</summary>
    static void CompareStrict(Report report, string folder)
    {
        foreach (var picture in PicturesOf(folder, Strict))
        {
            var pixels = PictureDifference.Pixels(Path.Combine(folder, Partner, picture), Path.Combine(folder, Strict, picture));
            report.Check($"{picture}: pixels that the driver may paint as it likes", pixels, pixels == 0);
        }
    }

    static IEnumerable<string> PicturesOf(string folder, string name) =>
        Directory.GetFiles(Path.Combine(folder, name)).Select(file => Path.GetFileName(file)).Order();

    /// <summary>A part of the others, for a process of its own: <c>driver-pictures folder qualities levels [strict]</c>.</summary>
    [Scenario("driver-pictures", When.Asked)]
    public static Report Film(string[] args)
    {
        var report = new Report();
        var levels = args[2..];
        if (levels[^1] is Strict or Partner)
        {
            StrictShaders.Use(areNumbers: levels[^1] == Partner);
            levels = levels[..^1];
        }
        // Only the long scenario has a display for it.
        using var film = new Film(args[0], Height) { UsesDisplay = true };
        // A card would compile the highest quality's shaders first.
        using var game = new TestGame(film: film, save: TestGame.After(5),
            prepare: () => Preferences.SetInt(SettingsController.QualityKey, args[1][0] - '0'));
        var settings = game.Resolve<SettingsData>();
        settings.RenderScale.Value = 1;
        report.Check("driver", Machine.Graphics, IsAsAsked());
        // One quality after the other: each change of it takes as long as a level.
        foreach (var quality in args[1])
        {
            settings.QualityLevel.Value = quality - '0';
            foreach (var (index, level) in levels.Index())
            {
                var race = new FilmedRace(game, level);
                if (index == 0)
                    VisitGarage(quality);
                race.Ride(5);
                Keep($"{level}-race-{quality}");
                game.Player.Resolve<CarHealth>().Explode(null);
                TestGame.Run(0.4f);
                Keep($"{level}-wreck-{quality}");
                race.Rest(1);
            }
        }
        report.Check("faults", game.Faults.FirstOrDefault() ?? "none", game.Faults.Count == 0);
        return report;

        void VisitGarage(char quality)
        {
            game.Click("Garage tab");
            game.WaitFor<GarageScreen>();
            TestGame.Run(1);
            Keep($"garage-{quality}");
            TestGame.Press(Key.Escape);
            game.WaitFor<RaceStartScreen>();
        }

        void Keep(string name)
        {
            // The first one chooses how coarse distant things are.
            film.Take(0).Dispose();
            using var picture = film.Take(0);
            film.Save(name, picture);
        }
    }

    /// <summary>Another part, since a process keeps to one kind of desktop: <c>desktop-picture file x11|wayland</c>.</summary>
    [Scenario("desktop-picture", When.Asked)]
    public static Report TakeDesktop(string[] args)
    {
        var report = new Report();
        using var desktop = args[1] == "x11" ? new VirtualDesktop() : new VirtualDesktop(width: Height * 16 / 9, height: Height, isWayland: true);
        using var film = new Film("", Height) { UsesDisplay = true };
        using var game = new TestGame(film: film, save: TestGame.After(5), prepare: () => Preferences.SetInt(SettingsController.QualityKey, 0));
        game.Resolve<SettingsData>().RenderScale.Value = 1;
        new FilmedRace(game, "Beach").Ride(5);
        // With the first ones the window comes to its size.
        for (var i = 0; i < 4; i++)
            film.Take(0).Dispose();
        // Another thread shows them.
        Thread.Sleep(1000);
        desktop.Picture(args[0]);
        report.Check("faults", game.Faults.FirstOrDefault() ?? "none", game.Faults.Count == 0);
        return report;
    }

    /// <summary>Whether the driver does as its variables say: others would ignore them, and be compared with themselves.</summary>
    static bool IsAsAsked()
    {
        return IsSet("force_gl_renderer", name => Machine.Graphics.Name == name)
            && IsSet("MESA_GL_VERSION_OVERRIDE", version => Machine.Graphics.Version.StartsWith(version, StringComparison.Ordinal))
            && IsSet("MESA_LOADER_DRIVER_OVERRIDE", _ => File.ReadAllText("/proc/self/maps").Contains("libvulkan"));

        static bool IsSet(string variable, Func<string, bool> shows) => Environment.GetEnvironmentVariable(variable) is not { } value || shows(value);
    }
}
