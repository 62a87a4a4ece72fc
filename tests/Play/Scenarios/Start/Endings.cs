using System.Diagnostics;
using Dova.Engine;
using Dova.Play.Desktop;
using Dova.Play.Saving;
using Newtonsoft.Json;

namespace Dova.Play.Scenarios;

/// <summary>
/// The real game, started in a terminal by the command of the README, is ended in every way that there is while a player wins, buys and
/// unlocks things: <c>endings [all] [way]</c>, such as <c>endings all kill</c>. Without "all" a few seconds are drawn for each way;
/// <c>endings kill 7</c> repeats a single one. It needs Linux and a virtual desktop.
/// </summary>
static class Endings
{
    const int GamesAtOnce = 4, Samples = 3;
    const double MostMilliseconds = 2;

    /// <summary>Seconds for which build, start and play may last on a very busy machine. A game that has ended isn't waited for.</summary>
    const double LongestStart = 3600;

    /// <summary>A game that is deaf runs for ever. One that isn't may have to wait for its turn on the same machine.</summary>
    const double LongestEnd = 120;

    /// <summary>What a kill may cost.</summary>
    static readonly TimeSpan MostLost = TimeSpan.FromSeconds(2);

    const string Wayland = "Wayland display gone";

    static readonly string Sources = Path.GetFullPath(Path.Combine(Assets.ContentPath, ".."));

    static readonly (string Name, bool IsPolite, Action<Game> Do)[] Ways =
    [
        ("window closed", true, game => game.Desktop.Do("key alt+F4")),
        ("terminal closed", true, game => game.Terminal.Kill()),
        ("SIGTERM with SIGHUP", true, game => Process.Start("sh", ["-c", $"kill -TERM {game.Id}; kill -HUP {game.Id}"]).WaitForExit()),
        ("kill -9", false, game => Process.GetProcessById(game.Id).Kill()),
        ("display gone", true, game => game.Desktop.Break()),
        (Wayland, true, game => game.Desktop.Break()),
    ];

    [Scenario("endings", When.Released, IsLong = true)]
    public static Report Run(string[] args)
    {
        var report = new Report();
        // The first start builds the program, makes what art is missing, and shows how long each part takes.
        var (preferences, costs) = ("", new List<string>());
        var lengths = Array.ConvertAll(Evening.Parts, part =>
        {
            using var game = new Game(part, preferences, isBuilt: preferences != "");
            game.Await(Evening.Cost, LongestStart);
            costs.AddRange(Evening.Read(game.Folder)[^1].Text.Split(' ')[1..]);
            Ways[0].Do(game);
            game.HasEnded();
            preferences = Path.Combine(game.Folder, "preferences.json");
            return (game.Await("ends", 0) - game.Await("begins", 0)).TotalSeconds;
        });
        report.Add("seconds of a race's end, and of a purchase with a challenge", string.Join(", ", lengths.Select(length => length.ToString("0"))));

        report.Check("milliseconds of a frame that saves, usually and at most, after each", string.Join(", ", costs),
            costs.Select(double.Parse).Where((_, index) => index % 2 == 0).All(usual => usual <= MostMilliseconds));

        var dice = new Random(1);
        var chosen = args.Where(arg => double.TryParse(arg, out _)).Select(double.Parse).ToArray();
        var ways = Array.FindAll(Ways, way => args.All(arg => arg == "all" || double.TryParse(arg, out _) || way.Name.Contains(arg)));
        var cases = (from way in ways
                     from part in Evening.Parts.Index()
                     let length = (int)Math.Ceiling(lengths[part.Index])
                     from second in chosen.Length > 0 ? chosen : args.Contains("all") ? Enumerable.Range(0, length + 1).Select(whole => (double)whole)
                         : Enumerable.Range(0, Samples).Select(sample => length * (sample + dice.NextDouble()) / Samples)
                     select (Way: way, Part: part.Item, Second: second)).ToArray();
        var faults = new string?[cases.Length];
        Parallel.For(0, cases.Length, new ParallelOptions { MaxDegreeOfParallelism = GamesAtOnce }, index =>
        {
            var (way, part, second) = cases[index];
            if (End(way, part, second, preferences) is { } fault)
                faults[index] = $"{way.Name}, {second:0.0} s into the {part}: {fault}";
        });
        foreach (var way in ways)
        {
            var own = faults.Where((_, index) => cases[index].Way.Name == way.Name).ToArray();
            report.Check($"{way.Name}: times, and what was lost or halved", own.All(fault => fault == null) ? $"{own.Length}, nothing"
                : $"{own.Length}\n  {string.Join("\n  ", own.OfType<string>())}", own.All(fault => fault == null));
        }
        return report;
    }

    /// <summary>Gives what is wrong with the save that is left.</summary>
    static string? End((string Name, bool IsPolite, Action<Game> Do) way, string part, double second, string preferences)
    {
        try
        {
            using var game = new Game(part, preferences, isBuilt: true, isWayland: way.Name == Wayland);
            game.Await("begins", LongestStart);
            Thread.Sleep(TimeSpan.FromSeconds(second));
            var end = DateTime.UtcNow;
            way.Do(game);
            if (!game.HasEnded())
                return $"the game still runs {LongestEnd} s later";
            var diary = game.Accounts();
            var saved = game.Saved();
            if (saved.Fault() is { } half)
                return half;
            // What was saved must be what he had at the end, or after a kill a moment before.
            var place = Array.FindLastIndex(diary, line => line.Account == saved);
            var isCurrent = place == diary.Length - 1 || !way.IsPolite && place >= 0 && diary[place + 1].Time > end - MostLost;
            return isCurrent ? null : $"saved is {saved}, and he had {diary[^1].Account}";
        }
        catch (Exception e) when (e is IOException or TimeoutException or JsonException)
        {
            return e.Message;
        }
    }

    sealed class Game : IDisposable
    {
        static readonly Lock oneFolder = new();

        public Game(string part, string preferences, bool isBuilt, bool isWayland = false)
        {
            Desktop = new VirtualDesktop(isForOthers: true, isWayland: isWayland);
            lock (oneFolder)
            {
                App.PersistentDataPath = Folder;
                TestGame.WriteSave(JsonConvert.SerializeObject(Account.Start));
            }
            if (preferences != "")
                File.Copy(preferences, Path.Combine(Folder, "preferences.json"));
            // Under nohup the game would be deaf to the end of its terminal.
            var start = new ProcessStartInfo("env", ["--default-signal=HUP", "script", "--quiet", "--flush", "/dev/null"])
            {
                WorkingDirectory = Sources,
                RedirectStandardInput = true,
                RedirectStandardOutput = true,
                Environment =
                {
                    ["SHELL"] = "/bin/bash",
                    ["DOVA_DATA"] = Folder,
                    ["SDL_AUDIO_DRIVER"] = "dummy",
                    ["LP_NUM_THREADS"] = "2",
                },
            };
            foreach (var (name, value) in Desktop.Variables)
                start.Environment[name] = value;
            Terminal = Process.Start(start)!;
            Terminal.OutputDataReceived += (_, line) => output += line.Data + "\n";
            Terminal.BeginOutputReadLine();
            // The terminal's user types the README's command. Only the game itself hears of our player.
            Terminal.StandardInput.WriteLine($"dotnet run -c Release --project src/Player {(isBuilt ? "--no-build " : "")}"
                + $"-e DOTNET_STARTUP_HOOKS={typeof(Endings).Assembly.Location} -e {Evening.Choice}={part}");
            Terminal.StandardInput.Flush();
        }

        string output = "";

        public string Folder { get; } = Scratch.NewFolder();

        public VirtualDesktop Desktop { get; }

        public Process Terminal { get; }

        /// <summary>Of the game's own process, which the command has started; 0 before that.</summary>
        public int Id => Evening.Read(Folder) is [{ Text: ['p', 'i', 'd', ' ', .. var id] }, ..] ? int.Parse(id) : 0;

        /// <summary>When the player has written a line that begins like this.</summary>
        public DateTime Await(string text, double seconds)
        {
            for (var clock = Stopwatch.StartNew(); ; Thread.Sleep(50))
                if (Evening.Read(Folder).FirstOrDefault(line => line.Text?.StartsWith(text) == true) is { Text: not null } found)
                    return found.Time;
                else if (clock.Elapsed.TotalSeconds > seconds || Id != 0 && !IsRunning)
                    throw new TimeoutException($"Nothing '{text}' after {clock.Elapsed.TotalSeconds:0} s: {output}");
        }

        public bool HasEnded()
        {
            const double SecondsBetweenLooks = 0.05;

            // Looks are counted and not seconds: while the machine holds all programs, the game can't end either.
            for (var looks = 0; looks < LongestEnd / SecondsBetweenLooks; looks++, Thread.Sleep(TimeSpan.FromSeconds(SecondsBetweenLooks)))
                if (!IsRunning)
                    return true;
            return false;
        }

        bool IsRunning => Id != 0 && Directory.Exists($"/proc/{Id}");

        public (DateTime Time, Account Account)[] Accounts() =>
        [
            .. Evening.Read(Folder).Where(line => line.Text.StartsWith('{')).Select(line => (line.Time, JsonConvert.DeserializeObject<Account>(line.Text)!)),
        ];

        public Account Saved()
        {
            lock (oneFolder)
            {
                App.PersistentDataPath = Folder;
                return Account.Read(TestGame.SaveFile.Load()!.Data!);
            }
        }

        public void Dispose()
        {
            if (!HasEnded())
                Process.GetProcessById(Id).Kill();
            Terminal.Kill();
            Terminal.Dispose();
            Desktop.Dispose();
        }
    }
}
