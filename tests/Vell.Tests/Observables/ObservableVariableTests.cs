/*
 * Tests a variable that can hold a value or none, and that tells its subscribers about new values
 * and about clearing. The table covers which writes raise an event; the remaining tests deal with
 * equality, with subscribing through a less specific type, and with subscribers that change the
 * list, write again or throw during a raise. What subscribers hear goes into one list, which is
 * empty at the start of each test because xUnit creates a new instance.
 */
namespace Vell.Tests.Observables;

public sealed class ObservableVariableTests
{
    readonly List<string> heard = [];

    /// <summary>
    /// A write is new if no value is held or if it differs from the held one. That is why 0 is
    /// announced on a fresh or cleared variable although reading it already gives 0, and why
    /// writing 7 after a silent 7 says nothing.
    /// </summary>
    public static TheoryData<string, Action<ObservableVariable<int>>, string> Writes => new()
    {
        { "the default, when no value is held", v => v.Value = 0, "0" },
        { "an equal value", v => { v.Value = 5; v.Value = 5; }, "5" },
        { "another value", v => { v.Value = 5; v.Value = 6; }, "5 6" },
        { "an equal value after a clear", v => { v.Value = 5; v.Clear(); v.Value = 0; }, "5 cleared 0" },
        { "clear twice", v => { v.Clear(); v.Clear(); }, "cleared cleared" },
        { "silently, then an equal value", v => { v.SetValueWithoutNotification(7); v.Value = 7; }, "" },
        { "by force", v => { v.Value = 7; v.SetValueForceNotification(7); }, "7 7" },
        { "raised again without a value", v => v.OnChanged(), "0" },
    };

    [Theory]
    [MemberData(nameof(Writes))]
    public void Writes_raise_only_what_is_new(string name, Action<ObservableVariable<int>> write, string events)
    {
        var variable = new ObservableVariable<int>();
        variable.Changed += value => heard.Add(value.ToString());
        variable.Cleared += () => heard.Add("cleared");

        write(variable);

        Assert.True(events == string.Join(' ', heard), $"{name}: {string.Join(' ', heard)}");
    }

    [Fact]
    public void A_clear_forgets_the_value()
    {
        var variable = new ObservableVariable<int>(5);
        Assert.Equal((true, 5, 5), (variable.HasValue, (int)variable, variable.GetValue(8)));
        variable.Clear();
        // Without a value the conversion falls back to the default of the type, 0, while GetValue
        // returns the fallback it was given.
        Assert.Equal((false, 0, 8), (variable.HasValue, (int)variable, variable.GetValue(8)));
    }

    [Fact]
    public void Not_a_number_equals_itself_and_the_zeros_each_other()
    {
        var variable = new ObservableVariable<float>(float.NaN);
        variable.Changed += value => heard.Add(value.ToString());
        variable.Value = float.NaN;
        // The one write that is heard: NaN to NaN counts as equal, NaN to -0 is a change, and -0
        // to 0 counts as equal again.
        variable.Value = -0f;
        variable.Value = 0f;
        Assert.Single(heard);
    }

    [Fact]
    public void Text_can_be_followed_as_text_and_as_object_at_once()
    {
        var variable = new ObservableVariable<string>();
        IReadOnlyObservableVariable<object> asObject = variable;
        void OnText(string text) => heard.Add($"text {text}");
        void OnObject(object value) => heard.Add($"object {value}");
        variable.Changed += OnText;
        asObject.Changed += OnObject;
        // Both views feed one ordered list, so this second subscription comes after the object
        // handler and not next to the first.
        variable.Changed += OnText;

        variable.Value = "a";
        Assert.Equal(["text a", "object a", "text a"], heard);

        heard.Clear();
        variable.Changed -= OnText;
        // Removes through the string view what was added through the object view; a handler of
        // object fits there because it accepts any string.
        variable.Changed -= OnObject;
        variable.Value = "b";
        Assert.Equal(["text b"], heard);
    }

    [Fact]
    public void A_raise_calls_the_list_as_it_stood_when_it_began()
    {
        var variable = new ObservableVariable<int>();
        void Last(int value) => heard.Add($"last {value}");
        void First(int value)
        {
            heard.Add($"first {value}");
            if (value != 1)
                return;
            variable.Changed -= Last;
            variable.Changed += late => heard.Add($"late {late}");
            // This nested raise uses the list as it is now, First and late, so both hear 2 before
            // the outer raise goes on. The outer raise keeps the list it began with: Last still
            // hears 1 although it was removed, and late never does.
            variable.Value = 2;
        }
        variable.Changed += First;
        variable.Changed += Last;

        variable.Value = 1;

        Assert.Equal(["first 1", "first 2", "late 2", "last 1"], heard);
        Assert.Equal(2, variable.Value);
    }

    [Fact]
    public void A_failing_subscriber_stops_the_raise_but_the_value_stays()
    {
        var variable = new ObservableVariable<int>();
        variable.Changed += _ => throw new InvalidOperationException();
        variable.Changed += value => heard.Add(value.ToString());
        // The value is stored before subscribers are called. The exception reaches the writer, and
        // the second subscriber hears nothing.
        Assert.Throws<InvalidOperationException>(() => variable.Value = 3);
        Assert.Equal(3, variable.Value);
        Assert.Empty(heard);
    }
}
