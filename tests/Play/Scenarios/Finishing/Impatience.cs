/*
 * Sends input faster than the interface can settle and checks that no reward, level load or race
 * start comes twice or by accident. PressInEveryFrame finishes a race and hammers a reward button,
 * Enter and Escape until the next grid stands, while event handlers count grants and loads.
 * SwitchTabs clicks tabs at random, then the other buttons of the start screen, and watches that
 * one screen shows and the race goes on waiting. Both work on a game that is already running and
 * write to the report they are given.
 */
using Dova.Analytics;
using Dova.Challenge;
using Dova.Core.Levels;
using Dova.Engine;
using Dova.Engine.Input;
using Dova.Engine.Interface;
using Dova.Inventory;
using Dova.UI;
using Panto;

namespace Dova.Play.Scenarios;

/// <summary>A player who waits for nothing.</summary>
static class Impatience
{
    const int Switches = 50;

    public static void PressInEveryFrame(Report report, TestGame game)
    {
        // The handlers below capture both counters, so they are subscribed once and the loop sets
        // the counts back to zero for each button.
        var (grants, loads) = (0, 0);
        game.Resolve<InventoryStorage>().ItemQuantityChanged += (item, _, _, source) =>
            grants += item == ItemType.SoftCurrency && source is ContentChangeSource.LevelReward or ContentChangeSource.RaceRewardMultiplier ? 1 : 0;
        Scenes.Loaded += (_, _) => loads++;
        foreach (var target in new[] { "Collect", "Gems" })
        {
            var (race, level) = (game.Race, game.Levels.CurrentLevelNumber.Value);
            (grants, loads) = (0, 0);
            game.FinishAs(2);
            // The condition is also the player: each call sends a click and two keys before it
            // looks. It asks for a new Race object because a start screen alone doesn't prove that
            // the finished race was left.
            game.Expect(() =>
            {
                // On the button as soon as it is there, however it is still moving.
                if (Scenes.FindComponents<Button>().FirstOrDefault(button => button.Owner.Name == target) is { } button)
                    Devices.MoveMouse(TestGame.PlaceOf(button.Owner));
                Devices.Press(MouseButton.Left);
                Devices.Release(MouseButton.Left);
                foreach (var key in new[] { Key.Enter, Key.Escape })
                {
                    Devices.Press(key);
                    Devices.Release(key);
                }
                return game.Window is RaceStartScreen && game.Race != race;
            }, 60, "next grid");
            // Three more seconds let a late second grant or load come in before the counts are
            // judged.
            TestGame.Run(3);
            report.Check($"clicks on '{target}', Enter and Escape in every frame", $"{grants} grant, {loads} level",
                (grants, loads) == (1, 1) && game.Levels.CurrentLevelNumber.Value == level + 1);
            if (game.Window is not RaceStartScreen)
                game.Load(game.Level);
        }
    }

    public static void SwitchTabs(Report report, TestGame game)
    {
        game.Resolve<ChallengesDataManager>().IsUnlocked.Value = true;
        game.WaitFor<RaceStartScreen>();
        TestGame.Run(0.5f);
        // The fixed seed repeats the same clicks and pauses in each run.
        var (frame, race, dice) = (game.Resolve<UIFrame>(), game.Race.Resolve<RaceSystem>(), new RandomSource(4));
        var menu = Scenes.FindComponent<MainMenuPanel>()!.Owner;
        Vector2[] tabs = [.. menu.GetComponentsInChildren<Button>().Select(tab => TestGame.PlaceOf(tab.Owner))];
        HashSet<string> seen = [];
        var (switches, strays) = (0, 0);
        frame.CurrentWindowChanged += (_, window, _) => switches += window != null ? 1 : 0;
        // A click on the tab that is already open may switch nothing, so the loop counts switches,
        // with 500 clicks as its limit.
        for (var clicks = 0; switches < Switches && clicks < 10 * Switches && !race.IsRaceActive; clicks++)
        {
            TestGame.ClickAt(tabs[dice.Range(0, tabs.Length)]);
            FrameLoop.RunFrames(dice.Range(0, 20), TestGame.Frame);
            seen.Add(game.Window?.GetType().Name ?? "nothing");
            // Two windows that overlap count as a stray just as much as none at all.
            strays += frame.CurrentWindowPath.Count == 1 && frame.Owner.GetComponentsInChildren<IWindow>().Count(window => window.IsVisible) == 1 ? 0 : 1;
        }
        report.Check($"{switches} switches of tabs led to", string.Join(", ", seen.Order()), switches >= Switches && seen.Count == 5);
        report.Check("moments with not just one screen", strays, strays == 0);
        report.Check("a click on a tab started the race", race.IsRaceActive, !race.IsRaceActive);

        game.Click("Game tab");
        game.WaitFor<RaceStartScreen>();
        TestGame.Run(0.5f);
        game.Picture("lobby");
        // The places are read before the first click, as a click may open something that hides or
        // changes the controls.
        Vector2[] buttons = [.. TestGame.Controls().Where(control => control.Owner.GetComponentInParent<MainMenuPanel>() == null)
            .Select(control => TestGame.PlaceOf(control.Owner))];
        foreach (var button in buttons)
        {
            TestGame.ClickAt(button);
            TestGame.Run(1);
            TestGame.Press(Key.Escape);
            TestGame.Run(0.5f);
            if (game.Window is not RaceStartScreen)
                game.Click("Game tab");
            game.WaitFor<RaceStartScreen>();
        }
        report.Check($"a click on one of the {buttons.Length} other buttons started the race", race.IsRaceActive, !race.IsRaceActive);
        // Without this counter-test a race that can't start at all would pass the checks above.
        // Arguments are evaluated from left to right, so IsRaceActive is read after RunUntil has
        // given the key its second.
        Devices.Press(Key.W);
        report.Check("and W still does", TestGame.RunUntil(() => race.IsRaceActive, 1), race.IsRaceActive && game.Cars.Length == 6);
    }
}
