/*
 * Tests operators whose conversion returns a task, with variables, events, commands and
 * collections as the source. Tens answers small numbers at once and parks larger ones, so a test
 * can finish conversions in whatever order it likes. The tests then check which late results still
 * count and which are dropped because the source or the operator has moved on.
 */
namespace Vell.Tests.Operators;

public sealed class AsyncOperatorTests
{
    readonly OperatorBench bench = new();

    /// <summary>Converts to tens; numbers from 10 on wait until the test says so.</summary>
    sealed class Tens : ToOperatorAsync<int, int>
    {
        /// <summary>
        /// Keyed by the input, not the result. A number must have been sent through the operator
        /// before Finish can find it.
        /// </summary>
        public readonly Dictionary<int, TaskCompletionSource<int>> Waiting = [];

        public void Finish(int value) => Waiting[value].SetResult(value * 10);

        protected override Task<int> ConvertAsync(int value) =>
            value < 10 ? Task.FromResult(value * 10) : (Waiting[value] = new TaskCompletionSource<int>()).Task;
    }

    [Fact]
    public void Values_and_events_appear_when_their_conversions_end()
    {
        var variable = bench.From<Tens, int, int>(nameof(Gauges.Count));
        var raised = bench.From<Tens, int, int>(nameof(Gauges.Scored), o => o.bindingType = BindingType.Event);
        var (values, scores) = (OperatorBench.Hear<int>(variable), OperatorBench.Hear<int>(raised));
        // 1 converts at once to 10, while 11 and 12 stay open on both operators.
        foreach (var value in (int[])[1, 11, 12])
        {
            bench.Gauges.Count.Value = value;
            bench.Gauges.Scored.Raise(value);
        }
        Assert.Equal([10], values);
        variable.Finish(12);
        variable.Finish(11); // too late: 12 is what the variable holds
        raised.Finish(12);
        // A failed conversion yields no value; it is logged as an error, and the results before it
        // stand.
        raised.Waiting[11].SetException(new InvalidOperationException("no tens"));
        raised.Enabled = false;
        Assert.Equal([10, 120], values);
        Assert.Equal([10, 120], scores);
        Assert.Contains("no tens", bench.Errors.Text);
    }

    [Fact]
    public void A_request_is_dropped_when_the_command_has_closed_meanwhile()
    {
        var bets = new List<int>();
        bench.Gauges.Bet.ExecuteRequested += bets.Add;
        var tens = bench.From<Tens, int, int>(nameof(Gauges.Bet), o => o.bindingType = BindingType.Command);
        var command = ((OperatorCommandViewModel<int>)tens.ViewModel!).Value;
        command.Execute(1);
        command.Execute(11);
        command.Execute(12);
        tens.Finish(12);
        tens.Enabled = false;
        // The command was open when 11 was requested, but its operator is off by the time 110 is
        // ready, so no bet arrives.
        tens.Finish(11);
        Assert.Equal([10, 120], bets);
    }

    [Fact]
    public void Items_keep_their_order_whichever_is_ready_first()
    {
        bench.Gauges.Laps.AddRange([1, 11, 2, 12, 13, 14]);
        var tens = bench.From<Tens, int, int>(nameof(Gauges.Laps), o => o.bindingType = BindingType.Collection);
        Expect("[10 20]");
        tens.Finish(13);
        Expect("[10 20 130]");
        bench.Gauges.Laps.Remove(12);
        bench.Gauges.Laps.Remove(1);
        // The source was 1, 11, 2, 12, 13, 14; after both removals and this move it is 2, 13, 14,
        // 11. The result for 12 then has no place left, and 110 appears behind 130, where 11 now
        // stands; 14 is still waiting and leaves no gap.
        bench.Gauges.Laps.Move(0, 3);
        tens.Finish(12);
        tens.Finish(11);
        Expect("[20 130 110]");
        bench.Gauges.Laps[0] = 15;
        // Replaces 15 while it is being converted, so the late 150 must not overwrite 30.
        bench.Gauges.Laps[0] = 3;
        tens.Finish(15);
        Expect("[30 130 110]");
        tens.Enabled = false;
        tens.Finish(14);
        Expect("[]");

        void Expect(string items) => Assert.Equal(items, OperatorBench.Shown(tens));
    }
}
