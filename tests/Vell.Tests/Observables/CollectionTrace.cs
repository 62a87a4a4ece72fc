namespace Vell.Tests.Observables;

/// <summary>Writes down every event of a collection in the order in which it was raised.</summary>
sealed class CollectionTrace<T>
{
    readonly List<string> lines = [];

    public CollectionTrace(IReadOnlyObservableCollection<T> collection)
    {
        collection.ItemAdded += (index, value) => lines.Add($"added {index} {value}");
        collection.CountChanged += (before, after) => lines.Add($"count {before}>{after}");
        collection.ItemRemoved += (index, value) => lines.Add($"removed {index} {value}");
        collection.ItemMoved += (from, to, value) => lines.Add($"moved {from}>{to} {value}");
        collection.ItemReplaced += (index, before, after) => lines.Add($"replaced {index} {before}>{after}");
        collection.Reset += () => lines.Add("reset");
        collection.Changed += () => lines.Add("changed");
    }

    /// <summary>What was raised since the last call.</summary>
    public string Take()
    {
        var text = string.Join(", ", lines);
        lines.Clear();
        return text;
    }
}
