/*
 * Pins down the events of an observable dictionary, with one table row per operation. The test
 * starts from a = 1 and b = 2, writes down what the subscribers hear while the operation runs, and
 * compares the joined text. Operations that fail or find nothing to do must leave that text empty.
 */
using System.Collections;

namespace Vell.Tests.Observables;

public sealed class ObservableDictionaryTests
{
    /// <summary>
    /// A write to a known key counts as a replacement even if the value is equal. Clearing raises
    /// Reset each time, but the count event only if the count changed, so a second clear adds a
    /// reset alone. A value of the wrong type must fail in the cast, before the entry is stored or
    /// announced.
    /// </summary>
    public static TheoryData<string, Action<ObservableDictionary<string, int>>, string> Operations => new()
    {
        { "new key", d => d["c"] = 3, "added c 3, count 3" },
        { "known key, equal value", d => d["a"] = 1, "replaced a 1>1" },
        { "add", d => d.Add("c", 3), "added c 3, count 3" },
        { "add a known key", d => Assert.Throws<ArgumentException>(() => d.Add("a", 3)), "" },
        { "remove", d => Assert.True(d.Remove("a")), "removed a 1, count 1" },
        { "remove a missing key", d => Assert.False(d.Remove("c")), "" },
        { "remove a pair with another value", d => Assert.False(d.Remove(new KeyValuePair<string, int>("a", 2))), "" },
        { "clear", d => d.Clear(), "reset, count 0" },
        { "clear twice", d => { d.Clear(); d.Clear(); }, "reset, count 0, reset" },
        { "untyped write", d => ((IDictionary)d)["c"] = 3, "added c 3, count 3" },
        { "untyped write of a wrong type", d => Assert.Throws<InvalidCastException>(() => ((IDictionary)d)["c"] = "3"), "" },
    };

    [Theory]
    [MemberData(nameof(Operations))]
    public void Operations_raise_their_events_in_order(string name, Action<ObservableDictionary<string, int>> operation, string events)
    {
        var dictionary = new ObservableDictionary<string, int> { ["a"] = 1, ["b"] = 2 };
        var heard = new List<string>();
        // Reads the value back through the key, which works only if the entry is stored before the
        // event is raised.
        dictionary.EntryAdded += (key, value) => heard.Add($"added {key} {dictionary[key]}");
        dictionary.CountChanged += count => heard.Add($"count {count}");
        dictionary.EntryRemoved += (key, value) => heard.Add($"removed {key} {value}");
        dictionary.EntryReplaced += (key, before, after) => heard.Add($"replaced {key} {before}>{after}");
        dictionary.Reset += () => heard.Add("reset");

        operation(dictionary);

        Assert.True(events == string.Join(", ", heard), $"{name}: {string.Join(", ", heard)}");
    }
}
