using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Dova.Engine.Baking;

/// <summary>Whole arrays of plain values in one go.</summary>
public static class BinaryArrays
{
    /// <summary>The count, then the bytes as they lie in memory.</summary>
    public static void WriteArray<T>(this BinaryWriter writer, ReadOnlySpan<T> values) where T : unmanaged
    {
        if (writer is ArtMeasure measure)
        {
            measure.Add(values);
            return;
        }
        writer.Write(values.Length);
        writer.Write(MemoryMarshal.AsBytes(values));
    }

    /// <summary>
    /// Replaces each byte of a value by its difference from the value before, and sorts the bytes by their place in the value.
    /// Values that resemble their neighbours then compress far better.
    /// </summary>
    public static byte[] ToSteps<T>(ReadOnlySpan<T> values) where T : unmanaged
    {
        var bytes = MemoryMarshal.AsBytes(values);
        var (steps, size) = (new byte[bytes.Length], Unsafe.SizeOf<T>());
        for (var i = 0; i < bytes.Length; i++)
            steps[i % size * values.Length + i / size] = (byte)(bytes[i] - (i < size ? 0 : bytes[i - size]));
        return steps;
    }

    /// <summary>Takes back what <see cref="ToSteps{T}"/> did.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public static T[] FromSteps<T>(ReadOnlySpan<byte> steps) where T : unmanaged
    {
        var size = Unsafe.SizeOf<T>();
        var values = GC.AllocateUninitializedArray<T>(steps.Length / size);
        var bytes = MemoryMarshal.AsBytes(values.AsSpan());
        for (var place = 0; place < size; place++)
        {
            var (at, sum) = (place, 0);
            foreach (var step in steps.Slice(place * values.Length, values.Length))
            {
                bytes[at] = (byte)(sum += step);
                at += size;
            }
        }
        return values;
    }

    /// <summary>Bytes that <see cref="WriteArray{T}"/> wrote, where they are if the content lies in memory.</summary>
    public static ReadOnlyMemory<byte> ReadBytesInPlace(this BinaryReader reader)
    {
        if (reader.BaseStream is not MemoryStream content || !content.TryGetBuffer(out var all))
            return reader.ReadArray<byte>();
        var count = reader.ReadInt32();
        var bytes = all.AsMemory((int)content.Position, count);
        content.Position += count;
        return bytes;
    }

    /// <summary>Takes back what <see cref="WriteArray{T}"/> wrote.</summary>
    public static T[] ReadArray<T>(this BinaryReader reader) where T : unmanaged
    {
        var values = GC.AllocateUninitializedArray<T>(reader.ReadInt32());
        reader.BaseStream.ReadExactly(MemoryMarshal.AsBytes(values.AsSpan()));
        return values;
    }
}
