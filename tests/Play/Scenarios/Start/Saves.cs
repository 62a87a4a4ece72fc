using System.Diagnostics;
using Dova.Engine;
using Dova.Persistence;
using Dova.Play.Saving;
using Dova.Quests;
using Stowa;

namespace Dova.Play.Scenarios;

/// <summary>
/// A game that saves without a pause is killed at a random moment of a save, two hundred times. Each next start must find a whole
/// save: the last one that was finished, or the one that was under way.
/// </summary>
static class Saves
{
    const int Kills = 200;
    const string Child = "child";

    /// <summary>Starting a game takes far longer than its saves, so the next ones start meanwhile and wait for their turn.</summary>
    const int GamesWaiting = 4;

    static string TemporaryFile => Path.Combine(App.PersistentDataPath, "save.jsav.tmp");

    [Scenario("saves", IsLong = true)]
    public static Report Run(string[] args)
    {
        if (args is [Child, var folder])
            SaveUntilKilled(folder);

        var seed = int.Parse(args.ElementAtOrDefault(0) ?? "1");
        var random = new Random(seed);
        int whole = 0, current = 0, halfWritten = 0, errors = 0, saves = 0;
        Log.Written += entry => errors += entry.Level == LogLevel.Info ? 0 : 1;

        var games = new Queue<Process>();
        for (var kill = 0; kill < Kills; kill++)
        {
            while (games.Count < Math.Min(GamesWaiting, Kills - kill))
                games.Enqueue(StartGame());
            using var game = games.Dequeue();
            var finished = KillWhileSaving(game, random);
            halfWritten += File.Exists(TemporaryFile) ? 1 : 0;

            var player = new Player();
            Load(player);
            saves = player.Levels;
            whole += player.IsWhole ? 1 : 0;
            current += saves - finished is 0 or 1 ? 1 : 0;
        }

        var report = new Report();
        report.Add("seed", seed);
        report.Add("kills", Kills);
        report.Add("saves", saves);
        report.Check("kills while the file was being written", halfWritten, halfWritten > 0);
        report.Check("starts with a whole save", whole, whole == Kills);
        report.Check("starts with the newest save", current, current == Kills);
        report.Check("errors", errors, errors == 0);
        Accidents.Check(report);
        KilledEvening.Check(report);
        SpoiltSaves.Check(report, every: 23);
        return report;
    }

    /// <summary>All the spoilt saves, of which the other scenario tries a few.</summary>
    [Scenario("saves-spoilt")]
    public static Report RunSpoilt(string[] args)
    {
        var report = new Report();
        SpoiltSaves.Check(report, every: 1);
        return report;
    }

    static Process StartGame() => Process.Start(
        new ProcessStartInfo("dotnet", [typeof(Saves).Assembly.Location, "saves", Child, App.PersistentDataPath])
        {
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
            // A killed program leaves its temporary files behind: let them lie among ours.
            Environment = { ["TMPDIR"] = Scratch.NewFolder(), ["DOTNET_EnableDiagnostics"] = "0" },
        })!;

    /// <summary>Gives the number of the last save that the game had finished.</summary>
    static int KillWhileSaving(Process game, Random random)
    {
        game.StandardInput.WriteLine();
        game.StandardOutput.ReadLine();
        var clock = Stopwatch.StartNew();
        var last = game.StandardOutput.ReadLine()!;

        // Saves take what the disk makes of them; the moment lies anywhere in the next two.
        var moment = clock.Elapsed * (1 + 2 * random.NextDouble());
        while (clock.Elapsed < moment)
            Thread.Yield();
        game.Kill();
        game.WaitForExit();
        while (game.StandardOutput.ReadLine() is { } later)
            last = later;
        return int.Parse(last);
    }

    static void SaveUntilKilled(string folder)
    {
        // A rehearsal in a folder of its own, so that no time of its turn goes into compiling.
        var player = new Player();
        Save(Load(player));
        Load(player);
        if (Console.ReadLine() == null)
            Environment.Exit(1);

        App.PersistentDataPath = folder;
        var manager = Load(player);
        for (var clock = Stopwatch.StartNew(); clock.Elapsed.TotalMinutes < 1;)
        {
            player.Levels++;
            Save(manager);
            Console.WriteLine(player.Levels);
        }
        Environment.Exit(1);
    }

    static void Save(PersistenceManager manager)
    {
        manager.Save();
        BackgroundWork.Disk.Finish();
    }

    static PersistenceManager Load(Player player)
    {
        var manager = new PersistenceManager(new LocalSaveSource("save", "k7"), [player]);
        manager.Load();
        return manager;
    }

    /// <summary>Holds the same number at both ends of a long record.</summary>
    sealed class Player : ISavable
    {
        readonly Dictionary<string, QuestSaveData> quests =
            Enumerable.Range(0, 200).ToDictionary(i => $"quest-{i}", _ => new QuestSaveData());

        public int Levels { get; set; }
        public bool IsWhole { get; private set; }

        public void Load(SaveData saveData)
        {
            Levels = saveData.Levels.CompletedCount;
            IsWhole = saveData.Quests.CurrentPoints == Levels && saveData.Quests.Quests?.Count == quests.Count;
        }

        public void Save(ref SaveData saveData)
        {
            saveData.Levels.CompletedCount = saveData.Quests.CurrentPoints = Levels;
            saveData.Quests.Quests = quests;
        }
    }
}
