/*
 * Opens the developers' panel as a tester would, by clicks and typed keys, and uses each of its
 * options once. Check runs three steps on one game, and each goes on from the state the last one
 * left: Enter unlocks the panel, TypeCoins types into it and closes it, UseEveryOption opens it
 * again as needed. Options that don't work are added to the game's own faults, which Check reports
 * at the end. The last option clears the saves and quits the program, so nothing can be played
 * after it.
 */
using Brimlo.Internal;
using Dova.Core.Levels;
using Dova.Debugging;
using Dova.Engine;
using Dova.Engine.Input;
using Dova.UI;

namespace Dova.Play.Scenarios;

/// <summary>Into the developers' panel of a released game, and through all of its options, by pointer.</summary>
sealed class DebugVisit(TestGame game, Report report)
{
    const int Gesture = 20;

    /// <summary>
    /// Looked up at each use, since it is null until the panel has been unlocked.
    /// </summary>
    static SceneObject? Panel => Scenes.FindComponent<DebugPanelView>()?.Owner;

    bool IsRacing => game.Race.Resolve<RaceSystem>().IsRaceActive;

    public static void Check(Report report, Film? film)
    {
        using var game = new TestGame(film: film, save: TestGame.After(8));
        var visit = new DebugVisit(game, report);
        visit.Enter();
        visit.TypeCoins();
        visit.UseEveryOption();
        report.Check("faults in the panel", string.Join("; ", game.Faults.Distinct()), game.Faults.Count == 0);
    }

    static void Type(string text)
    {
        Devices.Type(text);
        // Gives the panel some frames to take in the text before anything is read from it.
        TestGame.Run(0.1f);
    }

    void Enter()
    {
        game.GoOn(() => game.IsAtStart);
        game.Click("Settings");
        game.WaitFor<SettingsScreen>();
        var clicks = 0;
        // Goes on to twice the expected number, so that a panel that comes late or never ends the
        // loop with a telling count, 40 at worst.
        for (; Panel == null && clicks < 2 * Gesture; clicks++)
            game.Click("Version");
        report.Check("clicks on the version until the panel's button is there", clicks, clicks == Gesture);
        TestGame.Press(Key.Escape);
        game.Expect(() => game.IsAtStart, 3, "grid");

        // The code's first digit is the last digit of the local hour. At 14 the right one begins
        // with 4 and the wrong one with 5; at 19 the wrong one wraps round to 0.
        var hour = Time.LocalNow.Hour;
        game.Click("Debug trigger");
        Type($"{(hour + 1) % 10}150");
        game.Picture("debug-code");
        // Judged before the right code is typed, which replaces these texts. The inventory's
        // button stands for the opened panel.
        var isRefused = TestGame.Texts(Panel).Contains("Wrong code") && !TestGame.Texts(Panel).Contains("Inventory");
        Type($"{hour % 10}150");
        report.Check("a wrong code is refused, the right one opens", isRefused, isRefused && TestGame.Texts(Panel).Contains("Inventory"));
        game.Picture("debug-console");
        var lines = TestGame.Texts(Panel);
        // Asks for at least one analytics line, so that an empty log doesn't pass as one without
        // markup.
        report.Check("the log is shown without its markup", lines.Length,
            lines.Any(line => line.StartsWith("[Analytics] ")) && !lines.Any(line => line.Contains("<b>")));
    }

    void TypeCoins()
    {
        game.Click("Inventory", Panel);
        game.Click("Soft", Panel);
        // W and Space come before the number and W again after it: typed into the panel, they must
        // not reach the race, which is checked below.
        TestGame.Press(Key.W);
        TestGame.Press(Key.Space);
        Type("500");
        TestGame.Press(Key.Enter);
        TestGame.Press(Key.W);
        TestGame.Run(2);
        game.Picture("debug-inventory");
        var counters = TestGame.Texts(Scenes.FindComponent<CurrencyPanel>()!.Owner);
        // Whole texts are compared, so 1500 wouldn't pass for 500.
        report.Check("the counters after 500 was typed", string.Join(' ', counters), counters.Contains("500"));
        report.Check("keys in the panel start the race", IsRacing, !IsRacing);
        TestGame.Press(Key.Escape);
        report.Check("Escape closes it", !DebugPanel.IsShown, !DebugPanel.IsShown);
    }

    /// <summary>
    /// Array.IndexOf gives -1 for a name that isn't in its list, so those options come first in
    /// their own order, then FinishRace with 0 and ClearSaves with 1. Options are walked by name
    /// from a copy of the list.
    /// </summary>
    void UseEveryOption()
    {
        // Those that end a race or the program come last.
        var options = DebugPanel.Options.OrderBy(option => Array.IndexOf(["FinishRace", "ClearSaves"], option.Name)).ToArray();
        foreach (var (category, name) in options.Select(option => (option.Category, option.Name)))
        {
            // There must be a race for this option to finish.
            if (name == "FinishRace")
                StartRace();
            Open(category);
            if (name is "Localization" or "UnlockWardrobe")
                game.Picture($"debug-{category}");
            // Found anew by its name, as the options used before may have loaded another level
            // since the copy was made.
            Use(DebugPanel.Options.First(option => option.Name == name));
            // After the program has quit there is no level left to wait for.
            if (!App.HasQuit)
                Settle(name);
        }
        var left = Directory.GetFiles(App.PersistentDataPath, "*.jsav").Length;
        report.Check("options used; saves left after the last", $"{options.Length}; {left}", App.HasQuit && left == 0);
    }

    /// <summary>
    /// The open panel would be in the way of the grid, so it is closed first. The steering that
    /// starts the race is let go once it runs.
    /// </summary>
    void StartRace()
    {
        if (DebugPanel.IsShown)
            game.Click("Close panel");
        game.GoOn(() => game.IsAtStart);
        TestGame.Steer(0, 1);
        game.Expect(() => IsRacing, 3, "start");
        Devices.ReleaseAll();
    }

    void Open(string category)
    {
        if (!DebugPanel.IsShown)
            game.Click("Debug trigger");
        // Clicks only among the page buttons, where a category's name can't be mistaken for a text
        // on the sheet.
        if (DebugPanel.Page != category)
            game.Click(category, Scenes.FindComponent<DebugPanelView>()!.pages.Owner);
    }

    /// <summary>
    /// Reads the value, clicks, and reads it again; what fails to change goes into the game's
    /// faults.
    /// </summary>
    void Use(DebugOption option)
    {
        var sheet = Scenes.FindComponent<DebugPanelView>()!.sheet.Owner;
        switch (option)
        {
            case NumberOption number:
                var before = number.Get();
                game.Click($"{option.Name} +1", sheet);
                // Any rise will do, since the size of a step is the option's own matter.
                if (number.Get() <= before)
                    game.Faults.Add($"{option.Name} stays at {before}.");
                break;
            case ToggleOption toggle:
                var wasOn = toggle.Get();
                game.Click(option.Name, sheet);
                // The banner isn't shown to a player without adverts, which the toggle before it has made him.
                if (toggle.Get() == wasOn && option.Name != "AdBanner")
                    game.Faults.Add($"{option.Name} stays {wasOn}.");
                break;
            case DropdownOption list:
                game.Click(option.Name, sheet);
                if (option.Name == "LevelsList")
                    game.Picture("debug-levels");
                // Picks the second entry, or the only one, or goes back from an empty list: A, B,
                // C gives B, and A alone gives A.
                game.Click(list.Get().Options.Take(2).LastOrDefault() ?? "Back", sheet);
                break;
            // A button has no value to compare; what it sets off is awaited in Settle.
            case ButtonOption:
                game.Click(option.Name, sheet);
                break;
        }
    }

    /// <summary>Waits for what an option has begun, and leaves what it has opened.</summary>
    void Settle(string name)
    {
        if (name == "ShowZalboDebugMenu")
        {
            // This option opens a menu of its own over the game, which must be left by Escape
            // before the next option can be clicked.
            game.Click("RewardedDisabled");
            game.Picture("publisher-menu");
            report.Check("the publisher's menu switches adverts off", DebugService.RewardedDisabled, DebugService.RewardedDisabled);
            TestGame.Press(Key.Escape);
        }
        // An option that has closed the panel may be about to load a level, so it gets a second to
        // begin before the wait below.
        if (!DebugPanel.IsShown)
            TestGame.Run(1);
        game.Expect(() => game.IsLoaded, 30, $"level after {name}");
    }
}
