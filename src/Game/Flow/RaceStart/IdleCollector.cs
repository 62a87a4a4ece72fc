using Dova.Engine.Injection;
using Dova.Engine.Rendering;
using Dova.UI;
using Panto;

namespace Dova.Core.Levels;

/// <summary>
/// Collects what the menu has left while the player looks at the start line: otherwise the runtime does it in the middle of the race,
/// which then stands still for a frame.
/// </summary>
public sealed class IdleCollector(UIFrame uiFrame) : ITickable
{
    /// <summary>In bytes. The runtime waits for four times as much, and a race takes half of that.</summary>
    const long MostLeft = 1_000_000;

    bool wasAway = true;
    long allocatedThen;

    public void Tick()
    {
        if (WorldRenderer.Current == null)
            return;
        if (uiFrame.CurrentWindow is not RaceStartScreen || !uiFrame.IsInteractable)
        {
            wasAway = true;
            return;
        }
        if (!wasAway && GC.GetTotalAllocatedBytes() - allocatedThen < MostLeft)
            return;
        GC.Collect(0);
        (wasAway, allocatedThen) = (false, GC.GetTotalAllocatedBytes());
    }
}
