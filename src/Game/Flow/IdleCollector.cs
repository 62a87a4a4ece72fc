using Dova.Engine.Injection;
using Dova.Engine.Rendering;
using Dova.UI;
using Panto;

namespace Dova.Core.Levels;

/// <summary>
/// Collects what screens leave over, in frames that have little to do: otherwise the runtime does it in the middle of the race or in the frame
/// that opens the next screen, which then takes half as long again.
/// </summary>
public sealed class IdleCollector(UIFrame uiFrame, LevelLoadingLocker loading) : ITickable
{
    /// <summary>In bytes. The runtime waits for 4 MB, and the frame that opens a large screen leaves almost as much.</summary>
    const long MostLeft = 300_000;

    /// <summary>A frame that has left more than this is followed by others that have much to do.</summary>
    const long MostAFrame = 50_000;

    long last, collected;

    public void Tick()
    {
        var now = GC.GetAllocatedBytesForCurrentThread();
        var isBusy = now - last > MostAFrame;
        last = now;
        if (isBusy || WorldRenderer.Current == null || uiFrame.CurrentWindow is RaceScreen || !loading.WaitUnlockAsync().IsCompleted
            || GC.GetTotalAllocatedBytes() - collected < MostLeft)
            return;
        GC.Collect(0);
        collected = GC.GetTotalAllocatedBytes();
    }
}
