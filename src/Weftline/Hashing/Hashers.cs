/*
 * Folds values into one int through calls that return the hasher itself, so they can be chained.
 * Vectors and matrices are rounded number by number first, so that differences lost in rounding
 * give the same hash. The order of calls counts: hashes can be compared only when both sides fed
 * the same values in the same order to the same kind of hasher.
 */
using System.Buffers.Binary;
using System.Security.Cryptography;

namespace Weftline;

public enum HashMethod { Simple, MD5 }

/// <summary>Gathers values into one number by which unchanged pieces of track are recognised.</summary>
public interface IHasher
{
    int Hash { get; }
    IHasher Int(int value);
    IHasher Object(object? value);
    IHasher Float(float value);
    IHasher Bool(bool value);
    IHasher RoundedFloat(float value);
    IHasher Vector3(Vector3 value);
    IHasher RoundedMatrix4x4(in Matrix4x4 value);
}

public sealed class SimpleHasher : IHasher
{
    const int Factor = 23;
    const int MinusSign = 7607;
    const int NotANumber = 0x7F800000;

    /// <summary>
    /// Starting above zero makes leading zeros count: Int(0) on a new hasher gives 17 * 23 + 0 =
    /// 391, and a second one gives 8993.
    /// </summary>
    public int Hash { get; private set; } = 17;

    public IHasher Int(int value)
    {
        Hash = unchecked(Hash * Factor + value);
        return this;
    }

    public IHasher Object(object? value) => Int(value?.GetHashCode() ?? 0);

    public IHasher Float(float value)
    {
        // A negative number goes in as two steps, the marker and then its magnitude. -0 isn't
        // below zero, so it ends as 0 just like 0.
        if (value < 0)
        {
            Int(MinusSign);
            value = -value;
        }
        return Int(value == 0 ? 0 : float.IsNaN(value) ? NotANumber : BitConverter.SingleToInt32Bits(value));
    }

    public IHasher Bool(bool value) => Int(value ? 1 : 0);

    public IHasher RoundedFloat(float value) => Float(RacetrackUtil.RoundedFloat(value));

    public IHasher Vector3(Vector3 value) => RoundedFloat(value.X).RoundedFloat(value.Y).RoundedFloat(value.Z);

    public IHasher RoundedMatrix4x4(in Matrix4x4 value) => this.AddMatrix(value);
}

public sealed class MD5Hasher : IHasher
{
    byte[] bytes = new byte[1024];
    int count;

    public int Hash
    {
        get
        {
            Span<byte> digest = stackalloc byte[16];
            MD5.HashData(bytes.AsSpan(0, count), digest);
            // The 16 bytes of the digest are read as four ints and XORed into one. Reading changes
            // nothing, so more values can follow.
            var hash = 0;
            for (var i = 0; i < digest.Length; i += 4)
                hash ^= BinaryPrimitives.ReadInt32LittleEndian(digest[i..]);
            return hash;
        }
    }

    public IHasher Int(int value)
    {
        BinaryPrimitives.WriteInt32LittleEndian(Grow(4), value);
        return this;
    }

    public IHasher Object(object? value) => Int(value?.GetHashCode() ?? 0);

    public IHasher Float(float value) => Int(BitConverter.SingleToInt32Bits(value));

    public IHasher Bool(bool value)
    {
        Grow(1)[0] = value ? (byte)1 : (byte)0;
        return this;
    }

    public IHasher RoundedFloat(float value) => Float(RacetrackUtil.RoundedFloat(value));

    public IHasher Vector3(Vector3 value) => RoundedFloat(value.X).RoundedFloat(value.Y).RoundedFloat(value.Z);

    public IHasher RoundedMatrix4x4(in Matrix4x4 value) => this.AddMatrix(value);

    /// <summary>
    /// Reserves the next bytes for the caller to fill. One doubling is enough, as callers ask for
    /// at most 4 bytes: at 1022 used, 1026 exceeds 1024 and the array becomes 2048. Fill the span
    /// before the next call, which may replace the array.
    /// </summary>
    Span<byte> Grow(int more)
    {
        if (count + more > bytes.Length)
            Array.Resize(ref bytes, bytes.Length * 2);
        count += more;
        return bytes.AsSpan(count - more, more);
    }
}

static class HasherExtensions
{
    /// <summary>Axis by axis, then the place: the rows of a matrix that takes row vectors.</summary>
    public static IHasher AddMatrix(this IHasher hasher, in Matrix4x4 value)
    {
        for (var row = 0; row < 4; row++)
            for (var column = 0; column < 4; column++)
                hasher.RoundedFloat(value[row, column]);
        return hasher;
    }
}
