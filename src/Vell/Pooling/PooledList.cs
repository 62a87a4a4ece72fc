namespace Vell.Pooling;

/// <summary>A scratch list that goes back to its pool when disposed, capacity and all. Main thread only.</summary>
public sealed class PooledList<T> : List<T>, IDisposable
{
    static readonly Stack<PooledList<T>> Pool = new();
    bool isActive;

    PooledList() { }

    /// <summary>An empty list; dispose it exactly when done with it.</summary>
    public static PooledList<T> Get()
    {
        var list = Pool.TryPop(out var pooled) ? pooled : new PooledList<T>();
        list.isActive = true;
        return list;
    }

    /// <summary>Gives the list back; a second time does nothing.</summary>
    public void Dispose()
    {
        if (!isActive)
            return;
        isActive = false;
        Clear();
        Pool.Push(this);
    }
}
