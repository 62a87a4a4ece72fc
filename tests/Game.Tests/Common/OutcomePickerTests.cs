/*
 * Checks the weighted pickers, one drawing independently and one drawing from a bag, and the bot
 * nickname generator. Random behaviour is judged over many draws against tolerances wide enough
 * for chance. The constructor gathers log entries as "level: text", which the test of faulty
 * weights compares in full and in order.
 */
using Dova.Common;
using Dova.Common.Probability;
using Dova.Engine;

namespace Dova.Game.Tests;

public sealed class OutcomePickerTests
{
    readonly List<string> log = [];

    public OutcomePickerTests()
    {
        App.Reset();
        Log.Written += entry => log.Add($"{entry.Level}: {entry.Text}");
    }

    /// <summary>
    /// A negative weight counts as zero, and an item without a weight is never drawn.
    /// </summary>
    [Theory]
    [InlineData(new[] { 1f, 3f, 0f }, new[] { 0.25, 0.75, 0 })]
    [InlineData(new[] { 2f, -1f, 2f }, new[] { 0.5, 0, 0.5 })]
    [InlineData(new[] { 1f, 1f }, new[] { 0.5, 0.5, 0 })]
    public void Independent_draws_follow_the_weights(float[] weights, double[] shares)
    {
        var picker = new WeightedRandomOutcomePicker<int>([0, 1, 2], weights);
        var counts = new int[3];
        for (var i = 0; i < 10000; i++)
            counts[picker.Pick()]++;

        // Over 10000 draws the standard deviation of a share is at most 0.005, so 0.02 leaves four
        // of them.
        for (var i = 0; i < 3; i++)
            Assert.InRange(counts[i] / 10000.0, shares[i] - 0.02, shares[i] + 0.02);
    }

    [Fact]
    public void Faulty_weights_are_reported()
    {
        _ = new WeightedRandomOutcomePicker<int>([0, 1, 2], [1, -1]);
        // This one line logs twice: the constructor reports the null items, then Pick warns and
        // returns the default.
        Assert.Null(new WeightedRandomOutcomePicker<string>(null, [1]).Pick());
        _ = new WeightedShuffledOutcomePicker<int>([0, 1], [1]);

        Assert.Equal(
            [
                "Warning: Items (3) and weights (2) length mismatch. Using first 2 elements.",
                "Error: Negative weight detected at index 1. Weights should be positive.",
                "Error: Items or weights are null or empty",
                "Warning: Pick called on empty or invalid picker. Returning default value.",
                "Warning: Items and weights are not the same length",
            ], log);
    }

    [Fact]
    public void A_bag_gives_each_item_once_before_any_comes_again()
    {
        var picker = new WeightedShuffledOutcomePicker<int>([0, 1, 2, 3], [1, 5, 1, 1]);
        var heavyFirst = 0;
        for (var cycle = 0; cycle < 1000; cycle++)
        {
            // Four picks empty the bag exactly, so every cycle starts with a full one.
            int[] drawn = [picker.Pick(), picker.Pick(), picker.Pick(), picker.Pick()];
            heavyFirst += drawn[0] == 1 ? 1 : 0;
            Assert.Equal([0, 1, 2, 3], drawn.Order());
        }
        // The heavy item has 5 of the 8 weights, so about 625 of 1000 cycles should start with it.
        Assert.InRange(heavyFirst, 575, 675);
    }

    [Fact]
    public void An_item_drawn_twice_in_a_row_sits_out_unless_it_is_the_only_one()
    {
        var picker = new WeightedShuffledOutcomePicker<int>([0, 1], [1, 1]) { MaxInSet = 0 };
        int[] drawn = [.. Enumerable.Range(0, 1000).Select(_ => picker.Pick())];
        for (var i = 2; i < drawn.Length; i++)
            Assert.False(drawn[i] == drawn[i - 1] && drawn[i] == drawn[i - 2]);
        // Pairs must still occur; otherwise a picker that merely alternates would pass the check
        // for triples.
        Assert.Contains(Enumerable.Range(1, 999), i => drawn[i] == drawn[i - 1]);

        var only = new WeightedShuffledOutcomePicker<int>([7], [1]) { MaxInSet = 2 };
        Assert.All(Enumerable.Range(0, 10), _ => Assert.Equal(7, only.Pick()));
    }

    [Fact]
    public void Nicknames_differ_within_a_race()
    {
        Assert.Null(BotsNickNameGenerator.GetRandomNames(0));
        // 203 is the largest request that can be met without repeats: 204 throws, while zero gives
        // null.
        Assert.Equal(203, BotsNickNameGenerator.GetRandomNames(203)!.Distinct().Count());
        Assert.NotEqual(BotsNickNameGenerator.GetRandomNames(5), BotsNickNameGenerator.GetRandomNames(5));
        Assert.Throws<ArgumentOutOfRangeException>(() => BotsNickNameGenerator.GetRandomNames(204));
    }
}
