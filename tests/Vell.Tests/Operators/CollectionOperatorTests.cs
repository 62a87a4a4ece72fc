/*
 * Tests operators that read from a collection: one picks an item by index, one cuts out a part,
 * and one plays changes back over time. The tests change the bound view model through the bench
 * and compare the text of what the operator shows, where a dash stands for no value and brackets
 * for a collection. A last test separates a variable that holds null from one that holds nothing.
 */
using Dova.Engine;

namespace Vell.Tests.Operators;

public sealed class CollectionOperatorTests
{
    readonly OperatorBench bench = new();

    [Fact]
    public void An_index_always_shows_the_item_that_is_there()
    {
        var index = bench.Add<IntIndexFilterOperator>(o =>
        {
            bench.Point(o.index, nameof(Gauges.Count));
            bench.Point(o.collection, nameof(Gauges.Laps));
        });
        var laps = bench.Gauges.Laps;
        laps.AddRange([10, 20, 30]);
        // Nothing has been written to the index yet, so no item is chosen, not even the first.
        Expect("-");
        bench.Gauges.Count.Value = 1;
        Expect("20");
        // The index stays 1 while the items shift beneath it: 5, 10, 20, 30 puts 10 there, and
        // removing that brings 20 back.
        laps.Insert(0, 5);
        Expect("10");
        laps.RemoveAt(1);
        Expect("20");
        laps[1] = 21;
        Expect("21");
        // Turns 5, 21, 30 into 5, 30, 21.
        laps.Move(1, 2);
        Expect("30");
        // Equal to the count, so just past the end: the output is cleared and no error is raised.
        bench.Gauges.Count.Value = 3;
        Expect("-");
        bench.Gauges.Count.Value = 0;
        laps.Clear();
        Expect("-");

        void Expect(string text) => Assert.Equal(text, OperatorBench.Shown(index));
    }

    /// <summary>
    /// A start of -1 reads as 0 and doesn't shorten the count, so 2 still gives a and b. A count of
    /// 9 from position 5 ends with the collection and leaves f.
    /// </summary>
    [Theory]
    [InlineData(2, 3, "[c d e]")]
    [InlineData(-1, 2, "[a b]")]
    [InlineData(5, 9, "[f]")]
    [InlineData(0, 0, "[]")]
    public void A_part_of_a_collection(int startAt, int count, string expected)
    {
        bench.Gauges.Names.AddRange(["a", "b", "c", "d", "e", "f"]);
        bench.Gauges.Count.Value = count;
        var part = bench.Add<ObjectSubCollectionOperator>(o =>
        {
            bench.Point(o.collection, nameof(Gauges.Names));
            (o.startAt.useConstant, o.startAt.constant) = (true, startAt);
            bench.Point(o.count, nameof(Gauges.Count));
        });
        Assert.Equal(expected, OperatorBench.Shown(part));
    }

    [Fact]
    public void Changes_that_come_together_are_played_one_by_one()
    {
        // With scaled time at a standstill the items still arrive, so the pause between them runs
        // on unscaled time.
        Time.TimeScale = 0;
        var batcher = bench.Add<ObjectCollectionBatcherOperator>(o =>
        {
            bench.Point(o.collection, nameof(Gauges.Names));
            (o.batchThreshold.useConstant, o.batchThreshold.constant) = (true, 1);
            (o.timeBetweenItems.useConstant, o.timeBetweenItems.constant) = (true, 0.5f);
        });
        bench.Gauges.Names.AddRange(["a", "b", "c", "d", "e"]);
        After(0.1, "[a]");
        After(0.45, "[a b]");
        After(0.7, "[a b c]");
        // The removal queues behind the additions that are still waiting. About 1.95 seconds in, a
        // is still shown next to d; by 2.15 seconds e has arrived and a is gone.
        bench.Gauges.Names.RemoveAt(0);
        After(0.7, "[a b c d]");
        After(0.2, "[b c d e]");

        batcher.Enabled = false;
        After(0.1, "[]");
        // Switching on starts over from the current source, b to e, again one item at a time.
        batcher.Enabled = true;
        After(0.1, "[b]");

        void After(double seconds, string expected)
        {
            OperatorBench.Run(seconds);
            Assert.Equal(expected, OperatorBench.Shown(batcher));
        }
    }

    [Fact]
    public void A_batch_ends_when_a_change_switches_its_operator_off()
    {
        var batcher = bench.Add<ObjectCollectionBatcherOperator>(o =>
        {
            bench.Point(o.collection, nameof(Gauges.Names));
            (o.batchThreshold.useConstant, o.batchThreshold.constant) = (true, 1);
        });
        ((OperatorCollectionViewModel<object>)batcher.ViewModel!).Value.ItemAdded += (_, _) => batcher.Enabled = false;
        // The handler switches the operator off at the first item, in the middle of the batch; b
        // and c must not follow into the emptied output.
        bench.Gauges.Names.AddRange(["a", "b", "c"]);
        OperatorBench.Run(0.1);
        Assert.Equal("[]", OperatorBench.Shown(batcher));
        Assert.Empty(bench.Errors.Entries);
    }

    [Fact]
    public void A_variable_that_holds_null_holds_a_value()
    {
        var hasValue = bench.Add<VariableHasValueOperator>(o => bench.Point(o.variable, nameof(Gauges.Text)));
        Assert.Equal("False", OperatorBench.Shown(hasValue));
        // Null is a value like any other here; clearing is what takes the value away.
        bench.Gauges.Text.Value = null;
        Assert.Equal("True", OperatorBench.Shown(hasValue));
        bench.Gauges.Text.Clear();
        Assert.Equal("False", OperatorBench.Shown(hasValue));
    }
}
