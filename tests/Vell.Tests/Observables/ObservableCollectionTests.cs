/*
 * Pins down which events an observable list raises, in which order, and what the list holds
 * afterwards. The main test takes its cases from a table: it fills a list, attaches a
 * CollectionTrace, runs one operation and compares both the content and the recorded text. The
 * other tests cover what a table row can't express, namely rejected indexes, a custom comparer,
 * long input, and subscribers that change the list or throw while an operation is still running.
 */
namespace Vell.Tests.Observables;

public sealed class ObservableCollectionTests
{
    /// <summary>
    /// Set works from the front and raises changed once at the end, or nothing if the list already
    /// matches. From ABC to C, A it finds C at 2 and moves it to 0, giving CAB; A is then in place,
    /// and the leftover B at 2 is removed. Elements that aren't in the list are inserted first and
    /// the leftovers go from the back, so ABC set to D passes through a count of 4.
    /// </summary>
    public static TheoryData<string, string, Action<ObservableCollection<string>>, string, string> Operations => new()
    {
        { "add", "A", c => c.Add("B"), "AB", "added 1 B, count 1>2, changed" },
        { "insert", "AC", c => c.Insert(1, "B"), "ABC", "added 1 B, count 2>3, changed" },
        { "remove at", "AB", c => c.RemoveAt(0), "B", "removed 0 A, count 2>1, changed" },
        { "remove what is not there", "AB", c => Assert.False(c.Remove("C")), "AB", "" },
        { "replace by an equal element", "AB", c => c[1] = "B", "AB", "replaced 1 B>B, changed" },
        { "move forward", "ABC", c => c.Move(0, 2), "BCA", "moved 0>2 A, changed" },
        { "move back", "ABC", c => c.Move(2, 0), "CAB", "moved 2>0 C, changed" },
        { "move to its own place", "ABC", c => c.Move(1, 1), "ABC", "moved 1>1 B, changed" },
        { "clear", "ABC", c => c.Clear(), "", "reset, count 3>0, changed" },
        { "clear when empty", "", c => c.Clear(), "", "reset" },
        { "add a range", "", c => c.AddRange(["A", "B"]), "AB", "added 0 A, count 0>1, added 1 B, count 1>2, changed" },
        { "add nothing", "A", c => c.AddRange([]), "A", "" },
        { "set to a shuffled part", "ABC", c => c.Set(["C", "A"]), "CA", "moved 2>0 C, removed 2 B, count 3>2, changed" },
        {
            "set to something new", "ABC", c => c.Set(["D"]), "D",
            "added 0 D, count 3>4, removed 3 C, count 4>3, removed 2 B, count 3>2, removed 1 A, count 2>1, changed"
        },
        { "set with repeated elements", "AAB", c => c.Set(["A", "B", "A"]), "ABA", "moved 2>1 B, changed" },
        { "set from empty", "", c => c.Set(["A", "B"]), "AB", "added 0 A, count 0>1, added 1 B, count 1>2, changed" },
        { "set to empty", "AB", c => c.Set([]), "", "removed 1 B, count 2>1, removed 0 A, count 1>0, changed" },
        { "set to the same", "AB", c => c.Set(["A", "B"]), "AB", "" },
        { "set from itself", "ABC", c => c.Set(c.Reverse()), "CBA", "moved 2>0 C, moved 2>1 B, changed" },
    };

    [Theory]
    [MemberData(nameof(Operations))]
    public void Operations_raise_their_events_in_order(string name, string before, Action<ObservableCollection<string>> operation,
        string after, string events)
    {
        // One element per letter, so AAB becomes three elements. The trace is attached after this
        // fill and therefore starts empty.
        var collection = new ObservableCollection<string>(before.Select(letter => letter.ToString()));
        var trace = new CollectionTrace<string>(collection);

        operation(collection);

        // The content is compared by hand so that a failure names the table row.
        Assert.True(after == string.Concat(collection), name);
        Assert.Equal(events, trace.Take());
    }

    [Theory]
    [InlineData(-1, 0)]
    [InlineData(3, 0)]
    [InlineData(0, -1)]
    [InlineData(0, 3)]
    public void A_move_outside_the_list_changes_nothing(int from, int to)
    {
        var collection = new ObservableCollection<string>(["A", "B", "C"]);
        var trace = new CollectionTrace<string>(collection);

        // The indexes must be checked before anything is touched: with three elements, 3 is
        // already out of range, for the target as well as for the source.
        Assert.Throws<ArgumentOutOfRangeException>(() => collection.Move(from, to));

        Assert.Equal(["A", "B", "C"], collection);
        Assert.Equal("", trace.Take());
    }

    [Fact]
    public void Set_keeps_the_elements_that_the_comparer_finds_equal()
    {
        var collection = new ObservableCollection<string>(StringComparer.OrdinalIgnoreCase, ["a", "b"]);
        var trace = new CollectionTrace<string>(collection);

        collection.Set(["A", "B"]);
        Assert.Equal("", trace.Take());

        // The stored b moves to the front and the incoming B is discarded, so the lower-case
        // strings remain.
        collection.Set(["B", "A"]);
        Assert.Equal(["b", "a"], collection);
    }

    [Fact]
    public void The_count_event_tells_the_count_of_its_own_moment()
    {
        var collection = new ObservableCollection<string>(["A"]);
        var counts = new List<(int, int)>();
        // Adding B makes two elements, and this handler adds C before the count event for B is
        // raised. The inner add reports 2 to 3; the outer one then reports its step from the
        // current count, again 2 to 3 and not 1 to 2. The test for B keeps the handler from adding
        // without end.
        collection.ItemAdded += (_, value) =>
        {
            if (value == "B")
                collection.Add("C");
        };
        collection.CountChanged += (before, after) => counts.Add((before, after));

        collection.Add("B");

        Assert.Equal([(2, 3), (2, 3)], counts);
    }

    [Fact]
    public void A_subscriber_may_clear_what_is_being_set()
    {
        var collection = new ObservableCollection<string>(["A", "B", "C"]);
        // Clear raises Reset and not ItemRemoved, so this doesn't call itself. Set still has
        // elements to remove when the list is emptied under it, and must stop without indexing
        // into what is gone.
        collection.ItemRemoved += (_, _) => collection.Clear();
        collection.Set(["A"]);
        Assert.Empty(collection);
    }

    [Fact]
    public void Long_lists_are_set_without_deep_nesting()
    {
        var collection = new ObservableCollection<int>();
        collection.Set(Enumerable.Range(0, 300_000));
        collection.Set(Enumerable.Range(0, 300_000));
        Assert.Equal(300_000, collection.Count);
    }

    [Fact]
    public void A_failing_subscriber_ends_the_operation_after_the_change()
    {
        var collection = new ObservableCollection<string>(["A"]);
        var trace = new CollectionTrace<string>(collection);
        // Subscribed after the trace, so the trace still notes the added B before the exception.
        // The count and changed events are then skipped and C is never inserted, but B stays.
        collection.ItemAdded += (_, _) => throw new InvalidOperationException();

        Assert.Throws<InvalidOperationException>(() => collection.Set(["A", "B", "C"]));

        Assert.Equal(["A", "B"], collection);
        Assert.Equal("added 1 B", trace.Take());
    }
}
