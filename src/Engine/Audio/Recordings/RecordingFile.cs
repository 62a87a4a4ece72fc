using System.Text;
using Dova.Engine.Audio.Synthesis;
using Dova.Engine.Baking;

namespace Dova.Engine.Audio;

/// <summary>One take of an effect or one layer of a piece of music, as it is written.</summary>
public sealed record RecordedPart(string Name, Wave Wave, bool Loops = false)
{
    /// <summary>The frame at which what follows may start; what still rings plays on.</summary>
    public int Length { get; init; } = Wave.Length;
}

/// <summary>
/// The file of a recording: parts of packed stereo sound. Every recording is made equally loud (<see cref="Loudness"/>), and its
/// sound event says how loud it is in the game.
/// </summary>
public static class RecordingFile
{
    /// <summary>LUFS of every recording: of an effect's loudest moment, of a piece of music as a whole.</summary>
    public const float Loudness = -16;

    const uint Mark = 0x31_56_4F_44;
    const int MostHead = 4096;

    /// <summary>Packs the parts into a file.</summary>
    public static void Write(Stream target, IReadOnlyList<RecordedPart> parts)
    {
        using var writer = new BinaryWriter(target, Encoding.UTF8, leaveOpen: true);
        writer.Write(Mark);
        writer.Write(parts.Count);
        foreach (var part in parts)
        {
            writer.Write(part.Name);
            writer.Write(part.Wave.Length);
            writer.Write(part.Length);
            writer.Write(part.Loops);
        }
        var packed = new byte[parts.Count][];
        Parallel.For(0, parts.Count, i => packed[i] = Packing.Pack(ToShorts(parts[i].Wave)));
        foreach (var bytes in packed)
            writer.Write(bytes);
    }

    /// <summary>Reads what the parts are, without their sound.</summary>
    internal static RecordingPart[] ReadParts(StreamedArt recording)
    {
        var head = new byte[MostHead];
        var length = recording.Read(head, 0);
        using var reader = new BinaryReader(new MemoryStream(head, 0, length), Encoding.UTF8);
        if (reader.ReadUInt32() != Mark)
            throw new InvalidDataException("This is no recording.");
        var parts = new RecordingPart[reader.ReadInt32()];
        for (var i = 0; i < parts.Length; i++)
            parts[i] = new(reader.ReadString(), reader.ReadInt32(), reader.ReadInt32(), reader.ReadBoolean());
        var at = reader.BaseStream.Position;
        foreach (var part in parts)
        {
            part.Start = at;
            at = part.End;
        }
        return parts;
    }

    /// <summary>Reads the whole sound of a part, interleaved.</summary>
    internal static void ReadFrames(StreamedArt recording, RecordingPart part, Span<short> frames)
    {
        var packed = new byte[Packing.ChunkBytes];
        var chunk = new short[2 * Packing.Chunk];
        for (var i = 0; i < Packing.Chunks(part.Frames); i++)
        {
            recording.Read(packed, part.Start + (long)i * packed.Length);
            Packing.Unpack(packed, chunk);
            var rest = frames[(i * chunk.Length)..];
            chunk.AsSpan(0, Math.Min(chunk.Length, rest.Length)).CopyTo(rest);
        }
    }

    static short[] ToShorts(Wave wave)
    {
        var frames = new short[2 * wave.Length];
        for (var i = 0; i < wave.Length; i++)
            (frames[2 * i], frames[2 * i + 1]) = (ToShort(wave.Left[i]), ToShort(wave.Right[i]));
        return frames;

        static short ToShort(float value) => (short)MathF.Round(Math.Clamp(value, -1, 1) * short.MaxValue);
    }
}

/// <summary>One take or layer as the file describes it.</summary>
sealed record RecordingPart(string Name, int Frames, int Length, bool Loops)
{
    public long Start { get; set; }
    public long End => Start + (long)Packing.Chunks(Frames) * Packing.ChunkBytes;
}
