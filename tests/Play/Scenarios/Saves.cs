/*
 * Checks that a game killed in the middle of saving leaves a save that can be read whole. The
 * scenario plays two parts: the parent starts its own assembly again with the child argument, and
 * that child saves in a loop until it is killed. Both use one folder, so each child goes on from
 * what the last one left, and the parent loads the save after each kill. Player puts one number in
 * two places of the record, which shows a torn save.
 */
using System.Diagnostics;
using Dova.Engine;
using Dova.Persistence;
using Stowa;

namespace Dova.Play.Scenarios;

/// <summary>A game that saves without a pause is killed again and again, at random moments: each next start must find a whole save.</summary>
static class Saves
{
    const int Saved = 200;
    const int Kills = 25;
    const string Child = "child";

    public static Report Run(string[] args)
    {
        var report = new Report();
        Log.ConsoleLevel = LogLevel.Warning;
        // The child gets its folder from the parent and leaves before any of the parent's
        // counting.
        if (args.ElementAtOrDefault(0) == Child)
        {
            App.PersistentDataPath = args[1];
            SaveOn();
            return report;
        }

        App.PersistentDataPath = Directory.CreateTempSubdirectory("dova-saves-").FullName;
        var seed = int.Parse(args.ElementAtOrDefault(0) ?? "1");
        var random = new Random(seed);
        // Starts at 0, the state before any save, so that the first result also has something to
        // be compared with.
        var progress = new List<int> { 0 };
        var errors = 0;
        Log.Written += entry => errors += entry.Level == LogLevel.Error ? 1 : 0;
        for (var kill = 0; kill < Kills; kill++)
        {
            KillWhileSaving(random);
            var game = new Player();
            Load(game);
            // A torn save counts as -1, which fails both checks below: it isn't above 0, and 0 12
            // -1 40 isn't in rising order.
            progress.Add(game.IsWhole ? game.Levels : -1);
        }

        report.Add("seed", seed);
        report.Add("saves survived", progress[^1]);
        report.Check("starts with a whole save", progress.Count(levels => levels > 0), progress.Skip(1).All(levels => levels > 0));
        // Each start must find at least as many levels as the one before; a fall means that an
        // older save came back.
        report.Check("nothing earned was lost", string.Join(' ', progress), progress.SequenceEqual(progress.Order()));
        report.Check("errors", errors, errors == 0);
        Directory.Delete(App.PersistentDataPath, recursive: true);
        return report;
    }

    /// <summary>
    /// The delay, from 0 to 150 ms, comes from the seeded generator, but the moment it hits also
    /// depends on the machine, so a seed repeats the delays and not the exact kills.
    /// </summary>
    static void KillWhileSaving(Random random)
    {
        using var game = Process.Start(new ProcessStartInfo("dotnet", [typeof(Saves).Assembly.Location, "saves", Child, App.PersistentDataPath])
        {
            RedirectStandardOutput = true,
        })!;
        game.StandardOutput.ReadLine(); // it has saved for the first time
        Thread.Sleep(TimeSpan.FromMilliseconds(random.NextDouble() * 150));
        game.Kill();
        game.WaitForExit();
    }

    static void SaveOn()
    {
        var game = new Player();
        var manager = Load(game);
        for (var i = 0; i < Saved; i++)
        {
            game.Levels++;
            manager.Save();
            // The parent takes the first line of output as the sign that a save exists, so nothing
            // may be printed before it.
            if (i == 0)
                Console.WriteLine("saving");
        }
    }

    /// <summary>
    /// Parent and child both come through here, so they name the same save.
    /// </summary>
    static PersistenceManager Load(Player game)
    {
        var manager = new PersistenceManager(new LocalSaveSource("save", "k7"), [game]);
        manager.Load();
        return manager;
    }

    /// <summary>Holds the same number at both ends of a long record.</summary>
    sealed class Player : ISavable
    {
        /// <summary>
        /// Makes the record long, so that a kill has a fair chance to fall within the writing.
        /// </summary>
        const int Quests = 400;

        public int Levels { get; set; }

        public bool IsWhole { get; private set; }

        public void Load(SaveData saveData)
        {
            Levels = saveData.Levels.CompletedCount;
            // Without a save there are no quests to count, so at 0 levels the equal numbers are
            // enough.
            IsWhole = saveData.Quests.CurrentPoints == Levels && (Levels == 0 || saveData.Quests.Quests!.Count == Quests);
        }

        public void Save(ref SaveData saveData)
        {
            saveData.Levels.CompletedCount = saveData.Quests.CurrentPoints = Levels;
            saveData.Quests.Quests = Enumerable.Range(0, Quests).ToDictionary(i => $"quest-{i}", _ => new Dova.Quests.QuestSaveData());
        }
    }
}
