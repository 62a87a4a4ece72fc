using System.Buffers.Binary;
using System.Diagnostics;

namespace Dova.Engine.Audio;

/// <summary>
/// Halves recordings without a loss that can be heard. Each short run of frames is stored as what differs from a guess, in eight
/// bits and a scale. Chunks can be read one by one.
/// </summary>
static class Packing
{
    /// <summary>Frames in a chunk.</summary>
    public const int Chunk = 4096;

    /// <summary>Bytes of a stereo chunk.</summary>
    public const int ChunkBytes = 2 * SideBytes;

    const int Run = 32, SideBytes = 4 + Chunk / Run * (Run + 1);
    const int Guesses = 3;

    public static int Chunks(int frames) => (frames + Chunk - 1) / Chunk;

    /// <summary>Packs interleaved frames; what is missing at the end is silence.</summary>
    public static byte[] Pack(ReadOnlySpan<short> frames)
    {
        var packed = new byte[Chunks(frames.Length / 2) * ChunkBytes];
        Span<short> side = new short[Chunk];
        for (var channel = 0; channel < 2; channel++)
        {
            var (last, before) = (0, 0);
            for (var chunk = 0; chunk < packed.Length / ChunkBytes; chunk++)
            {
                for (var i = 0; i < Chunk; i++)
                {
                    var at = 2 * (chunk * Chunk + i) + channel;
                    side[i] = at < frames.Length ? frames[at] : (short)0;
                }
                PackSide(side, packed.AsSpan(chunk * ChunkBytes + channel * SideBytes, SideBytes), ref last, ref before);
            }
        }
        return packed;
    }

    /// <summary>Unpacks one chunk into interleaved frames.</summary>
    public static void Unpack(ReadOnlySpan<byte> chunk, Span<short> frames)
    {
        Debug.Assert(chunk.Length == ChunkBytes && frames.Length == 2 * Chunk);
        for (var channel = 0; channel < 2; channel++)
        {
            var side = chunk.Slice(channel * SideBytes, SideBytes);
            int last = BinaryPrimitives.ReadInt16LittleEndian(side), before = BinaryPrimitives.ReadInt16LittleEndian(side[2..]);
            var (read, write) = (4, channel);
            while (read < side.Length)
            {
                int guess = side[read] >> 4, scale = side[read] & 15;
                read++;
                for (var i = 0; i < Run; i++, read++, write += 2)
                {
                    var value = Step(Guess(guess, last, before), (sbyte)side[read], scale);
                    (before, last) = (last, value);
                    frames[write] = (short)value;
                }
            }
        }
    }

    static void PackSide(ReadOnlySpan<short> side, Span<byte> packed, ref int last, ref int before)
    {
        BinaryPrimitives.WriteInt16LittleEndian(packed, (short)last);
        BinaryPrimitives.WriteInt16LittleEndian(packed[2..], (short)before);
        var write = 4;
        for (var start = 0; start < side.Length; start += Run)
        {
            var run = side.Slice(start, Run);
            var (guess, farthest) = BestGuess(run, last, before);
            var scale = 0;
            while (farthest >> scale > 126)
                scale++;
            packed[write++] = (byte)(guess << 4 | scale);
            foreach (var sample in run)
            {
                var expected = Guess(guess, last, before);
                var difference = (sbyte)Math.Clamp((int)MathF.Round((sample - expected) / (float)(1 << scale)), -127, 127);
                packed[write++] = (byte)difference;
                (before, last) = (last, Step(expected, difference, scale));
            }
        }
    }

    static (int Guess, int Farthest) BestGuess(ReadOnlySpan<short> run, int last, int before)
    {
        var best = (Guess: 0, Farthest: int.MaxValue);
        for (var guess = 0; guess < Guesses; guess++)
        {
            var (one, two, farthest) = (last, before, 0);
            foreach (var sample in run)
            {
                farthest = Math.Max(farthest, Math.Abs(sample - Guess(guess, one, two)));
                (two, one) = (one, sample);
            }
            if (farthest < best.Farthest)
                best = (guess, farthest);
        }
        return best;
    }

    /// <summary>Silence, standing still, or going on in a line.</summary>
    static int Guess(int kind, int last, int before) => kind switch { 0 => 0, 1 => last, _ => 2 * last - before };

    static int Step(int expected, int difference, int scale) =>
        Math.Clamp(expected + (difference << scale), short.MinValue, short.MaxValue);
}
