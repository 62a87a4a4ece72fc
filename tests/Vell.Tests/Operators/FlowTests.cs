/*
 * Tests the operators that drop, hold back or smooth what passes between a view model and a view.
 * Each test puts an operator on a bench, changes an input in bench.Gauges and compares what the
 * operator's view model gives out, either as a list of heard values or as the text now shown. Time
 * moves only when a test runs frames, so the order of setting inputs, running frames and switching
 * the component off and on is the scenario itself. CountTwice adds a second round after a pause
 * for skip and take.
 */
using Dova.Engine;

namespace Vell.Tests.Operators;

/// <summary>Operators that change no value, only whether and when it arrives.</summary>
public sealed class FlowTests
{
    /// <summary>
    /// xUnit constructs the class anew for each case, so every row of a theory starts with its own
    /// bench and empty inputs.
    /// </summary>
    readonly OperatorBench bench = new();

    /// <summary>
    /// An amount of n drops the n - 1 values before the nth: with 3, the input 1, 2, 3, 4 is heard
    /// as 3, 4. Nothing comes before the first value, so 1 drops nothing, and -1 must behave the
    /// same.
    /// </summary>
    [Theory]
    [InlineData(-1, new[] { 1, 2, 3, 4 })]
    [InlineData(1, new[] { 1, 2, 3, 4 })]
    [InlineData(3, new[] { 3, 4 })]
    public void Skipping_n_lets_the_nth_through_first(int amount, int[] expected)
    {
        var skip = bench.From<IntSkipOperator, int, int>(nameof(Gauges.Count), o => o.skipAmount = amount);
        Assert.Equal(expected, CountTwice(skip));
    }

    [Theory]
    [InlineData(0, new int[0])]
    [InlineData(2, new[] { 1, 2 })]
    public void Taking_n_ends_after_the_nth(int amount, int[] expected)
    {
        var take = bench.From<IntTakeOperator, int, int>(nameof(Gauges.Count), o => o.skipAmount = amount);
        Assert.Equal(expected, CountTwice(take));
    }

    /// <summary>Lets the input count from 1 to 4, once before and once after a pause; both times must sound the same.</summary>
    List<int> CountTwice(ViewModelComponent component)
    {
        // The list stays subscribed to the same view model through the pause, so clearing it is
        // enough to separate the rounds; the copy in first has to be taken before that.
        var heard = OperatorBench.Hear<int>(component);
        Count();
        var first = heard.ToList();
        heard.Clear();
        component.Enabled = false;
        // An operator that is switched on picks up the value its input already has. Without this
        // line the leftover 4 would count as the first value of the second round, and a take of 2
        // would hear 4, 1 instead of 1, 2.
        bench.Gauges.Count.Clear();
        component.Enabled = true;
        Count();
        Assert.Equal(first, heard);
        return heard;

        void Count()
        {
            for (var i = 1; i <= 4; i++)
                bench.Gauges.Count.Value = i;
        }
    }

    [Fact]
    public void Requests_and_events_are_counted_too()
    {
        var take = bench.From<IntTakeOperator, int, int>(nameof(Gauges.Bet),
            o => (o.bindingType, o.skipAmount) = (BindingType.Command, 2));
        var skip = bench.From<IntSkipOperator, int, int>(nameof(Gauges.Scored),
            o => (o.bindingType, o.skipAmount) = (BindingType.Event, 2));
        // Requests run against the direction of events: they are made on the operator's output and
        // arrive at Bet. So bets listens to the input, while scores listens to the output.
        var (bets, scores) = (new List<int>(), OperatorBench.Hear<int>(skip));
        bench.Gauges.Bet.ExecuteRequested += bets.Add;
        var output = ((OperatorCommandViewModel<int>)take.ViewModel!).Value;

        // A request that is refused must not use up the amount of 2; if it did, only the 1 would
        // reach Bet in the loop below.
        bench.Gauges.Bet.CanExecute.Value = false;
        Assert.False(output.Execute(9));
        bench.Gauges.Bet.CanExecute.Value = true;
        for (var i = 1; i <= 3; i++)
        {
            // The third request returns true as well, although take does not pass it on, so a
            // caller cannot tell from the result that the limit is reached.
            Assert.True(output.Execute(i));
            bench.Gauges.Scored.Raise(i);
        }
        Assert.Equal([1, 2], bets);
        Assert.Equal([2, 3], scores);
    }

    [Fact]
    public void Collections_can_only_be_delayed()
    {
        var skip = bench.From<IntSkipOperator, int, int>(nameof(Gauges.Laps), o => o.bindingType = BindingType.Collection);
        bench.From<IntTakeOperator, int, int>(nameof(Gauges.Laps), o => o.bindingType = BindingType.Collection);
        bench.From<IntCooldownOperator, int, int>(nameof(Gauges.Laps), o => o.bindingType = BindingType.Collection);
        Assert.Equal("""
            Collection skip is not supported
            Collection take is not supported
            Collection cooldown is not supported
            """, bench.Errors.Text);

        // An operator that cannot work on a collection has no view model, and neither switching it
        // off and on nor another frame may log its error again.
        Assert.Null(skip.ViewModel);
        skip.Enabled = false;
        skip.Enabled = true;
        FrameLoop.RunFrames(1);
        Assert.Equal(3, bench.Errors.Entries.Count);
    }

    [Fact]
    public void A_cooldown_holds_the_latest_value_until_its_time()
    {
        // With scaled time standing still, the wait can only end if it is measured in unscaled
        // time.
        Time.TimeScale = 0;
        var heard = OperatorBench.Hear<int>(bench.From<IntCooldownOperator, int, int>(nameof(Gauges.Count)));
        // The first value passes at once and starts the wait, about one second by default. The 2
        // comes at 0.3 s and is replaced by the 3 at 0.5 s; at 0.95 s nothing more is out, at 1.05
        // s the 3 alone follows.
        bench.Gauges.Count.Value = 1;
        OperatorBench.Run(0.3);
        bench.Gauges.Count.Value = 2;
        OperatorBench.Run(0.2);
        bench.Gauges.Count.Value = 3;
        OperatorBench.Run(0.45);
        Assert.Equal([1], heard);
        OperatorBench.Run(0.1);
        Assert.Equal([1, 3], heard);
        OperatorBench.Run(1.1);
        bench.Gauges.Count.Value = 4;
        Assert.Equal([1, 3, 4], heard);
    }

    [Fact]
    public void A_held_request_survives_a_pause()
    {
        var cooldown = bench.From<IntCooldownOperator, int, int>(nameof(Gauges.Bet), o => o.bindingType = BindingType.Command);
        var bets = new List<int>();
        bench.Gauges.Bet.ExecuteRequested += bets.Add;
        var output = ((OperatorCommandViewModel<int>)cooldown.ViewModel!).Value;
        // The first request goes straight through, the second is held. Three seconds switched off
        // outlast the wait, yet nothing may be sent meanwhile, and the request must still go out
        // within 1.1 s of switching on again.
        output.Execute(1);
        output.Execute(2);
        cooldown.Enabled = false;
        OperatorBench.Run(3);
        Assert.Equal([1], bets);
        cooldown.Enabled = true;
        OperatorBench.Run(1.1);
        Assert.Equal([1, 2], bets);
    }

    [Fact]
    public void A_delay_repeats_everything_in_order_and_in_real_time()
    {
        Time.TimeScale = 0;
        var delay = bench.From<IntDelayOperator, int, int>(nameof(Gauges.Count), o => o.delay = 0.5f);
        var heard = OperatorBench.Hear<int>(delay);
        // A delay keeps each value where a cooldown would keep the latest, and clearing the input
        // afterwards must not cancel those on their way.
        bench.Gauges.Count.Value = 1;
        bench.Gauges.Count.Value = 2;
        bench.Gauges.Count.Clear();
        OperatorBench.Run(0.45);
        Assert.Empty(heard);
        OperatorBench.Run(0.1);
        Assert.Equal([1, 2], heard);

        // The 3 is still on its way when the operator is switched off, and it is also the input's
        // current value when it is switched on again. It must arrive exactly once.
        bench.Gauges.Count.Value = 3;
        delay.Enabled = false;
        delay.Enabled = true;
        bench.Gauges.Count.Value = 4;
        OperatorBench.Run(0.6);
        Assert.Equal([1, 2, 3, 4], heard);
    }

    /// <summary>
    /// The handler writes to the input while the output is being delivered. That value has to wait
    /// for the next frame, as an echo delivered in the same pass would never end. Starting from 1,
    /// three frames give 2, 3 and 4.
    /// </summary>
    [Fact]
    public void A_delayed_echo_without_delay_takes_a_frame_each_time()
    {
        var delay = bench.From<IntDelayOperator, int, int>(nameof(Gauges.Count));
        ((OperatorVariableViewModel<int>)delay.ViewModel!).Value.Changed += value => bench.Gauges.Count.Value = value + 1;
        bench.Gauges.Count.Value = 1;
        FrameLoop.RunFrames(3);
        Assert.Equal(4, bench.Gauges.Count.Value);
    }

    [Fact]
    public void Delayed_collections_are_refilled_after_a_pause()
    {
        bench.Gauges.Laps.AddRange([1, 2, 3]);
        var delay = bench.From<IntDelayOperator, int, int>(nameof(Gauges.Laps),
            o => (o.bindingType, o.delay) = (BindingType.Collection, 0.5f));
        OperatorBench.Run(0.6);
        // The input goes from 1 2 3 to 2 3 1, 9 3 1 and 9 1. The output must repeat these steps in
        // order, since each index fits only the state it was made for.
        bench.Gauges.Laps.Move(0, 2);
        bench.Gauges.Laps[0] = 9;
        bench.Gauges.Laps.RemoveAt(1);
        Assert.Equal("[1 2 3]", OperatorBench.Shown(delay));
        OperatorBench.Run(0.6);
        Assert.Equal("[9 1]", OperatorBench.Shown(delay));

        // Switching on delivers the whole input again, which must replace the old items and not be
        // added to them.
        delay.Enabled = false;
        OperatorBench.Run(1);
        delay.Enabled = true;
        OperatorBench.Run(0.6);
        Assert.Equal("[9 1]", OperatorBench.Shown(delay));
    }

    [Theory]
    [InlineData(30)]
    [InlineData(60)]
    [InlineData(120)]
    public void A_damped_number_glides_alike_at_every_frame_rate(int framesPerSecond)
    {
        var damping = bench.From<FloatDampingOperator, float, float>(nameof(Gauges.Speed));
        bench.Gauges.Speed.Value = 0;
        OperatorBench.Run(0.1, framesPerSecond);
        var heard = OperatorBench.Hear<float>(damping);
        bench.Gauges.Speed.Value = 10;
        // The new value itself is heard first, before any frame; the glide up from 0 comes after
        // it, which is why the order check below skips one entry.
        Assert.Equal([10], heard);
        OperatorBench.Run(1, framesPerSecond);

        // One second covers 5.93 of the distance of 10 in 30, 60 or 120 steps alike, so a step has
        // to depend on the frame's duration.
        Assert.Equal(5.93f, heard[^1], 0.01f);
        Assert.True(heard.Skip(1).SequenceEqual(heard.Skip(1).Order()));
    }

    /// <summary>
    /// These rows break simpler arithmetic: a float cannot hold 20,000,001, and the distance from
    /// int.MaxValue to int.MinValue does not fit in an int.
    /// </summary>
    [Theory]
    [InlineData(0, 1_000_000)]
    [InlineData(20_000_000, 20_000_001)]
    [InlineData(int.MaxValue, int.MinValue)]
    public void A_large_damped_number_arrives_exactly(int from, int to)
    {
        bench.Gauges.Count.Value = from;
        var damping = bench.From<IntDampingOperator, int, int>(nameof(Gauges.Count));
        OperatorBench.Run(0.1);
        bench.Gauges.Count.Value = to;
        OperatorBench.Run(20);
        Assert.Equal(to.ToString(), OperatorBench.Shown(damping));
    }

    /// <summary>
    /// One frame is far too short to glide from 1 to 5, so showing the exact value after each frame
    /// proves a jump both into and out of the odd value.
    /// </summary>
    [Theory]
    [InlineData(float.NaN)]
    [InlineData(float.PositiveInfinity)]
    public void There_is_no_gliding_to_or_from_what_is_no_number(float odd)
    {
        var damping = bench.From<FloatDampingOperator, float, float>(nameof(Gauges.Speed));
        foreach (var value in (float[])[1, odd, 5])
        {
            bench.Gauges.Speed.Value = value;
            FrameLoop.RunFrame();
            Assert.Equal(value.ToString(), OperatorBench.Shown(damping));
        }
    }

    [Fact]
    public void A_damped_whole_number_shows_every_step_and_begins_at_its_input()
    {
        var damping = bench.From<IntDampingOperator, int, int>(nameof(Gauges.Count));
        bench.Gauges.Count.Value = 0;
        OperatorBench.Run(0.1);
        var heard = OperatorBench.Hear<int>(damping);
        // The target is heard at once, then the glide starts at the old 0. Six seconds are 360
        // frames, but a whole number is heard only when it changes.
        bench.Gauges.Count.Value = 3;
        OperatorBench.Run(6);
        Assert.Equal([3, 0, 1, 2, 3], heard);

        // After a pause the output takes the current input directly: 50 is the single value added
        // to the five heard before.
        damping.Enabled = false;
        bench.Gauges.Count.Value = 50;
        damping.Enabled = true;
        OperatorBench.Run(1);
        Assert.Equal(50, heard[^1]);
        Assert.Equal(6, heard.Count);
    }
}
