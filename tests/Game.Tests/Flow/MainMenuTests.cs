/*
 * Drives the main menu with keys and clicks and checks where the selection lands and which screen
 * opens. Each test starts its own game from a save of ten races and disposes of it at the end.
 */
using Dova.Challenge;
using Dova.Engine.Input;
using Dova.Engine.Interface;
using Dova.Inventory;
using Dova.UI;

namespace Dova.Game.Tests;

public class MainMenuTests
{
    [Theory]
    [InlineData(Key.Left, 1, "Garage tab")]
    [InlineData(Key.Left, 2, "Store tab")]
    [InlineData(Key.Right, 1, "LockerRoom tab")]
    public void From_the_grid_a_tab_is_as_many_presses_away_as_it_looks(Key arrow, int presses, string tab)
    {
        using var game = new TestGame(save: TestGame.After(10));
        TestGame.Run(1);
        for (var i = 0; i < presses; i++)
            TestGame.Press(arrow);
        Assert.Equal(tab, EventSystem.Selected!.Name);
    }

    [Theory]
    [InlineData("SoftCurrency", "SoftCurrency")]
    [InlineData("StarCurrency", "StarsCurrency")]
    public void Keys_that_press_a_counter_come_to_its_goods_and_leave_the_grid_free(string counter, string section)
    {
        using var game = new TestGame(save: TestGame.After(10));
        TestGame.Run(1);
        EventSystem.ShowSelection();
        // Selected directly, so that the test doesn't depend on the way to the counter; a missing
        // counter fails right here.
        EventSystem.Selected = Array.Find(TestGame.Controls(), control => control.Owner.Name == counter)!.Owner;
        TestGame.Press(Key.Enter);
        var shelf = game.WaitFor<StoreScreen>().Owner.GetComponentInChildren<StoreShelf>()!.GetComponent<ScrollRect>()!.Content!.Owner;
        TestGame.Run(0.1f);
        // The section's name can differ from the counter's, and Single fails if the shelf has none
        // or two of that name.
        var goods = shelf.Children.Single(child => child.Name == section).GetComponentsInChildren<Selectable>();
        Assert.Contains(EventSystem.Selected, goods.Select(card => card.Owner));

        TestGame.Press(Key.Escape);
        game.WaitFor<RaceStartScreen>();
        // Nothing may stay selected on the grid, where the keys belong to the race again.
        Assert.Null(EventSystem.Selected);
    }

    [Fact]
    public void Who_has_entered_the_wrong_challenge_finds_the_others_behind_its_tab()
    {
        var save = TestGame.After(10) with { Challenge = new() { IsUnlocked = true } };
        // One ticket, so that the challenge can be entered.
        save.Inventory.Items = new() { [(byte)ItemType.TicketCurrency] = 1 };
        using var game = new TestGame(save: save);
        game.Click("Challenge tab");
        game.WaitFor<ChallengesScreen>();
        game.Click("Enter");
        game.Expect(() => game.IsAtStart && game.Resolve<ChallengeSystem>().IsActive, 20, "challenge");

        // The tab must open the list even now that a challenge is active, and Escape must lead
        // back to its grid.
        game.Click("Challenge tab");
        game.WaitFor<ChallengesScreen>();
        TestGame.Press(Key.Escape);
        game.WaitFor<RaceStartScreen>();
    }
}
