/*
 * Checks the order in which a pick-up row gives its steps.
 */
using Dova.Engine;
using Dova.VFX;

namespace Dova.Game.Tests;

public sealed class PickUpRowTests
{
    [Fact]
    public void A_row_climbs_to_its_top_and_begins_again_after_a_pause()
    {
        App.Reset();
        var row = new PickUpRow { Steps = [0, 4, 7], Pause = 1 };
        // Gaps of 20 frames keep the row going, while 70 outlast the pause.
        var heard = new[] { 0, 20, 20, 20, 70, 20 }.Select(frames =>
        {
            FrameLoop.RunFrames(frames);
            return row.Next().Value;
        });
        Assert.Equal([0, 4, 7, 7, 0, 4], heard);
    }
}
