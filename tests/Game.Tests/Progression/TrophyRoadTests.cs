/*
 * Checks how a rating moves along the trophy road, which steps it makes due and how the road is
 * shown and logged. The rules are tested on a bare TrophyRoadDataManager with two small leagues,
 * without a game. Tests of payment, keys and loading start a TestGame of their own and dispose it
 * at the end. Because xUnit creates the class anew for each case, the shared road begins at zero
 * every time.
 */
using Dova.Analytics;
using Dova.Engine;
using Dova.Engine.Input;
using Dova.Engine.Interface;
using Dova.Persistence;
using Dova.TrophyRoad;
using Dova.UI;
using Panto;

namespace Dova.Game.Tests;

public sealed class TrophyRoadTests
{
    /// <summary>
    /// Steps at 0, 100 and 200 form the first league, and steps at 300 and 400 the second; the
    /// numbers in the cases below refer to these.
    /// </summary>
    readonly TrophyRoadDataManager road = new(new TrophyRoadConfig { Leagues = [League(0, 100, 200), League(300, 400)] });

    int[] Pending => [.. road.GetPendingRewardSteps().Select(step => step.MinRating)];

    /// <summary>
    /// A loss at zero stays at zero. 299 still belongs to step 200 of the first league, while 300
    /// opens the second, so a step's own rating is already part of it.
    /// </summary>
    [Theory]
    [InlineData(-5, 0, 0, 0)]
    [InlineData(100, 100, 0, 100)]
    [InlineData(299, 299, 0, 200)]
    [InlineData(300, 300, 1, 300)]
    public void A_rating_stays_on_the_road_and_picks_league_and_step(int delta, int rating, int league, int step)
    {
        road.AddRating(delta);
        Assert.Equal((rating, league, step), (road.Rating.Value, road.CurrentLeague.Value.Index, road.CurrentStep.Value.MinRating));
        // Exactly one step across both leagues may be active, and it must be the current one.
        Assert.Equal([road.CurrentStep.Value], road.Leagues.SelectMany(each => each.Steps).Where(each => each.IsActive.Value));
    }

    /// <summary>
    /// A step is due when it lies above the paid rating and not above the reached one: paid 100 and
    /// reached 350 leave 200 and 300. The extreme cases check that neither the largest integer nor
    /// a negative rating makes a step due.
    /// </summary>
    [Theory]
    [InlineData(350, 0, new[] { 100, 200, 300 })]
    [InlineData(350, 100, new[] { 200, 300 })]
    [InlineData(400, 399, new[] { 400 })]
    [InlineData(int.MaxValue, int.MaxValue, new int[0])]
    [InlineData(-1, -1, new int[0])]
    public void Steps_between_what_is_paid_and_what_is_reached_are_due(int rating, int paid, int[] due)
    {
        road.Load(new SaveData { TrophyRoad = { Rating = rating, MaxRating = rating, RewardsRating = paid } });
        Assert.Equal(due, Pending);
        road.CommitCollectedRewardsRating(road.Rating.Value);
        // A commit of a lower rating must not take back the higher one, or steps already paid
        // would be due again.
        road.CommitCollectedRewardsRating(0);
        Assert.Empty(Pending);
    }

    [Fact]
    public void The_best_rating_outlasts_a_defeat()
    {
        road.AddRating(250);
        road.AddRating(-100);
        Assert.Equal((150, 250), (road.Rating.Value, road.MaxReachedRating.Value));
    }

    /// <summary>
    /// The reset has to clear the paid and the best rating too. If 350 stayed as paid, step 100
    /// would not be due at 150, and the best rating would not read 150.
    /// </summary>
    [Fact]
    public void A_reset_makes_the_steps_due_again()
    {
        road.Load(new SaveData { TrophyRoad = { Rating = 350, MaxRating = 350, RewardsRating = 350 } });
        road.ResetProgress();
        road.AddRating(150);
        Assert.Equal([100], Pending);
        Assert.Equal(150, road.MaxReachedRating.Value);
    }

    /// <summary>
    /// Three races in sixth place bring 5 points each, from 75 to 90. The first pays nothing from
    /// the road, the second pays the step, and the third, after a restart, must not pay it again.
    /// </summary>
    [Fact]
    public void A_step_waits_for_the_road_and_is_paid_once_also_over_a_restart()
    {
        using var game = new TestGame(save: TestGame.After(0) with { TrophyRoad = new() { Rating = 75, MaxRating = 75, RewardsRating = 75 } });
        List<string> paid = [];
        foreach (var isNewRun in new[] { false, false, true })
        {
            if (isNewRun)
                game.Restart();
            var shopper = new Shopper(game);
            game.FinishAs(6);
            game.GoToNextGrid();
            // Keeps only the entries whose source is the trophy road; other income from the race
            // would blur the comparison.
            paid.Add(string.Join(", ", shopper.Take().Split(", ").Where(entry => entry.EndsWith(ContentChangeSource.TrophyRoad))));
        }
        Assert.Equal(["", $"+150 SoftCurrency {ContentChangeSource.TrophyRoad}", ""], paid);
        Assert.Equal(75 + 3 * 5, game.Resolve<TrophyRoadDataManager>().Rating.Value);
    }

    /// <summary>
    /// Between marks the height is interpolated: 200 lies halfway from 100 to 300, so the height is
    /// halfway from 50 to 200, which is 125. Outside the marks it stops at the ends, so 5 gives
    /// height 0 and reads back as 10, and 400 reads back as 300.
    /// </summary>
    [Theory]
    [InlineData(5, 0, 10)]
    [InlineData(200, 125, 200)]
    [InlineData(400, 200, 300)]
    public void Heights_run_straight_from_mark_to_mark(int rating, float height, int ratingThere)
    {
        App.Reset();
        var bar = new Element("Bar").Hidden().With<TrophyRoadProgressMarksLayoutGroup>().Get(out TrophyRoadProgressMarksLayoutGroup layout);
        layout.progressTransform = bar.Rectangle;
        foreach (var (markRating, y) in new[] { (10, 0), (100, 50), (300, 200) })
            _ = bar[new Element("Mark").At(Anchor.Center, 0, y)
                .With<TrophyRoadProgressMark>(mark => (mark.Rating, mark.markTransform) = (markRating, mark.Transform))];
        // The bar is switched on only when its transform and marks are in place, and one frame
        // then runs before the heights are asked for.
        bar.Object.SetActive(true);
        FrameLoop.RunFrames(1);

        Assert.Equal(height, layout.CalculateRatingProgressPosition(rating));
        Assert.Equal(ratingThere, layout.CalculateProgressRating(height));
    }

    /// <summary>
    /// The handler is added after Initialize, so only the lines caused by the gain of 300 are
    /// gathered. The later gain of 50 comes after disposal and must leave no line.
    /// </summary>
    [Fact]
    public void The_log_follows_the_player_along_the_road()
    {
        App.Reset();
        var lines = new List<string>();
        using (var debug = new RatingDebugSystem(road))
        {
            debug.Initialize();
            Log.Written += entry => lines.Add(entry.Text);
            road.AddRating(300);
        }
        road.AddRating(50);
        // Cuts the fixed markup from both ends of a line, and sorts, because the order of the four
        // messages is not part of the check.
        Assert.Equal(["League changed: ", "New max rating: 300", "Rating changed: 300", "Trophy road step changed: "],
            lines.Select(line => line["<color=green>[Rating]</color> <b>".Length..^"</b>.".Length]).Order());
    }

    [Fact]
    public void Keys_stay_on_a_card_that_was_looked_at_also_in_a_window_of_another_shape()
    {
        using var game = new TestGame(save: TestGame.After(10) with { TrophyRoad = new() { Rating = 600, RewardsRating = 600 } });
        game.Click("Trophy road");
        // Hides the field of the same name: here it is the rectangle of the scroll view, used at
        // the end to see whether the gate is in sight.
        var road = game.WaitFor<TrophyRoadScreen>().Owner.GetComponentInChildren<ScrollRect>()!.Transform.Rectangle!;
        // Goes down at least eight times and then on to the next gate, so that the selection is
        // far enough along for the road to have scrolled.
        for (var i = 0; i < 8 || EventSystem.Selected!.Name != "Gate"; i++)
            TestGame.Press(Key.Down);
        var gate = EventSystem.Selected!;
        TestGame.Press(Key.Enter);
        game.WaitFor<LeagueInfoScreen>();
        TestGame.Press(Key.Escape);
        game.WaitFor<TrophyRoadScreen>();
        TestGame.Run(0.5f);
        Screen.Set(1200, 1000);
        TestGame.Run(0.2f);

        Assert.Equal(gate, EventSystem.Selected);
        Assert.True(road.WorldRect.Contains(TestGame.PlaceOf(gate)));
    }

    [Fact]
    public void The_road_can_be_built_ahead_and_is_left_hidden()
    {
        using var game = new TestGame(save: TestGame.After(3));
        var screens = game.Resolve<UIFrame>();
        var loading = new TrophyRoadScreenPrewarmStageLoader(screens, game.Resolve<IViewFactory>(), game.Resolve<TrophyRoadScreenViewModel>())
            .OnEntryPointLoading();
        game.Expect(() => loading.IsCompleted, 3, "road");
        // A task that failed or was cancelled is completed as well, hence the separate check for
        // success.
        Assert.True(loading.IsCompletedSuccessfully);
        Assert.False(Scenes.FindComponent<TrophyRoadScreen>() != null);
        Assert.Empty(game.Faults);
    }

    static LeagueConfig League(params int[] ratings) => new() { Steps = [.. ratings.Select(rating => new TrophyRoadStepConfig { Rating = rating })] };
}
