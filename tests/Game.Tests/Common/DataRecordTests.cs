/*
 * Checks small, independent helpers: number texts, ranges, formulas, times, JSON converters, enum
 * texts, copying between assets, and blends. The tests share no state, and most compare the result
 * of a single call with a value worked out by hand.
 */
using Dova.Common;
using Dova.Common.Blend;
using Dova.Common.Blend.BlendOps;
using Dova.Common.EnumExtensions;
using Dova.Common.JsonExtensions;
using Dova.Common.TimeSpanExtensions;
using Dova.Engine;
using Dova.SerializableFunctions;
using Newtonsoft.Json;

namespace Dova.Game.Tests;

public sealed class DataRecordTests
{
    /// <summary>
    /// Shortening starts at 10,000 and cuts digits instead of rounding them: 999,999 gives 999.9K,
    /// and 1,050,000 loses its 0.05 and then the empty decimal. T is the largest unit here, so
    /// greater numbers just grow longer. The smallest long has no positive counterpart, so simply
    /// negating it would overflow.
    /// </summary>
    [Theory]
    [InlineData(42, 1, "42")]
    [InlineData(-42, 1, "-42")]
    [InlineData(9_999, 1, "9999")]
    [InlineData(10_000, 1, "10K")]
    [InlineData(12_345, 1, "12.3K")]
    [InlineData(-25_000, 1, "-25K")]
    [InlineData(10_200, 1, "10.2K")]
    [InlineData(999_999, 1, "999.9K")]
    [InlineData(1_050_000, 1, "1M")]
    [InlineData(1_200_000, 0, "1M")]
    [InlineData(123_456_789, 2, "123.45M")]
    [InlineData(5_000_000_000_000_000, 1, "5000T")]
    [InlineData(long.MinValue, 0, "-9223372T")]
    public void Large_numbers_become_short(long value, int decimals, string expected) =>
        Assert.Equal(expected, CompactNumberFormatter.Format(value, decimals));

    [Fact]
    public void Ranges_take_their_ends_in_either_order()
    {
        var range = Json.Read<RangeValue>("""{ "from": 5, "to": 2 }""");

        Assert.Equal((2, 5), (range.Min, range.Max));
        Assert.True(range.ContainsInclusive(5) && !range.ContainsExclusive(5));
        Assert.Equal((5, 2), (range.Clamp(7), range.Clamp(1)));
        // 3.5 lies 1.5 into a width of 3, which is 0.5. Values outside the range are held at 1 and
        // 0.
        Assert.Equal((0.5f, 1, 0), (range.InverseLerp(3.5f), range.InverseLerp(9), range.InverseLerp(0)));
        // Writing keeps the ends as they were read, and only Min and Max put them in order.
        Assert.Equal("""{"from":5.0,"to":2.0}""", Json.Write(range));
        // A range without width would divide by zero, so the answer is set to 0.
        Assert.Equal(0, new RangeValue(3, 3).InverseLerp(8));
        Assert.Equal(3, new RangeValue(3, 3).GetRandom());
    }

    /// <summary>
    /// The "$type" entry picks the class. The curve gives 3 at 3 and is scaled by 2 to 6, the line
    /// gives 2 * 3 + 1 = 7, and the parabola gives 4 - 4 + 3 = 3 at 2.
    /// </summary>
    [Theory]
    [InlineData("""{ "$type": "ConstFunction", "c": 4 }""", 3, 4)]
    [InlineData("""{ "$type": "CurveFunction", "c": 2, "curve": [[0, 0], [10, 10]] }""", 3, 6)]
    [InlineData("""{ "$type": "LinearFunction", "a": 2, "b": 1 }""", 3, 7)]
    [InlineData("""{ "$type": "LinearStepFunction", "a": 1, "b": 2, "c": 0.5 }""", 3, 6)]
    [InlineData("""{ "$type": "LinearStepFunction", "a": 1, "b": 2, "c": 0.5 }""", -1, -2)]
    [InlineData("""{ "$type": "ParabolicFunction", "a": 1, "b": -2, "c": 3 }""", 2, 3)]
    public void Formulas_are_chosen_by_name(string json, float parameter, float expected) =>
        Assert.Equal(expected, Json.Read<IOneParameterFunction>(json)!.Evaluate(parameter), 4);

    [Fact]
    public void Durations_add_up_and_daily_times_come_next()
    {
        // The parts may overflow or be negative: 24 + 25 hours less 30 minutes are 48.5 hours, or
        // two days and half an hour.
        Assert.Equal(new TimeSpan(2, 0, 30, 0), new TimeSpanData(1, 25, -30, 0));

        var noon = new DailyTimeData(12, 0, 0);
        var day = new DateTime(2031, 12, 31);
        // The moment itself still counts as the next one. A second later it is noon of the
        // following day, 36 hours from the first midnight.
        Assert.Equal(day.AddHours(12), noon.GetNext(day.AddHours(12)));
        Assert.Equal(day.AddHours(36), noon.GetNext(day.AddHours(12).AddSeconds(1)));
    }

    [Fact]
    public void Remote_colours_need_all_their_channels()
    {
        var converter = new ColorConverter();
        Assert.Equal("""{"r":1.0,"g":0.5,"b":1.0,"a":1.0}""", JsonConvert.SerializeObject(new Color(1, 0.5f, 1), converter));
        // The order of the channels is free and unknown entries are skipped, but a missing channel
        // throws, even alpha.
        Assert.Equal(new Color(1, 0.5f, 0, 0), JsonConvert.DeserializeObject<Color>("""{"a":0,"r":1,"g":0.5,"b":0,"x":3}""", converter));
        Assert.Throws<KeyNotFoundException>(() => JsonConvert.DeserializeObject<Color>("""{"r":1,"g":1,"b":1}""", converter));
    }

    [Fact]
    public void Pairs_go_into_one_object_with_their_values_as_they_are()
    {
        // The values are JSON already: 5 comes out as a number, and the name brings its own
        // quotes.
        List<KeyValuePair<string, string>> pairs = [new("level", "5"), new("name", "\"x\"")];

        Assert.Equal("""{"level":5,"name":"x"}""", JsonConvert.SerializeObject(pairs, new KeyValueListJsonConverter()));
    }

    enum Place
    {
        [EnumString("level_end")] LevelEnd,
        Nowhere,
    }

    [Fact]
    public void Enum_members_may_carry_a_text()
    {
        Assert.Equal("level_end", Place.LevelEnd.ToStringAttribute());
        Assert.Null(Place.Nowhere.ToStringAttribute());
        // A number without a member gives null, just like a member without a text.
        Assert.Null(((Place)9).ToStringAttribute());
    }

    sealed class Bike : Asset
    {
        public int Speed;
        public List<int> Gears = [];
    }

    [Fact]
    public void Assets_take_over_the_fields_of_their_own_kind_only()
    {
        var source = new Bike { Name = "Fast", Speed = 9, Gears = [1, 2] };
        var target = new Bike { Name = "Slow" };
        target.ReflectionCopyFrom(source);
        // A null source changes nothing, so the values copied before have to survive.
        target.ReflectionCopyFrom(null);

        // The name is declared by the base class and stays. The list is copied as a reference, so
        // both assets share it from then on.
        Assert.Equal(("Slow", 9), (target.Name, target.Speed));
        Assert.Same(source.Gears, target.Gears);
    }

    [Fact]
    public void Blends_follow_every_input()
    {
        var blend = new BlendableFloat(2, 4, 0.25f, new LerpOpFloat());
        Assert.Equal(2.5f, blend.Value);
        // Each change of an input shows in the value: 2 + (10 - 2) * 0.25 = 4. T is held at 1 at
        // most, so 3 gives the end itself.
        blend.End = 10;
        Assert.Equal(4, blend.Value);
        blend.T = 3;
        Assert.Equal((1, 10), (blend.T, blend.Value));
        // The float operation doesn't limit its factor, 1 + 2 * 2 = 5, whereas the vector one
        // stops at the end.
        Assert.Equal(5, new LerpOpFloat().BlendOp(1, 3, 2));
        Assert.Equal(new Vector3(2, 4, 6), new LerpOpVector3().BlendOp(Vector3.Zero, new Vector3(2, 4, 6), 1.5f));
    }

    /// <summary>
    /// The threshold of 0.99 favours true on both sides. A blend from true is still on at 0.99
    /// itself, and one towards true is on by 0.02.
    /// </summary>
    [Theory]
    [InlineData(false, 0.005f, false)]
    [InlineData(false, 0.02f, true)]
    [InlineData(true, 0.99f, true)]
    [InlineData(true, 0.995f, false)]
    public void Switches_stay_on_for_nearly_the_whole_blend(bool start, float t, bool expected) =>
        Assert.Equal(expected, new BlendableBool(start, !start, t, new LerpOpBool(0.99f)).Value);
}
