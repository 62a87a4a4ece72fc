using System.Buffers;
using System.Runtime.CompilerServices;

namespace Dova.Engine;

/// <summary>Numbers keys in the order in which they first come. Made for millions of look-ups while a player waits.</summary>
sealed class KeyTable : IDisposable
{
    /// <summary>Fresh memory takes longer than the work that is done in it. Held weakly: it goes when the work is over.</summary>
    static readonly WeakReference<ArrayPool<(ulong, int)>> Spares = new(null!);

    readonly ArrayPool<(ulong, int)> pool;
    readonly (ulong Key, int NumberAndOne)[] slots;
    readonly int shift, mask;

    /// <param name="most">There must never be more keys.</param>
    public KeyTable(int most)
    {
        if (!Spares.TryGetTarget(out pool!))
            Spares.SetTarget(pool = ArrayPool<(ulong, int)>.Create(1 << 24, 8));
        var length = (int)BitOperations.RoundUpToPowerOf2((uint)(most + most / 8 + 2));
        (slots, mask, shift) = (pool.Rent(length), length - 1, 64 - BitOperations.Log2((uint)length));
        Array.Clear(slots, 0, length);
    }

    public int Count { get; private set; }

    /// <summary>Folds one more value into a key.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static ulong Mix(ulong key, int value) => (BitOperations.RotateLeft(key, 29) + (uint)value) * 0x9E3779B97F4A7C15;

    /// <summary>Folds whole numbers into a key.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static ulong Mix(ulong key, Vector3 value) =>
        Mix(Mix(Mix(key, (int)MathF.Round(value.X)), (int)MathF.Round(value.Y)), (int)MathF.Round(value.Z));

    /// <summary>The number of the key; a new one gets the count before it.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public int Number(ulong key, out bool isNew)
    {
        var at = (int)(key >> shift);
        while (slots[at].NumberAndOne != 0 && slots[at].Key != key)
            at = (at + 1) & mask;
        isNew = slots[at].NumberAndOne == 0;
        if (isNew)
            slots[at] = (key, ++Count);
        return slots[at].NumberAndOne - 1;
    }

    /// <summary>The number of a key that has come before, or -1.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public int Find(ulong key)
    {
        var at = (int)(key >> shift);
        while (slots[at].NumberAndOne != 0 && slots[at].Key != key)
            at = (at + 1) & mask;
        return slots[at].NumberAndOne - 1;
    }

    public void Dispose() => pool.Return(slots);
}
