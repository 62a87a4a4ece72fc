using System.Buffers.Binary;
using Concentus;
using Concentus.Enums;
using Dova.Engine.Audio.Synthesis;
using Dova.Engine.Baking;

namespace Dova.Engine.Audio;

/// <summary>
/// The form in which recordings travel with a published game, an eighth as large. They are unpacked once, on the player's machine:
/// playing them then costs next to nothing.
/// </summary>
static class OpusParcel
{
    const int BitsASecond = 104_000;

    /// <summary>Frames in a packet, the longest there is.</summary>
    const int Packet = 960;

    /// <summary>Packets that come before the first frame, so that the codec has found its feet there. In a loop they are its end.</summary>
    const int Lead = 8;

    /// <summary>Frames in which the end of a loop passes over into that lead.</summary>
    const int Blend = 480;

    /// <summary>Frames by which the codec comes late.</summary>
    const int Delay = 120;

    const int LargestPacket = 1275;

    static OpusParcel() => OpusCodecFactory.AttemptToUseNativeLibrary = false;

    /// <summary>Takes the content of a recording's file.</summary>
    public static byte[] Pack(byte[] recording)
    {
        var source = new StreamedArt(recording);
        var parts = RecordingFile.ReadParts(source);
        var sounds = new byte[parts.Length][];
        Parallel.For(0, parts.Length, i =>
        {
            var frames = new short[2 * parts[i].Frames];
            RecordingFile.ReadFrames(source, parts[i], frames);
            sounds[i] = Encode(frames, parts[i].Loops);
        });

        using var parcel = new MemoryStream();
        using var writer = new BinaryWriter(parcel);
        writer.Write(recording.AsSpan(0, (int)parts[0].Start));
        foreach (var sound in sounds)
        {
            writer.Write(sound.Length);
            writer.Write(sound);
        }
        return parcel.ToArray();
    }

    /// <summary>Gives the content of the recording's file back.</summary>
    public static byte[] Unpack(byte[] parcel)
    {
        var parts = RecordingFile.ReadParts(new StreamedArt(parcel));
        var recording = new byte[parts[^1].End];
        var at = (int)parts[0].Start;
        parcel.AsSpan(0, at).CopyTo(recording);
        var sounds = new ReadOnlyMemory<byte>[parts.Length];
        for (var i = 0; i < parts.Length; i++)
        {
            var length = BinaryPrimitives.ReadInt32LittleEndian(parcel.AsSpan(at));
            sounds[i] = parcel.AsMemory(at + sizeof(int), length);
            at += sizeof(int) + length;
        }
        Parallel.For(0, parts.Length, i =>
            Packing.Pack(Decode(sounds[i].Span, parts[i].Frames, parts[i].Loops)).CopyTo(recording.AsSpan((int)parts[i].Start)));
        return recording;
    }

    static byte[] Encode(ReadOnlySpan<short> frames, bool loops)
    {
        using var encoder = OpusCodecFactory.CreateEncoder(Units.Rate, 2, OpusApplication.OPUS_APPLICATION_RESTRICTED_LOWDELAY);
        (encoder.Bitrate, encoder.UseVBR, encoder.Complexity) = (BitsASecond, true, 10);
        var count = frames.Length / 2;
        var needed = Lead * Packet + count + Delay;
        var (sound, packet) = (new byte[(needed / Packet + 1) * LargestPacket], new short[2 * Packet]);
        var written = 0;
        for (var start = -Lead * Packet; start < needed - Lead * Packet; start += Packet)
        {
            for (var i = 0; i < Packet; i++)
            {
                var frame = loops ? ((start + i) % count + count) % count : start + i;
                (packet[2 * i], packet[2 * i + 1]) = frame >= 0 && frame < count ? (frames[2 * frame], frames[2 * frame + 1]) : default;
            }
            var length = encoder.Encode(packet, Packet, sound.AsSpan(written + sizeof(ushort)), LargestPacket);
            BinaryPrimitives.WriteUInt16LittleEndian(sound.AsSpan(written), (ushort)length);
            written += sizeof(ushort) + length;
        }
        return sound[..written];
    }

    static ReadOnlySpan<short> Decode(ReadOnlySpan<byte> sound, int count, bool loops)
    {
        using var decoder = OpusCodecFactory.CreateDecoder(Units.Rate, 2);
        const int first = Lead * Packet + Delay;
        var frames = new short[2 * (first + count + Packet)];
        for (var (read, at) = (0, 0); read < sound.Length; at += 2 * Packet)
        {
            var length = BinaryPrimitives.ReadUInt16LittleEndian(sound[read..]);
            decoder.Decode(sound.Slice(read + sizeof(ushort), length), frames.AsSpan(at), Packet);
            read += sizeof(ushort) + length;
        }
        if (loops)
            for (var i = 0; i < 2 * Blend; i++)
            {
                ref var end = ref frames[2 * (first + count - Blend) + i];
                end = (short)Shapes.Mix(end, frames[2 * (first - Blend) + i], (float)i / (2 * Blend));
            }
        return frames.AsSpan(2 * first, 2 * count);
    }
}
