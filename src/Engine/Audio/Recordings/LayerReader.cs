using Dova.Engine.Baking;

namespace Dova.Engine.Audio;

/// <summary>Reads one layer of a piece of music while it plays, always a chunk ahead, so that a piece takes next to no memory.</summary>
sealed class LayerReader(StreamedArt recording, RecordingPart part) : IThreadPoolWorkItem
{
    readonly Lock gate = new();
    readonly byte[] packed = new byte[Packing.ChunkBytes];
    short[] present = new short[2 * Packing.Chunk], ahead = new short[2 * Packing.Chunk];
    int presentChunk = -1, aheadChunk = -1;
    bool hasFailed;

    public RecordingPart Part => part;

    /// <summary>The interleaved frames of a chunk. Waits only when it is asked for out of order.</summary>
    public ReadOnlySpan<short> Chunk(int index)
    {
        if (index == presentChunk)
            return present;
        lock (gate)
        {
            if (aheadChunk != index)
                Read(index);
            (present, ahead) = (ahead, present);
            (presentChunk, aheadChunk) = (index, -1);
        }
        ThreadPool.UnsafeQueueUserWorkItem(this, preferLocal: false);
        return present;
    }

    void IThreadPoolWorkItem.Execute()
    {
        lock (gate)
        {
            var next = (presentChunk + 1) % Packing.Chunks(part.Frames);
            if (aheadChunk != next)
                Read(next);
        }
    }

    void Read(int chunk)
    {
        try
        {
            recording.Read(packed, part.Start + (long)chunk * packed.Length);
            Packing.Unpack(packed, ahead);
        }
        catch (IOException e)
        {
            // On the threads that read, a fault would end the program.
            Array.Clear(ahead);
            if (!hasFailed)
                Log.Warning($"[Recording] The layer '{part.Name}' can't be read and falls silent: {e.Message}");
            hasFailed = true;
        }
        aheadChunk = chunk;
    }
}
