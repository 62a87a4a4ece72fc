/*
 * Runs operators of many families through the same cycle and compares what a view would see while
 * they are on, off and on again. A table maps a family name to a function that builds the operator
 * on a bench; the test's data gives the expected text for both states. The source changes while
 * the operator is off, which tells an output that keeps its last value from one that goes on
 * following. The output object itself must survive the cycle.
 */
using Dova.Engine;

namespace Vell.Tests.Operators;

/// <summary>What views see of an operator that works, and what is left when it is disabled: the families differ.</summary>
public sealed class DisabledOutputTests
{
    /// <summary>
    /// Holds functions and not operators, so the shared table carries no state from one case to the
    /// next. A name here must match the first argument of a data row, or the lookup in the test
    /// throws.
    /// </summary>
    static readonly Dictionary<string, Func<OperatorBench, ViewModelComponent>> Operators = new()
    {
        ["convert"] = b => b.From<IntToRomanOperator, int, string>(nameof(Gauges.Count)),
        ["convert items"] = b => b.From<IntToRomanOperator, int, string>(nameof(Gauges.Laps), o => o.bindingType = BindingType.Collection),
        ["map"] = b => b.From<IntToStringOperator, int, string?>(nameof(Gauges.Count), o => o.mapper[4] = "four"),
        ["skip"] = b => b.From<IntSkipOperator, int, int>(nameof(Gauges.Count)),
        ["take"] = b => b.From<IntTakeOperator, int, int>(nameof(Gauges.Count)),
        ["take command"] = b => b.From<IntTakeOperator, int, int>(nameof(Gauges.Bet), o => o.bindingType = BindingType.Command),
        ["cooldown"] = b => b.From<IntCooldownOperator, int, int>(nameof(Gauges.Count)),
        ["delay"] = b => b.From<IntDelayOperator, int, int>(nameof(Gauges.Count)),
        ["delay items"] = b => b.From<IntDelayOperator, int, int>(nameof(Gauges.Laps), o => o.bindingType = BindingType.Collection),
        ["damping"] = b => b.From<IntDampingOperator, int, int>(nameof(Gauges.Count)),
        ["scan"] = b => b.From<IntScanOperator, int, int>(nameof(Gauges.Count)),
        ["scan items"] = b => b.From<IntScanOperator, int, int>(nameof(Gauges.Laps), o => o.bindingType = BindingType.Collection),
        ["constant"] = b => b.Add<IntConstantOperator>(o => o.value.constant = 4),
        ["start with"] = b => b.Add<IntStartWithOperator>(o => b.Point(o.source, nameof(Gauges.Count))),
        ["merge"] = b => b.Add<IntMergeOperator>(o => b.Point(o.fromBinding, nameof(Gauges.Count))),
        ["math"] = b => b.Add<IntMathOperationOperator>(o => b.Point(o.fromBinding, nameof(Gauges.Count))),
        ["logic"] = b => b.Add<BoolLogicalOperator>(o => b.Point(o.fromBinding, nameof(Gauges.Flag))),
        ["compare"] = b => b.Add<IntComparerOperator>(o =>
        {
            // Compares 4 with a constant 4. When the operator is off and Count is 9, the output
            // still reads True, so it is the last result and not a new comparison.
            b.Point(o.operandA, nameof(Gauges.Count));
            (o.operandB.useConstant, o.operandB.constant) = (true, 4);
        }),
        ["format"] = b => b.Add<StringFormatOperator>(o =>
        {
            (o.format.useConstant, o.format.constant) = (true, "{0}.");
            // One parameter fills {0}, so a count of 4 reads as 4 followed by a full stop.
            b.Point(o.parameters, nameof(Gauges.Count));
        }),
        ["smart time"] = b => b.Add<FloatToSmartTimeFormatOperator>(o =>
        {
            (o.secondsFormat.useConstant, o.secondsFormat.constant) = (true, "{0}s");
            b.Point(o.fromSeconds, nameof(Gauges.Speed));
        }),
        ["has value"] = b => b.Add<VariableHasValueOperator>(o => b.Point(o.variable, nameof(Gauges.Count))),
        ["index"] = b => b.Add<IntIndexFilterOperator>(o =>
        {
            // The constant keeps its default of 0, which picks the first lap, 4.
            o.index.useConstant = true;
            b.Point(o.collection, nameof(Gauges.Laps));
        }),
        ["part"] = b => b.Add<ObjectSubCollectionOperator>(o =>
        {
            (o.count.useConstant, o.count.constant) = (true, 1);
            // With a count of 1, the laps 4 and 5 are cut down to 4.
            b.Point(o.collection, nameof(Gauges.Laps));
        }),
        ["batches"] = b => b.Add<ObjectCollectionBatcherOperator>(o => b.Point(o.collection, nameof(Gauges.Laps))),
        ["decorate"] = b => b.Add<IntDecorateCommandOperator>(o => b.Point(o.command, nameof(Gauges.Bet))),
    };

    /// <summary>
    /// The second text is what is left after disabling. Operators that convert, filter or combine
    /// single values mostly keep the last one, while constant, start with, format, smart time and
    /// index lose theirs, and has value turns to False. Collections are emptied, except for delayed
    /// items, which stay. Commands go from open to shut. A new family needs a row here as well as
    /// an entry in the table.
    /// </summary>
    [Theory]
    [InlineData("convert", "IV", "IV")]
    [InlineData("convert items", "[IV V]", "[]")]
    [InlineData("map", "four", "four")]
    [InlineData("skip", "4", "4")]
    [InlineData("take", "4", "4")]
    [InlineData("take command", "open", "shut")]
    [InlineData("cooldown", "4", "4")]
    [InlineData("delay", "4", "4")]
    [InlineData("delay items", "[4 5]", "[4 5]")]
    [InlineData("damping", "4", "4")]
    [InlineData("scan", "4", "4")]
    [InlineData("scan items", "[4 5]", "[]")]
    [InlineData("constant", "4", "-")]
    [InlineData("start with", "4", "-")]
    [InlineData("merge", "4", "4")]
    [InlineData("math", "4", "4")]
    [InlineData("logic", "True", "True")]
    [InlineData("compare", "True", "True")]
    [InlineData("format", "4.", "-")]
    [InlineData("smart time", "4s", "-")]
    [InlineData("has value", "True", "False")]
    [InlineData("index", "4", "-")]
    [InlineData("part", "[4]", "[]")]
    [InlineData("batches", "[4 5]", "[]")]
    [InlineData("decorate", "open", "shut")]
    public void Shows(string family, string enabled, string disabled)
    {
        var bench = new OperatorBench();
        // The sources are filled before the operator is built, so it finds its values at the start
        // and needs no later change.
        bench.Gauges.Count.Value = 4;
        bench.Gauges.Speed.Value = 4;
        bench.Gauges.Flag.Value = true;
        bench.Gauges.Laps.AddRange([4, 5]);
        var component = Operators[family](bench);
        // Kept to compare at the end: whoever took this object before the operator was disabled
        // must still hold the right one afterwards.
        var output = component.ViewModel;
        // Lets three frames pass before looking, so operators that work over time are judged by
        // what they have settled on.
        FrameLoop.RunFrames(3);
        Assert.Equal(enabled, OperatorBench.Shown(component));

        component.Enabled = false;
        // A converter that went on following would now show IX; the expected IV proves that it
        // stopped.
        bench.Gauges.Count.Value = 9;
        FrameLoop.RunFrames(3);
        Assert.Equal(disabled, OperatorBench.Shown(component));

        // Restored before the operator is switched on, so the text expected at first applies
        // again.
        bench.Gauges.Count.Value = 4;
        component.Enabled = true;
        FrameLoop.RunFrames(3);
        Assert.Equal(enabled, OperatorBench.Shown(component));
        Assert.Same(output, component.ViewModel);
        // Covers the whole cycle, so an error logged while switching off or on fails the case even
        // if the texts match.
        Assert.Empty(bench.Errors.Entries);
    }
}
