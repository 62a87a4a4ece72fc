using System.IO.Hashing;
using ZstdSharp;

namespace Dova.Engine.Baking;

/// <summary>How baked art lies on the disk: its content, compressed unless it is streamed, and a checksum at the end.</summary>
static class ArtFile
{
    const int ChecksumBytes = 8, CompressionLevel = 5;

    /// <summary>The whole file as bytes.</summary>
    public static byte[] Pack(ReadOnlySpan<byte> content, bool isStreamed)
    {
        using var compressor = new Compressor(CompressionLevel);
        var stored = isStreamed ? content : compressor.Wrap(content);
        return [.. stored, .. XxHash3.Hash(stored)];
    }

    /// <summary>The content of a compressed file.</summary>
    public static Stream Unpack(byte[] file)
    {
        var stored = file.AsSpan()[..^ChecksumBytes];
        var content = GC.AllocateUninitializedArray<byte>((int)Decompressor.GetDecompressedSize(stored));
        using var decompressor = new Decompressor();
        return new MemoryStream(content, 0, decompressor.Unwrap(stored, content), writable: false, publiclyVisible: true);
    }

    /// <summary>The content of a streamed file.</summary>
    public static ReadOnlyMemory<byte> UnpackStreamed(byte[] file) => file.AsMemory()[..^ChecksumBytes];

    public static void Write(string path, byte[] file)
    {
        if (!BakedArt.HasRoomFor(file.Length))
            throw new IOException("The disk is nearly full.");
        SafeFile.Write(path, file, $"{path}.{Environment.ProcessId}.tmp");
    }

    /// <summary>False when it is missing or damaged; damage is reported.</summary>
    public static bool IsSound(string path)
    {
        if (!File.Exists(path))
            return false;
        try
        {
            if (HasItsChecksum(path))
                return true;
            Log.Warning($"{path} is damaged and is made again.");
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"{path} can't be read and is made again: {e.Message}");
        }
        return false;
    }

    static bool HasItsChecksum(string path)
    {
        using var file = File.OpenRead(path);
        var hash = new XxHash3();
        Span<byte> block = stackalloc byte[1 << 15];
        for (var left = file.Length - ChecksumBytes; left > 0; left -= block.Length)
        {
            var part = block[..(int)Math.Min(left, block.Length)];
            file.ReadExactly(part);
            hash.Append(part);
        }
        return block[..file.Read(block)].SequenceEqual(hash.GetCurrentHash());
    }
}
