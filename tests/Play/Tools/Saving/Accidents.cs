/*
 * Puts the save file, the program's focus or a second instance into trouble and checks how the
 * game copes. Check runs the scenarios in order and reports the bool that each returns. Those
 * about the save mostly prepare the file before the game loads, then judge by the completed races,
 * the copies set aside in the data folder and the texts on the screen. Each disposes of its game
 * before the next begins.
 */
using Dova.Engine;
using Dova.Engine.Input;
using Dova.Engine.Tasks;
using Dova.Localization;
using Dova.Persistence;
using Dova.UI;

namespace Dova.Play.Saving;

/// <summary>What happens to a save on an ordinary desktop, with the real game.</summary>
static class Accidents
{
    /// <summary>
    /// Written into the save and expected back from the loaded game, which shows that progress was
    /// kept rather than begun anew.
    /// </summary>
    const int Races = 2;

    static string SavePath => Path.Combine(App.PersistentDataPath, "save.jsav");

    /// <summary>
    /// Reads the folder anew at each use, so it shows the state at the moment of the check.
    /// </summary>
    static string[] Copies => Directory.GetFiles(App.PersistentDataPath, "save.broken-*");

    public static void Check(Report report)
    {
        foreach (var (name, holds) in (ReadOnlySpan<(string, Func<bool>)>)
        [
            ("a save that is locked for 3 s is waited for", LockedForAWhile),
            ("one that stays locked is left alone, and loads at the second try", LockedForGood),
            ("a second copy is kept out, until the first has ended", SecondCopy),
            ("a newer version's save is copied first", NewerVersion),
            ("a damaged save is set aside, and the screen says so", Damaged),
            ("saving fails three times, and the screen says so once", NotWritten),
            ("a race waits while another window is in front", FocusLost),
        ])
        {
            var isGood = holds();
            report.Check(name, isGood, isGood);
        }
    }

    /// <summary>
    /// The save must exist already, or opening throws. Until the stream is disposed, the game can't
    /// open the file.
    /// </summary>
    static FileStream Lock() => new(SavePath, FileMode.Open, FileAccess.Read, FileShare.None);

    /// <summary>
    /// Runs the game until the text shows, and gives false when the time is up.
    /// </summary>
    static bool Says(string key, float within) => TestGame.RunUntil(() => TestGame.Texts().Contains(Strings.Get(key)), within);

    static bool LockedForAWhile()
    {
        // HoldAsync runs up to its first await at once, so the lock is in place before prepare
        // returns, and goes after 3 real seconds without holding up the start.
        using var game = new TestGame(save: TestGame.After(Races), prepare: () => HoldAsync().Forget());
        return game.Levels.CompletedCount.Value == Races && Copies is [] && game.Faults is [];

        static async Task HoldAsync()
        {
            using var held = Lock();
            await Wait.Seconds(3, TimeKind.Real);
        }
    }

    static bool LockedForGood()
    {
        FileStream? held = null;
        using var game = new TestGame(save: TestGame.After(Races), prepare: () => held = Lock(), mayFail: true);
        var panel = Scenes.FindComponent<StartFailedPanel>();
        // Focus goes and comes back while the file is still locked, and the panel found before
        // must still work afterwards.
        App.SetFocus(false);
        App.SetFocus(true);
        // Released before the early return too, so that no lock outlives the scenario.
        held!.Dispose();
        if (panel == null)
            return false;
        game.Click(panel.retry.Owner);
        return TestGame.RunUntil(() => game.IsLoaded, 10) && game.Levels.CompletedCount.Value == Races && Copies is [];
    }

    static bool SecondCopy()
    {
        using var first = new OnlyCopy();
        using var second = new OnlyCopy();
        first.Dispose();
        // The second is still alive here, so the third shows that only the first's end matters,
        // not the refused one's.
        using var third = new OnlyCopy();
        return (first.IsSecond, second.IsSecond, third.IsSecond) is (false, true, false);
    }

    static bool NewerVersion()
    {
        byte[] newer = [];
        using var game = new TestGame(prepare: () =>
        {
            TestGame.WriteSave($$"""{ "Levels": { "CompletedCount": {{Races}} }, "Hovercraft": 3 }""", "99.0.0");
            // Taken as raw bytes, because the copy must match the file exactly and not just in
            // content.
            newer = File.ReadAllBytes(SavePath);
        });
        // The copy is compared after a further save, which must not have touched it.
        game.Resolve<PersistenceManager>().Save();
        return game.Levels.CompletedCount.Value == Races && Copies is [var copy] && File.ReadAllBytes(copy).SequenceEqual(newer)
            && Says("save.copy-kept", within: 1);
    }

    static bool Damaged()
    {
        using var game = new TestGame(prepare: () => File.WriteAllText(SavePath, "damaged"));
        return Copies is [_] && Says("save.set-aside", within: 1);
    }

    static bool NotWritten()
    {
        using var game = new TestGame();
        // Unlike a write protection, this stops an administrator too.
        Directory.CreateDirectory(SavePath + ".tmp");
        // The directory stands where the temporary file would go, so each of these saves fails.
        for (var i = 0; i < 3; i++)
            game.Resolve<PersistenceManager>().Save();
        var isSaid = Says("save.not-written", within: 1);
        // Lets the first message go, or the search below would find it still standing and take it
        // for a second one.
        TestGame.Run(11);
        return isSaid && !Says("save.not-written", within: 20);
    }

    static bool FocusLost()
    {
        using var game = new TestGame();
        App.SetFocus(false);
        var runsOnTheGrid = !App.IsPaused;
        App.SetFocus(true);
        Devices.Press(Key.W);
        TestGame.Run(4);

        var rival = game.Cars[1].Transform;
        App.SetFocus(false);
        var place = rival.Position;
        TestGame.Run(5);
        App.SetFocus(true);
        // Focus is back but no key is pressed yet, and the rival must still not have moved at all.
        TestGame.Run(5);
        var hasWaited = rival.Position == place;
        Devices.Press(Key.W);
        TestGame.Run(0.5f);
        // Half a second of riding at 10 to 50 m/s gives 5 to 25 m. Less means that the race didn't
        // go on, more that the rival made up for the time spent waiting.
        return runsOnTheGrid && hasWaited && Vector3.Distance(rival.Position, place) is > 5 and < 25;
    }
}
