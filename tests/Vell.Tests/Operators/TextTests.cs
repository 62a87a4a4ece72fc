/*
 * Tests the operators that convert a value into another type or into text for display. Most tests
 * set an input, add an operator and read its output at once, since conversions need no frames. The
 * others change inputs while the operator is running and check what it keeps: its last good output
 * when an input is unusable, and its last text when a new one would read the same. Errors go to
 * the bench's log, where the tests also check that a problem is not reported repeatedly.
 */
namespace Vell.Tests.Operators;

/// <summary>Operators that turn values into what a screen shows.</summary>
public sealed class TextTests
{
    readonly OperatorBench bench = new();

    /// <summary>
    /// There is no upper limit at 3999, the largest number in the usual notation: 4000 simply gets
    /// a fourth M.
    /// </summary>
    [Theory]
    [InlineData(1994, "MCMXCIV")]
    [InlineData(4000, "MMMM")]
    [InlineData(0, "")]
    [InlineData(-5, "")]
    public void Roman_numerals(int value, string expected)
    {
        bench.Gauges.Count.Value = value;
        Assert.Equal(expected, OperatorBench.Shown(bench.From<IntToRomanOperator, int, string>(nameof(Gauges.Count))));
    }

    /// <summary>
    /// Round takes halves to the even neighbour, so 2.5 becomes 2 and -1.5 becomes -2. Values
    /// outside the range of int stop at its nearest end, and NaN becomes 0.
    /// </summary>
    [Theory]
    [InlineData(FloatToIntOperator.CrunchMode.Round, 2.5f, 2)]
    [InlineData(FloatToIntOperator.CrunchMode.Round, -1.5f, -2)]
    [InlineData(FloatToIntOperator.CrunchMode.Floor, -0.5f, -1)]
    [InlineData(FloatToIntOperator.CrunchMode.Ceil, 0.1f, 1)]
    [InlineData(FloatToIntOperator.CrunchMode.Round, 1e20f, int.MaxValue)]
    [InlineData(FloatToIntOperator.CrunchMode.Floor, float.NegativeInfinity, int.MinValue)]
    [InlineData(FloatToIntOperator.CrunchMode.Ceil, float.NaN, 0)]
    public void Fractions_become_whole(FloatToIntOperator.CrunchMode mode, float value, int expected)
    {
        bench.Gauges.Speed.Value = value;
        Assert.Equal(expected.ToString(),
            OperatorBench.Shown(bench.From<FloatToIntOperator, float, int>(nameof(Gauges.Speed), o => o.mode = mode)));
    }

    /// <summary>
    /// The parts are minutes, seconds and hundredths. 75.5 s is 1 minute, 15 seconds and 50
    /// hundredths; in 3661 s the full hour is not shown, which leaves 01:01:00. 59.9996 s is
    /// rounded before it is split, otherwise it would read 00:59:99.
    /// </summary>
    [Theory]
    [InlineData(75.5f, "01:15:50")]
    [InlineData(3661, "01:01:00")]
    [InlineData(59.9996f, "01:00:00")]
    [InlineData(float.NaN, "00:00:00")]
    public void Lap_times(float seconds, string expected)
    {
        bench.Gauges.Speed.Value = seconds;
        Assert.Equal(expected, OperatorBench.Shown(bench.From<FloatToTimeSpanStringOperator, float, string>(nameof(Gauges.Speed))));
    }

    [Fact]
    public void Plain_conversions()
    {
        bench.Gauges.Flag.Value = true;
        // Only the lowest 32 bits survive the conversion to int, so this becomes 1 and is not cut
        // off at int.MaxValue.
        bench.Gauges.Distance.Value = (1L << 32) + 1;
        bench.Gauges.Date.Value = new DateTime(2031, 2, 3, 14, 5, 6);
        // A null that was set counts as a value, so the operator has an output; a Text that was
        // never set would show "-".
        bench.Gauges.Text.Value = null;
        Assert.Equal("False", OperatorBench.Shown(bench.From<BoolInvertOperator, bool, bool>(nameof(Gauges.Flag))));
        Assert.Equal("1", OperatorBench.Shown(bench.From<LongToIntOperator, long, int>(nameof(Gauges.Distance))));
        Assert.Equal("02/03/2031 14:05:06",
            OperatorBench.Shown(bench.From<DateTimeToStringOperator, DateTime, string>(nameof(Gauges.Date))));
        Assert.Equal("", OperatorBench.Shown(bench.From<ToStringOperator, object?, string>(nameof(Gauges.Text))));
        Assert.Equal("Pro", Shown(Rank.Pro));

        string Shown(Rank rank)
        {
            bench.Gauges.Rank.Value = rank;
            return OperatorBench.Shown(bench.From<ToStringOperator, object?, string>(nameof(Gauges.Rank)));
        }
    }

    [Fact]
    public void A_text_that_is_no_number_is_reported_once_and_leaves_the_last()
    {
        var number = bench.From<StringToFloatOperator, string?, float>(nameof(Gauges.Text));
        // Spaces around the number, thousands separators and an exponent are accepted: -1,234.5
        // times 10 is -12345.
        bench.Gauges.Text.Value = " -1,234.5e1 ";
        Assert.Equal("-12345", OperatorBench.Shown(number));
        // Neither input replaces the last number, but they differ in the log: the text is
        // reported, while null passes silently.
        bench.Gauges.Text.Value = "fast";
        bench.Gauges.Text.Value = null;
        Assert.Equal("-12345", OperatorBench.Shown(number));
        Assert.Equal("\"fast\" is not a number", bench.Errors.Text);
    }

    [Fact]
    public void A_format_takes_any_number_of_values_and_keeps_its_last_text()
    {
        var format = bench.Add<StringFormatOperator>(o =>
        {
            bench.Point(o.format, nameof(Gauges.Text));
            bench.Point(o.parameters, nameof(Gauges.Count), nameof(Gauges.Other));
        });
        (bench.Gauges.Count.Value, bench.Gauges.Other.Value) = (3, 10);
        // Both parameters have values, but without a format there is nothing to show yet.
        Assert.Equal("-", OperatorBench.Shown(format));
        bench.Gauges.Text.Value = "{0} / {1}";
        Assert.Equal("3 / 10", OperatorBench.Shown(format));
        bench.Gauges.Text.Value = "";
        // There are two parameters, so {2} points past the end. The changed Count makes the
        // operator try the same format again, which must neither log a second error nor touch the
        // last text.
        bench.Gauges.Text.Value = "{2}";
        bench.Gauges.Count.Value = 4;
        Assert.Equal("3 / 10", OperatorBench.Shown(format));
        Assert.Single(bench.Errors.Entries);
        // The 4 that came in while the format was unusable has not been lost.
        bench.Gauges.Text.Value = "{0}.";
        Assert.Equal("4.", OperatorBench.Shown(format));
    }

    /// <summary>
    /// Units are shown from the largest one that is not zero, as many as valuesToShow allows: 3605
    /// s with 2 gives 1h 0m and drops the 5 s. If fewer units remain below, leading zeros fill up,
    /// as in 0m 45s, unless they are trimmed. With nothing but zeros the units stay, trimmed or
    /// not, and stand without spaces. Negative times count as 0, and a valuesToShow of 0 still
    /// shows one unit.
    /// </summary>
    [Theory]
    [InlineData("..ms.", 125, 3, false, "2m 5s")]
    [InlineData("..ms.", 45, 3, false, "0m 45s")]
    [InlineData("..ms.", 45, 3, true, "45s")]
    [InlineData("..ms.", 0, 3, true, "0m0s")]
    [InlineData("..ms.", -9, 1, false, "0s")]
    [InlineData("dhmsf", 90061.5f, 3, false, "1d 1h 1m")]
    [InlineData("dhmsf", 90061.5f, 9, false, "1d 1h 1m 1s 500f")]
    [InlineData("dhmsf", 3605, 2, false, "1h 0m")]
    [InlineData(".hms.", 172800, 3, false, "0h0m0s")]
    [InlineData("dhmsf", 7, 0, false, "7s")]
    [InlineData(".....", 7, 3, false, "")]
    public void Times_show_the_units_that_matter(string units, float seconds, int valuesToShow, bool trim, string expected)
    {
        bench.Gauges.Speed.Value = seconds;
        var time = bench.Add<FloatToSmartTimeFormatOperator>(o =>
        {
            // The order matches the five characters of units, from days down to milliseconds. A
            // letter becomes the unit's suffix, and a dot leaves the unit out, so 172800 s without
            // days reads as zero hours.
            ConstantBindingInfo<string>[] formats = [o.daysFormat, o.hoursFormat, o.minutesFormat, o.secondsFormat, o.millisecondsFormat];
            for (var i = 0; i < formats.Length; i++)
                (formats[i].useConstant, formats[i].constant) = (true, units[i] == '.' ? "" : $"{{0}}{units[i]}");
            (o.valuesToShow, o.trimLeadingZeros) = (valuesToShow, trim);
            bench.Point(o.fromSeconds, nameof(Gauges.Speed));
        });
        Assert.Equal(expected, OperatorBench.Shown(time));
    }

    [Fact]
    public void A_running_timer_makes_a_text_only_when_it_reads_differently()
    {
        var time = bench.Add<FloatToSmartTimeFormatOperator>(o =>
        {
            (o.secondsFormat.useConstant, o.secondsFormat.constant) = (true, "{0}s");
            bench.Point(o.fromSeconds, nameof(Gauges.Speed));
        });
        // Runs the whole path before measuring, so that one-time costs and the first text are not
        // counted.
        for (var i = 0; i <= 100; i++)
            bench.Gauges.Speed.Value = 5 + i / 1000f;
        var before = GC.GetAllocatedBytesForCurrentThread();
        // From 5.1 to 5.899 the text stays 5s. A single new string or boxed value in these 800
        // steps, even one thrown away, would make the difference more than 0.
        for (var i = 100; i < 900; i++)
            bench.Gauges.Speed.Value = 5 + i / 1000f;
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
        bench.Gauges.Speed.Value = 6;
        Assert.Equal("6s", OperatorBench.Shown(time));
    }

    [Fact]
    public void What_the_table_lacks_follows_the_fallback()
    {
        var map = bench.From<IntToStringOperator, int, string?>(nameof(Gauges.Count), o =>
        {
            // A null entry still counts as an entry: the 2 gives null at the end instead of the
            // fallback.
            o.mapper[1] = "first";
            o.mapper[2] = null;
            bench.Point(o.fallback, nameof(Gauges.Text));
        });
        var heard = OperatorBench.Hear<string?>(map);
        // Count has no value yet, so a fallback alone makes no output. Later "last" is not heard
        // while Count is 1, which the table knows; it appears when Count becomes 3, and from then
        // on changes of the fallback are heard directly.
        bench.Gauges.Text.Value = "later";
        bench.Gauges.Count.Value = 1;
        bench.Gauges.Text.Value = "last";
        bench.Gauges.Count.Value = 3;
        bench.Gauges.Text.Value = "nobody";
        bench.Gauges.Count.Value = 2;
        Assert.Equal(["first", "last", "nobody", null], heard);
    }
}
