/*
 * Rides a race, goes on to the next and quits twice, and compares the event log that the game
 * writes with what each step should leave in it. Check runs the three steps on one TestGame, in an
 * order they depend on: the way to the next race begins where the first race ended, and the first
 * quit falls into the race which that way started. TakeLines returns just the lines added since
 * the last reading, so a step drops what went before by calling it and ignoring the result.
 */
using Dova.Engine;
using Dova.Engine.Input;
using Dova.Inventory;
using Dova.UI;
using Newtonsoft.Json.Linq;

namespace Dova.Play.Scenarios;

/// <summary>What a race and the way to the next leave in the publisher's log file.</summary>
sealed class TrackedRace(TestGame game, Report report)
{
    /// <summary>
    /// Lines of the log already handed out. TakeLines slices the file from here, so the count holds
    /// only while the file grows, across restarts too.
    /// </summary>
    int linesRead;

    public static void Check(Report report)
    {
        using var game = new TestGame(save: TestGame.After(8));
        var tracked = new TrackedRace(game, report);
        tracked.CheckRace();
        tracked.CheckWayToNextRace();
        tracked.CheckQuits();
        report.Check("faults while tracking", string.Join("; ", game.Faults), game.Faults.Count == 0);
    }

    static string Name(JObject line) => (string)(line["name"] ?? line["screen"] ?? line["method"])!;

    /// <summary>
    /// The payload of a transition is JSON inside a string, hence the second parse. A mark without
    /// detail would end in a blank, which Trim takes off: "finish_screen enter".
    /// </summary>
    static string Marks(JObject[] lines) => string.Join(", ", lines.Where(line => Name(line) == "race_transition")
        .Select(line => JObject.Parse((string)line["extra1"]!))
        .Select(mark => $"{mark["step"]} {mark["action"]} {mark["detail"]}".Trim()));

    void CheckRace()
    {
        game.Resolve<InventoryStorage>().Add(ItemType.NitroToken, 1, null);
        var ride = new TrialRide(game, plan => plan.Objects = [TrialRide.Thing("Track/Barrier", 3, 1300), TrialRide.Thing("Track/Crates", 3, 100)]);
        // Drops what the start and the added token have logged, so that the next reading begins
        // with the race.
        TakeLines();
        ride.From(0, 262).Until(() => ride.IsInAir);
        TestGame.Press(Key.Up);
        ride.Until(() => !ride.IsInAir);
        ride.From(3, 1250);
        ride.Until(() => ride.IsWrecked);
        ride.Until(() => !ride.IsWrecked);
        ride.FillNitro();
        TestGame.Press(Key.LeftShift);
        ride.Until(() => !ride.Nitro.IsBoosting.Value);
        TestGame.Press(Key.N);
        ride.Until(() => !ride.Player.IsActive, 90);
        Devices.ReleaseAll();

        // The day's quests and the way to the next race have their own lines between these.
        var lines = Array.FindAll(TakeLines(), line => !Name(line).StartsWith("quest_") && Name(line) != "race_transition");
        Expect("a race with a trick, a crash, a free nitro and a paid one", string.Join(' ', lines.Select(Name)),
            "trackLevelStarted trick_performed collision nitro_free nitro_used NitroToken_outcome nitro_paid nitro_used trackLevelCompleted");
        // Takes exactly nine lines; with any other number the check above has already failed. The
        // fifth is the nitro_used that follows nitro_free, not the paid one.
        if (lines is not [var start, var trick, var crash, _, var nitro, _, _, _, var finish])
            return;
        Expect("its start", $"{start["tag"]} {start["level"]} {JObject.Parse((string)start["extra1"]!).SelectToken("Vehicles[0].Name")}", "Beach 9 Bike");
        Expect("its trick", $"{JObject.Parse((string)trick["extra1"]!)["side"]}"[..5], "Pitch");
        // The barrier at 1300 is first in the list of objects but lies beyond the crates at 100,
        // so the 2 is its place along the track.
        Expect("its crash, into the second obstacle of the track", $"{crash["extra1"]} {crash["extra2"]}", "Beach 2");
        Expect("its nitro, in per cent", $"{nitro["param3"]}", "100");
        Expect("its finish", $"{finish["score"]} {finish["extra1"]}", """1 {"collisions":1}""");
    }

    void CheckWayToNextRace()
    {
        game.GoToNextGrid();
        StartRace();
        var marks = Marks(TakeLines());
        string[] steps =
        [
            "finish_delay exit", "finish_cutscene enter", "finish_cutscene exit", "finish_screen enter", "finish_screen shown",
            "finish_screen continue_available", "finish_screen continue_clicked", "finish_screen close_requested", "finish_screen exit",
            "interstitial skipped restrictions", "level_loading enter", "level_loading scene_loaded", "level_loading exit",
            "next_race_screen enter", "next_race_screen shown", "next_race_screen exit race_started", "next_race started",
        ];
        var places = Array.ConvertAll(steps, step => marks.IndexOf(step, StringComparison.Ordinal));
        // A step that is missing has place -1. As the first place must be 0 or more, a later -1
        // breaks the order too: 0, 25, -1 sorts to -1, 0, 25.
        report.Check("the way to the next race", marks, places[0] >= 0 && places.SequenceEqual(places.Order()));
    }

    void CheckQuits()
    {
        // Needs the race that CheckWayToNextRace started. After it no frame is run, so the file is
        // read as the quit left it.
        App.Quit();
        Expect("closing in mid-race",
            string.Join(", ", TakeLines(isRunning: false).Where(line => Name(line) == "trackLevelFailed").Select(line => line["extra1"])),
            "app_quit");
        game.Restart(isKilled: true);
        game.GoOn(() => game.IsAtStart);
        game.FinishAs(2);
        game.WaitFor<FinishScreen>();
        TakeLines();
        game.Restart();
        var lines = TakeLines();
        var marks = Marks(lines);
        report.Check("closing on the finish screen", marks, lines.All(line => Name(line) != "trackLevelFailed")
            && marks.Contains("application reopened pending_transition, finish_screen interrupted app_restart"));
    }

    void StartRace()
    {
        TestGame.Steer(0, 1);
        game.WaitFor<RaceScreen>();
        TestGame.Run(1);
    }

    /// <summary>Those that have come into the file since it was last read.</summary>
    JObject[] TakeLines(bool isRunning = true)
    {
        if (isRunning)
            FrameLoop.RunFrames(1, TestGame.Frame);
        var lines = File.ReadAllLines(Path.Combine(App.PersistentDataPath, "zalbo", "events.log"))[linesRead..];
        linesRead += lines.Length;
        return Array.ConvertAll(lines, JObject.Parse);
    }

    void Expect(string name, string found, string expected) => report.Check(name, found, found == expected);
}
