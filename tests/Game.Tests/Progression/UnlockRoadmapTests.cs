/*
 * Checks what the count of completed levels unlocks and how the roadmap screen presents it. Show
 * sets the count and starts the command that may open the screen; its task ends when there is
 * nothing more to show. Tests therefore either play through the screens until the task completes,
 * or expect it to be complete at once.
 */
using Dova.Challenge;
using Dova.Commands;
using Dova.Core.Cars;
using Dova.Engine;
using Dova.Engine.Input;
using Dova.UI.Rewards;
using Dova.UnlockRoadmap;
using Dova.Vehicles;

namespace Dova.Game.Tests;

public sealed class UnlockRoadmapTests : IDisposable
{
    readonly TestGame game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void Every_unlock_has_a_level_of_its_own_and_every_skin_a_model_to_show()
    {
        Assert.All(game.Resolve<UnlockRoadmapController>().RoadmapItems, item => Assert.True(item.StepsCount.Value > 0));
        Assert.All(game.Resolve<VehiclesSkinsDataManager>().Skins.Values, skin => Assert.NotNull(skin.Config.Preview.Load()));
    }

    /// <summary>
    /// Ten levels unlock the skateboard and give the skin. Going back to six locks the board and
    /// clears its mark as new, but the skin remains owned.
    /// </summary>
    [Fact]
    public void Vehicles_follow_the_count_of_levels_both_ways_and_skins_stay()
    {
        var board = game.Resolve<VehiclesDataManager>().Data[VehicleType.Skateboard];
        var skin = game.Resolve<VehiclesSkinsDataManager>().Skins["skateboard_volt"];

        game.Levels.CompletedCount.Value = 10;
        Assert.True(board.IsUnlocked.Value && board.IsNew.Value && skin.IsOwned.Value && skin.IsNew.Value);
        game.Levels.CompletedCount.Value = 6;
        Assert.Equal((false, false, true), (board.IsUnlocked.Value, board.IsNew.Value, skin.IsOwned.Value));
    }

    /// <summary>
    /// Fill counts in fifths: with three levels completed it runs from 0.4 to 0.6, with five up to
    /// 1. Two presses of Escape shorten the show from 1.85 to 0.75 seconds but must not change
    /// where the fill ends.
    /// </summary>
    [Theory]
    [InlineData(3, 0, 1.85f, 0.6f)]
    [InlineData(3, 2, 0.75f, 0.6f)]
    [InlineData(5, 0, 2.25f, 1)]
    public void The_screen_fills_one_step_and_closes_by_itself(int completed, int skips, float seconds, float fill)
    {
        var start = Time.Now;
        Show(completed);
        var road = game.WaitFor<UnlockRoadmapScreen>().ViewModel!;
        // Read before the fill has moved, so it still shows the step below the new one.
        Assert.Equal(fill - 0.2f, road.Fill.Value, 0.001f);
        for (var i = 0; i < skips; i++)
            TestGame.Press(Key.Escape);

        game.Expect(() => game.Window is not UnlockRoadmapScreen, 5, "end");

        Assert.Equal(seconds, Time.Now - start, 0.12);
        Assert.Equal(fill, road.Fill.Value, 0.001f);
    }

    [Fact]
    public void A_skin_is_presented_and_put_on_and_after_the_last_nothing_shows()
    {
        var showing = Show(90);
        game.WaitFor<RewardScreen>();
        TestGame.Press(Key.Escape);
        game.Expect(() => showing.IsCompletedSuccessfully, 2, "end");

        Assert.Equal("wing_nova", game.Resolve<VehiclesDataManager>().Data[VehicleType.Wing].Skin.Value.Config.Id);
        // No frame runs between the start and this check, so the command must finish without
        // waiting for any screen.
        Assert.True(Show(91).IsCompletedSuccessfully);
    }

    /// <summary>
    /// The same count of 90 opens a reward screen outside a challenge; with a challenge started the
    /// command must end at once.
    /// </summary>
    [Fact]
    public void A_challenge_presents_no_unlock_a_second_time()
    {
        game.Resolve<ChallengeSystem>().StartChallenge(new ChallengeItemData(new ChallengesConfig()));
        Assert.True(Show(90).IsCompletedSuccessfully);
    }

    Task Show(int completed)
    {
        // Before the first frame of a test, a task would go on in the test runner's context and not in the game's.
        TestGame.Run(TestGame.Frame);
        game.Levels.CompletedCount.Value = completed;
        return game.Resolve<CommandsFactory>().Create<TryShowUnlockRoadmapCommand>().ExecuteAsync();
    }
}
