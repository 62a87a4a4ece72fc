using System.Runtime.InteropServices;

namespace Dova.Engine.Baking;

/// <summary>Whole arrays of plain values in one go.</summary>
public static class BinaryArrays
{
    /// <summary>The count, then the bytes as they lie in memory.</summary>
    public static void WriteArray<T>(this BinaryWriter writer, ReadOnlySpan<T> values) where T : unmanaged
    {
        writer.Write(values.Length);
        writer.Write(MemoryMarshal.AsBytes(values));
    }

    /// <summary>Takes back what <see cref="WriteArray{T}"/> wrote.</summary>
    public static T[] ReadArray<T>(this BinaryReader reader) where T : unmanaged
    {
        var values = new T[reader.ReadInt32()];
        reader.BaseStream.ReadExactly(MemoryMarshal.AsBytes(values.AsSpan()));
        return values;
    }
}
