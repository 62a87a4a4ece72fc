/*
 * Drives RaceTransitionTracker, which records the way from one race's finish to the next start as
 * numbered marks. Its surroundings are replaced by fields of the test: marks and faults collect
 * what it sends, saved holds the last state it stored, and both clocks read seconds. A test calls
 * the tracker in the order the game would, moves seconds by hand, and compares the marks as short
 * texts.
 */
using Dova.Analytics;

namespace Dova.Game.Tests;

public sealed class RaceTransitionTests
{
    readonly List<RaceTransitionEventData> marks = [];
    readonly List<Exception> faults = [];
    readonly RaceTransitionTracker tracker;
    RaceTransitionState? saved;
    double seconds;
    bool isBroken;

    /// <summary>
    /// The callbacks read the fields at the time of the call, so changing seconds or isBroken takes
    /// effect at once. A broken mark throws before it is added to the list.
    /// </summary>
    public RaceTransitionTests() => tracker = new(mark => marks.Add(isBroken ? throw new IOException() : mark), (state, _) => saved = state,
        () => (long)(seconds * 1000), () => seconds, faults.Add);

    IEnumerable<string> Marks => marks.Select(mark => $"{mark.Sequence} {mark.Step} {mark.Action} {mark.Detail}".Trim());

    /// <summary>
    /// Calls before Begin and after Complete leave no mark, nor do a second enter of an open step
    /// or a second exit of a closed one. Complete first closes the step still open, then marks the
    /// new race.
    /// </summary>
    [Fact]
    public void A_flow_runs_from_a_finish_to_the_next_start_and_each_step_counts_once()
    {
        tracker.Enter("before");
        tracker.Begin(3, "Beach", 2);
        tracker.Enter("reward_screen");
        tracker.Enter("next_race_screen");
        tracker.Enter("reward_screen");
        tracker.Exit("reward_screen");
        tracker.Exit("reward_screen");
        tracker.Complete(4, "Neon");
        tracker.Mark("after", "all");

        Assert.Equal(["1 race_finish reached", "2 reward_screen enter", "3 next_race_screen enter", "4 reward_screen exit",
            "5 next_race_screen exit race_started", "6 next_race started Neon"], Marks);
        // The mark keeps the steps that were open at its moment, though both are closed by now.
        Assert.Equal(["next_race_screen", "reward_screen"], marks[2].OpenSteps);
        Assert.Matches("^[0-9a-f]{32}$", marks[0].FlowId);
        Assert.Null(saved);
    }

    /// <summary>
    /// A flow from level 3 fits only a start of level 4, so Complete(5) interrupts it. Each new
    /// flow counts from 1 again, and Begin(11) starts none.
    /// </summary>
    [Fact]
    public void Other_races_end_it_and_late_levels_have_none()
    {
        tracker.Begin(2, "Beach", 1);
        tracker.Begin(3, "Beach", 1);
        tracker.Complete(5, "Neon");
        tracker.Begin(11, "Beach", 1);

        Assert.Equal(["1 race_finish reached", "2 transition replaced another_race_finished", "1 race_finish reached",
            "2 transition interrupted different_level_started"], Marks);
        Assert.NotEqual(marks[1].FlowId, marks[2].FlowId);
        Assert.Null(tracker.FlowId);
    }

    [Fact]
    public void Time_in_the_background_is_no_foreground_time_but_time_without_focus_is()
    {
        tracker.Begin(1, "Beach", 1);
        tracker.SetFocus(false);
        seconds += 2;
        tracker.Enter("garage");
        seconds += 1;
        tracker.SetPaused(true);
        seconds += 10;
        tracker.SetPaused(false);
        tracker.Exit("garage");

        // The flow lasts 2 + 1 + 10 = 13 s, of which 3 were not paused. The garage was entered
        // after 2 s, which leaves it 11 s and 1 s.
        Assert.Equal((13000, 3000, 11000, 1000), (marks[^1].ElapsedMs, marks[^1].ForegroundMs, marks[^1].StepElapsedMs, marks[^1].StepForegroundMs));
        Assert.Null(marks[^2].StepElapsedMs);
    }

    /// <summary>
    /// The flow left level 4, so 3 or 4 completed levels fit it; 2 and 5 do not, and it is dropped
    /// without a mark. Numbering resumes at 1001 instead of 7, and the step left open is closed as
    /// interrupted.
    /// </summary>
    [Theory]
    [InlineData(3, "progress_not_saved")]
    [InlineData(4, "pending_transition")]
    [InlineData(2, null)]
    [InlineData(5, null)]
    public void A_saved_flow_goes_on_when_it_fits_the_progress(int completed, string? detail)
    {
        tracker.Restore(new() { FlowId = "a", FromLevel = 4, Sequence = 6, OpenSteps = { ["finish_screen"] = new() } }, completed);

        Assert.Equal(detail == null ? [] : [$"1001 application reopened {detail}", "1002 finish_screen interrupted app_restart"], Marks);
        Assert.Equal(detail == null ? null : 0, saved?.OpenSteps.Count);
    }

    [Fact]
    public void A_mark_that_cannot_be_sent_still_counts()
    {
        isBroken = true;
        tracker.Begin(1, "Beach", 1);
        isBroken = false;
        tracker.Mark("garage", "shown");

        Assert.Single(faults);
        // The lost mark has used up number 1, which leaves a visible gap.
        Assert.Equal(["2 garage shown"], Marks);
    }
}
