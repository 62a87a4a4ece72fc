using Microsoft.Win32.SafeHandles;

namespace Dova.Engine.Baking;

/// <summary>Art that is read bit by bit: from its file or, where none could be kept, from memory. Any thread may read.</summary>
public sealed class StreamedArt : IDisposable
{
    readonly SafeFileHandle? file;
    readonly ReadOnlyMemory<byte> content;

    public StreamedArt(string path) => file = File.OpenHandle(path);

    public StreamedArt(ReadOnlyMemory<byte> content) => this.content = content;

    /// <summary>Reads from a place on; gives how many bytes there were.</summary>
    public int Read(Span<byte> target, long start)
    {
        if (file != null)
            return RandomAccess.Read(file, target, start);
        var rest = content.Span[(int)Math.Min(start, content.Length)..];
        rest = rest[..Math.Min(rest.Length, target.Length)];
        rest.CopyTo(target);
        return rest.Length;
    }

    public void Dispose() => file?.Dispose();
}
