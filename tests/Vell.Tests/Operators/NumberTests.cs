/*
 * Tests the operators that compute a result from one or more inputs: arithmetic, running totals,
 * comparisons, flag logic and merging. A test binds the inputs on the bench, sets them through
 * bench.Gauges and reads the result straight away, since these operators answer within the
 * assignment and need no frames. Operators with several inputs take them in the order in which
 * they are bound. Much of the tables is about edge cases, where the expected result is a rule of
 * the operator and not what plain C# arithmetic would do.
 */
namespace Vell.Tests.Operators;

/// <summary>Operators that calculate and compare.</summary>
public sealed class NumberTests
{
    readonly OperatorBench bench = new();

    /// <summary>
    /// Addition wraps around, division cuts towards zero (-7 / 2 is -3), and both a zero divisor
    /// and an undefined operation give 0. In C#, int.MinValue / -1 throws; here it stays
    /// int.MinValue. Powers are cut off after the calculation: 2 to the -1 is 0.5 and becomes 0,
    /// while 10 to the 30 and the infinite 0 to the -1 stop at int.MaxValue.
    /// </summary>
    [Theory]
    [InlineData(MathOperationType.Addition, int.MaxValue, 1, int.MinValue)]
    [InlineData(MathOperationType.Subtraction, 10, 3, 7)]
    [InlineData(MathOperationType.Multiplication, 4, -3, -12)]
    [InlineData(MathOperationType.Division, -7, 2, -3)]
    [InlineData(MathOperationType.Division, 5, 0, 0)]
    [InlineData(MathOperationType.Division, int.MinValue, -1, int.MinValue)]
    [InlineData(MathOperationType.Power, 2, 10, 1024)]
    [InlineData(MathOperationType.Power, 2, -1, 0)]
    [InlineData(MathOperationType.Power, 10, 30, int.MaxValue)]
    [InlineData(MathOperationType.Power, 0, -1, int.MaxValue)]
    [InlineData((MathOperationType)9, 5, 5, 0)]
    public void Whole_numbers_never_fail(MathOperationType operation, int a, int b, int expected)
    {
        var math = bench.Add<IntMathOperationOperator>(o =>
        {
            o.operation = operation;
            bench.Point(o.fromBinding, nameof(Gauges.Count), nameof(Gauges.Other));
        });
        // Both inputs are set after the operator exists, so the result has to follow later changes
        // and not just the state at creation.
        bench.Gauges.Count.Value = a;
        bench.Gauges.Other.Value = b;
        Assert.Equal(expected.ToString(), OperatorBench.Shown(math));
    }

    [Fact]
    public void A_long_power_saturates_and_fractions_follow_their_own_rules()
    {
        // The same input may be bound several times. Three times 10 makes (10 to the 10) to the
        // 10, far above long.MaxValue, so the result stops there.
        bench.Gauges.Distance.Value = 10;
        bench.Gauges.Ratio.Value = 0;
        var power = bench.Add<LongMathOperationOperator>(o =>
        {
            o.operation = MathOperationType.Power;
            bench.Point(o.fromBinding, nameof(Gauges.Distance), nameof(Gauges.Distance), nameof(Gauges.Distance));
        });
        var ratio = bench.Add<DoubleMathOperationOperator>(o =>
        {
            o.operation = MathOperationType.Division;
            bench.Point(o.fromBinding, nameof(Gauges.Ratio), nameof(Gauges.Ratio));
        });
        Assert.Equal(long.MaxValue.ToString(), OperatorBench.Shown(power));
        // Doubles keep the floating-point rule, where 0 / 0 is NaN, unlike the 0 that whole
        // numbers get for a zero divisor.
        Assert.Equal("NaN", OperatorBench.Shown(ratio));
    }

    /// <summary>
    /// The inputs are 3, 2 and 4, and the first number of each row is the result before any input:
    /// 0 for sums and differences, 1 for the rest. Division gives 1 / 3 = 0 and stays there, so its
    /// row ends early. Power takes the first input as it is, since 1 to the 3 would stay 1: 3, then
    /// 3 to the 2 = 9, then 9 to the 4 = 6561.
    /// </summary>
    [Theory]
    [InlineData(MathOperationType.Addition, new[] { 0, 3, 5, 9 })]
    [InlineData(MathOperationType.Subtraction, new[] { 0, -3, -5, -9 })]
    [InlineData(MathOperationType.Multiplication, new[] { 1, 3, 6, 24 })]
    [InlineData(MathOperationType.Division, new[] { 1, 0 })]
    [InlineData(MathOperationType.Power, new[] { 1, 3, 9, 6561 })]
    public void A_scan_folds_each_value_into_the_result(MathOperationType operation, int[] expected)
    {
        var scan = bench.From<IntScanOperator, int, int>(nameof(Gauges.Count), o => o.operation = operation);
        // Switched off while the 3 is set and the listener attached, the operator delivers its
        // first result only when both are ready.
        scan.Enabled = false;
        bench.Gauges.Count.Value = 3;
        // The test puts the starting value in itself. Together with the filter below, this makes
        // the list hold changes only, whether or not the operator announces its start.
        var heard = new List<int> { expected[0] };
        ((OperatorVariableViewModel<int>)scan.ViewModel!).Value.Changed += value =>
        {
            if (value != heard[^1])
                heard.Add(value);
        };
        scan.Enabled = true;
        bench.Gauges.Count.Value = 2;
        bench.Gauges.Count.Value = 4;
        Assert.Equal(expected, heard);
    }

    [Fact]
    public void Scanned_events_requests_and_items()
    {
        var raised = OperatorBench.Hear<int>(bench.From<IntScanOperator, int, int>(nameof(Gauges.Scored),
            o => (o.bindingType, o.operation) = (BindingType.Event, MathOperationType.Multiplication)));
        // An event has no starting value to announce, so the first thing heard is the 2 itself.
        bench.Gauges.Scored.Raise(2);
        bench.Gauges.Scored.Raise(3);
        Assert.Equal([2, 6], raised);

        var bets = new List<int>();
        bench.Gauges.Bet.ExecuteRequested += bets.Add;
        var sum = bench.From<IntScanOperator, int, int>(nameof(Gauges.Bet), o => o.bindingType = BindingType.Command);
        var command = ((OperatorCommandViewModel<int>)sum.ViewModel!).Value;
        // Each request reaches Bet as the total so far, 2 and then 2 + 3 = 5. A pause forgets the
        // total, so the 4 arrives as 4 and not as 9.
        command.Execute(2);
        command.Execute(3);
        sum.Enabled = false;
        sum.Enabled = true;
        command.Execute(4);
        Assert.Equal([2, 5, 4], bets);

        var items = bench.From<IntScanOperator, int, int>(nameof(Gauges.Laps), o => o.bindingType = BindingType.Collection);
        // Each position keeps its own running result. Replacing the 4 by a 6 gives 4 + 6 = 10 in
        // the first place and leaves the 1 beside it untouched.
        bench.Gauges.Laps.AddRange([4, 1]);
        bench.Gauges.Laps[0] = 6;
        Assert.Equal("[10 1]", OperatorBench.Shown(items));
    }

    /// <summary>
    /// The four flags are the expected results for the inputs 2, 3, 4 and NaN against the constant
    /// 3. NaN compares as in C#: only NotEquals is true for it.
    /// </summary>
    [Theory]
    [InlineData(MathComparisonType.Equals, false, true, false, false)]
    [InlineData(MathComparisonType.NotEquals, true, false, true, true)]
    [InlineData(MathComparisonType.Greater, false, false, true, false)]
    [InlineData(MathComparisonType.GreaterOrEquals, false, true, true, false)]
    [InlineData(MathComparisonType.Less, true, false, false, false)]
    [InlineData(MathComparisonType.LessOrEquals, true, true, false, false)]
    public void Compares_with_a_constant(MathComparisonType operation, bool less, bool same, bool greater, bool notANumber)
    {
        var comparer = bench.Add<FloatComparerOperator>(o =>
        {
            o.operation = operation;
            bench.Point(o.operandA, nameof(Gauges.Speed));
            (o.operandB.useConstant, o.operandB.constant) = (true, 3);
        });
        Assert.Equal((less, same, greater, notANumber), (With(2), With(3), With(4), With(float.NaN)));

        // Sets the input and reads the output at once; the tuple above calls it from left to right
        // on the same comparer, so each case also replaces the result of the one before.
        bool With(float value)
        {
            bench.Gauges.Speed.Value = value;
            return ((OperatorVariableViewModel<bool>)comparer.ViewModel!).Value.Value;
        }
    }

    sealed class RankComparer : EnumComparerOperator<Rank>;

    [Fact]
    public void A_comparer_waits_for_both_operands()
    {
        bench.Gauges.Rank.Value = Rank.Pro;
        // The second operand is neither bound nor constant. The comparer then has no result at
        // all, which differs from a comparison that turned out False.
        var unbound = bench.Add<RankComparer>(o => bench.Point(o.operandA, nameof(Gauges.Rank)));
        var same = bench.Add<RankComparer>(o =>
        {
            bench.Point(o.operandA, nameof(Gauges.Rank));
            (o.operandB.useConstant, o.operandB.constant) = (true, Rank.Pro);
        });
        Assert.Equal(("-", "True"), (OperatorBench.Shown(unbound), OperatorBench.Shown(same)));
        bench.Gauges.Rank.Value = Rank.Rookie;
        Assert.Equal("False", OperatorBench.Shown(same));
    }

    [Theory]
    [InlineData(BoolLogicalOperator.LogicalOperation.And, true, true, true)]
    [InlineData(BoolLogicalOperator.LogicalOperation.And, true, false, false)]
    [InlineData(BoolLogicalOperator.LogicalOperation.Or, false, true, true)]
    [InlineData(BoolLogicalOperator.LogicalOperation.Or, false, false, false)]
    public void Combines_flags(BoolLogicalOperator.LogicalOperation operation, bool a, bool b, bool expected)
    {
        // The flags get their values one after the other, so the check sees the result after the
        // second assignment.
        var logic = bench.Add<BoolLogicalOperator>(o =>
        {
            o.operation = operation;
            bench.Point(o.fromBinding, nameof(Gauges.Flag), nameof(Gauges.OtherFlag));
        });
        (bench.Gauges.Flag.Value, bench.Gauges.OtherFlag.Value) = (a, b);
        Assert.Equal(expected.ToString(), OperatorBench.Shown(logic));
    }

    [Fact]
    public void A_merge_follows_whoever_spoke_last()
    {
        var merge = bench.Add<IntMergeOperator>(o => bench.Point(o.fromBinding, nameof(Gauges.Count), nameof(Gauges.Other)));
        var heard = OperatorBench.Hear<int>(merge);
        bench.Gauges.Other.Value = 1;
        bench.Gauges.Count.Value = 2;
        // Other now says 2, which is already the merged value, so nothing is heard. The list would
        // read 1, 2, 2, 3 if each message were passed on.
        bench.Gauges.Other.Value = 2;
        bench.Gauges.Other.Value = 3;
        Assert.Equal([1, 2, 3], heard);
    }
}
