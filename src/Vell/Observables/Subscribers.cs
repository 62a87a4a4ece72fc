namespace Vell;

/// <summary>
/// The subscribers of one observable's event. A plain event can't serve: it refuses to combine a handler of text with one of
/// object, and both may follow the same text. The array is never changed in place, so a running raise keeps the list it began with.
/// </summary>
struct Subscribers<THandler> : ISubscribers where THandler : Delegate
{
    THandler[]? handlers;

    public readonly ReadOnlySpan<THandler> Current => handlers;

    public readonly int Count => handlers?.Length ?? 0;

    /// <summary>True when the handler is the first.</summary>
    public bool Add(THandler? handler)
    {
        if (handler == null)
            return false;
        THandler[]? before;
        THandler[] after;
        do
        {
            before = handlers;
            after = before == null ? [handler] : [.. before, handler];
        }
        while (Interlocked.CompareExchange(ref handlers, after, before) != before);
        return before == null;
    }

    /// <summary>Removes the entry that was added last among those equal to the handler. True when it was the only one.</summary>
    public bool Remove(THandler? handler)
    {
        if (handler == null)
            return false;
        THandler[]? before;
        THandler[]? after;
        do
        {
            before = handlers;
            var at = FindLast(before, handler);
            if (at < 0)
                return false;
            after = before!.Length == 1 ? null : [.. before.AsSpan(0, at), .. before.AsSpan(at + 1)];
        }
        while (Interlocked.CompareExchange(ref handlers, after, before) != before);
        return after == null;
    }

    static int FindLast(THandler[]? handlers, THandler wanted)
    {
        for (var i = (handlers?.Length ?? 0) - 1; i >= 0; i--)
            if (IsSame(handlers![i], wanted))
                return i;
        return -1;
    }

    /// <summary>Delegates of different types are never equal, though they may call the same method of the same object.</summary>
    static bool IsSame(THandler one, THandler other) => one.Equals(other)
        || one.GetType() != other.GetType() && ReferenceEquals(one.Target, other.Target) && one.Method == other.Method;
}

/// <summary>Subscribers of any event, for those who only count them.</summary>
interface ISubscribers
{
    int Count { get; }
}
