/*
 * Keeps a set of objects for each occupied cell, with KeyOf turning a position into the cell's key
 * for inserting, looking up and removing. Removing by position works only with a position in the
 * cell the object was inserted in.
 */
namespace Dova.Common;

/// <summary>Objects by their place along one axis, in cells of one size.</summary>
public sealed class LinearHashGrid(int gridSize)
{
    readonly Dictionary<int, HashSet<object>> gridHash = [];

    public void Insert(object obj, float position)
    {
        var key = KeyOf(position);
        if (!gridHash.TryGetValue(key, out var cell))
            gridHash.Add(key, cell = []);
        cell.Add(obj);
    }

    public bool HasObject(float position) => gridHash.TryGetValue(KeyOf(position), out var cell) && cell.Count > 0;

    /// <summary>Removes it wherever it is.</summary>
    public void Remove(object obj)
    {
        foreach (var cell in gridHash.Values)
            cell.Remove(obj);
    }

    public void Remove(object obj, float position)
    {
        if (gridHash.TryGetValue(KeyOf(position), out var cell))
            cell.Remove(obj);
    }

    /// <summary>
    /// Floor keeps cells below zero apart from those above: with size 10, -5 gives -1 and 5 gives
    /// 0.
    /// </summary>
    int KeyOf(float position) => (int)MathF.Floor(position / gridSize);
}
