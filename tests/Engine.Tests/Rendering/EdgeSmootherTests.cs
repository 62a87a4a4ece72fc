/*
 * Runs EdgeSmoother over a small drawn staircase and looks at the pixels that come back: steps of
 * a slanted edge must turn into gradual ramps, while pixels with a full top byte must return
 * unchanged.
 */
using Dova.Engine.Windowing;

namespace Dova.Engine.Tests.Rendering;

public sealed unsafe class EdgeSmootherTests
{
    const int Width = 64, Height = 32, StepLength = 8;
    const uint Black = 0, White = 0x00FFFFFF;

    /// <summary>White above a line that falls by one pixel every eight.</summary>
    static uint[] Slope(uint opacity = 0) =>
        [.. Enumerable.Range(0, Width * Height).Select(i => (i / Width < 10 + i % Width / StepLength ? White : Black) | opacity)];

    static uint[] Smooth(uint[] pixels)
    {
        using var smoother = new EdgeSmoother();
        // The result is copied into an array before the smoother is disposed, as it is only a
        // pointer here.
        fixed (uint* from = pixels)
            return new Span<uint>(smoother.Smooth(from, Width, Height), Width * Height).ToArray();
    }

    [Fact]
    public void The_steps_of_a_slanted_edge_become_ramps()
    {
        // Row 13 turns from black to white at x = 32, where 10 + 32 / 8 first exceeds 13. The ramp
        // should be about one step of 8 pixels long, rising from left to right.
        var row = Smooth(Slope()).AsSpan(13 * Width, Width).ToArray().Select(pixel => pixel & 0xFF).ToArray();
        var ramp = row.Where(value => value is > 8 and < 247).ToArray();
        Assert.InRange(ramp.Length, StepLength - 3, StepLength + 3);
        Assert.Equal(ramp.Order(), ramp);
        Assert.Equal((0u, 255u), (row[8], row[^8]));
    }

    [Fact]
    public void The_interface_stays_sharp()
    {
        var slope = Slope(opacity: 0xFF000000);
        Assert.Equal(slope, Smooth(slope));
    }
}
