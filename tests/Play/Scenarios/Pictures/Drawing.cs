/*
 * Measures time and memory for drawing a crowded scene in a small offscreen window. Run builds the
 * crowd, draws frames until the renderer has warmed up, then records twelve more through Step and
 * judges their medians.
 */
using Dova.Engine;
using Dova.Engine.Rendering;
using Dova.Engine.Windowing;
using Dova.Play.Stages;

namespace Dova.Play.Scenarios;

/// <summary>What the fullest allowed picture costs, our own part and the driver's apart.</summary>
static class Drawing
{
    const int Frames = 12;

    [Scenario("drawing", When.ReleasedAlone)]
    public static Report Run(string[] args)
    {
        var report = new Report();
        App.Reset();
        using var window = new GameWindow(new WindowSettings(Width: 320, Height: 180) { Offscreen = true });
        using var renderer = new WorldRenderer(window);
        Crowd.Build();
        // Goes on until a frame has a measured time of at most 0.3 ms, but for no more than 60
        // frames.
        for (var i = 0; i < 60 && WorldRenderer.Cost.OwnMilliseconds is 0 or > 0.3; i++)
            Step(i);

        var own = new double[Frames];
        var driver = new double[Frames];
        // Counted for this thread alone, and after the arrays are made, so that they don't add to
        // the sum.
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < Frames; i++)
        {
            Step(i);
            (own[i], driver[i]) = (WorldRenderer.Cost.OwnMilliseconds, WorldRenderer.Cost.DriverMilliseconds);
        }
        var bytes = GC.GetAllocatedBytesForCurrentThread() - before;

        var cost = WorldRenderer.Cost;
        // A lower bound: with a smaller crowd the times below would prove nothing about the
        // fullest picture.
        report.Check("triangles", cost.Triangles, cost.Triangles >= 500_000);
        report.Check("draws", cost.Draws, cost.Draws >= 300);
        report.Check("bytes allocated a frame", bytes / Frames, bytes == 0);
        Array.Sort(own);
        Array.Sort(driver);
        // Index 6 of 12 sorted times is the upper of the two middle ones, so a few slow frames
        // don't decide.
        report.Check("own time, median (ms)", own[Frames / 2].ToString("0.000"), own[Frames / 2] < 1);
        report.Add("driver's time, median (ms)", driver[Frames / 2].ToString("0.0"));
        return report;
    }

    static void Step(int frame)
    {
        Crowd.Move(frame);
        FrameLoop.RunFrames(1);
    }
}
