/*
 * Runs small flow graphs by hand and compares what happened with an expected log. Start builds a
 * graph, listens for its end and starts it; from then on the test moves it with Tick. The Step
 * actions and the Finished handler write into the same list, so one comparison covers both what
 * ran and in which order. The engine is reset before each test.
 */
using Dova.Engine.Flows;
using Timeout = Dova.Engine.Flows.Timeout;

namespace Dova.Engine.Tests;

public sealed class FlowGraphTests
{
    readonly List<string> log = [];

    public FlowGraphTests() => App.Reset();

    [Fact]
    public void Actions_run_in_turn_share_the_blackboard_and_never_inside_the_start()
    {
        // The first step writes its own name under "word" and the last state's step takes its name
        // from there, so the closing "a" proves that the value crossed from one state to the next.
        var word = Parameter<string>.Bound("word");
        var graph = Start(
            new FlowState("first", new Step(log, "a", output: word), new Step(log, "b", ticks: 2)).Then("last"),
            new FlowState("last", new Step(log, word)).Ends(true));
        Assert.Empty(log);

        for (var i = 0; i < 5; i++)
            graph.Tick(1);

        Assert.Equal(["a", "a done", "b", "b done", "a", "a done", "finished True"], log);
    }

    [Fact]
    public void An_open_way_interrupts_the_action_that_runs()
    {
        var graph = Start(
            new FlowState("wait", new Step(log, "a", ticks: 99), new Step(log, "never")).Then("wait").When("out", new Timeout(2)),
            new FlowState("out").Ends(false));

        // With a timeout of 2 and ticks of 1 the way is still shut after two ticks and opens in
        // the third, long before the action's 99 are used up.
        graph.Tick(1);
        graph.Tick(1);
        Assert.Equal(["a"], log);
        graph.Tick(1);
        Assert.Equal(["a", "a interrupted", "finished False"], log);
    }

    [Theory]
    [InlineData("fails", "fails done")]
    [InlineData("throws", "throws interrupted")]
    public void A_bad_action_fails_the_graph_once(string name, string stop)
    {
        var graph = Start(new FlowState("only", new Step(log, name), new Step(log, "never")).Ends(true));
        graph.Tick(1);
        // A further tick must add nothing, neither a second end nor the step "never".
        graph.Tick(1);
        Assert.Equal([name, stop, "finished False"], log);
    }

    [Fact]
    public void A_way_to_nowhere_is_refused() => Assert.Throws<ArgumentException>(() => new FlowGraph(new FlowState("a").Then("b")));

    FlowGraph Start(params FlowState[] states)
    {
        var graph = new FlowGraph(states);
        graph.Finished += success => log.Add($"finished {success}");
        graph.Start();
        return graph;
    }

    /// <summary>
    /// With ticks at 0 it ends inside OnExecute; otherwise OnUpdate counts down, so 2 ends in the
    /// second update. The name "fails" ends it without success, while "throws" leaves before
    /// EndAction is reached, which is why its stop is logged as interrupted.
    /// </summary>
    sealed class Step(List<string> log, Parameter<string> name, int ticks = 0, Parameter<string> output = default) : ActionTask
    {
        protected override void OnExecute()
        {
            log.Add(Read(name));
            Write(output, Read(name));
            if (Read(name) == "throws")
                throw new InvalidOperationException();
            if (ticks == 0)
                EndAction(Read(name) != "fails");
        }

        protected internal override void OnUpdate()
        {
            if (--ticks == 0)
                EndAction();
        }

        protected override void OnStop(bool interrupted) => log.Add($"{Read(name)} {(interrupted ? "interrupted" : "done")}");
    }
}
