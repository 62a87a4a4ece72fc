using System.Reflection;
using Jitter2.Collision;

namespace Dova.Engine.Physics;

/// <summary>
/// Keeps the library's table of neighbours small, which it looks through in each step. It begins with room for far more than a race has,
/// and looks at each pair only every 128th step to see whether the two have parted: a bike would drag its last hundred metres of road along.
/// </summary>
sealed class PairTable
{
    /// <summary>When a race needs more, the table goes back to its own size.</summary>
    const int Room = 4096;

    /// <summary>Pairs are looked at so many times as often.</summary>
    const int Rounds = 8;

    const BindingFlags Hidden = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    readonly Action? dropParted;

    public PairTable(DynamicTree tree)
    {
        const string Method = "PruneInvalidPairs", Table = "potentialPairs", Rows = "Slots";

        dropParted = typeof(DynamicTree).GetMethod(Method, Hidden, [])?.CreateDelegate<Action>(tree);
        if (dropParted == null)
            PackageInsides.TellMissing(Method, "steps take longer");
        if (typeof(DynamicTree).GetField(Table, Hidden)?.GetValue(tree) is { } pairs
            && pairs.GetType().GetField(Rows, Hidden) is { FieldType.IsArray: true } rows)
            rows.SetValue(pairs, Array.CreateInstance(rows.FieldType.GetElementType()!, Room));
        else
            PackageInsides.TellMissing($"{Table}.{Rows}", "steps take longer");
    }

    /// <summary>To be called before each step.</summary>
    public void DropParted()
    {
        for (var i = 1; i < Rounds; i++)
            dropParted?.Invoke();
    }
}
