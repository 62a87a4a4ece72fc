using BenchmarkDotNet.Attributes;
using Dova.Engine;
using Dova.Engine.Rendering;
using Dova.Play.Stages;

namespace Dova.Benchmarks;

/// <summary>Our own processor time for the fullest allowed picture, all calls included, without a driver. To hold: under 1 ms and 0 bytes.</summary>
[MemoryDiagnoser]
public class DrawingBenchmarks
{
    WorldRenderer renderer = null!;
    int frame;

    [GlobalSetup]
    public void Setup()
    {
        App.Reset();
        renderer = new WorldRenderer(SilentDriver.Open());
        Crowd.Build();
        FrameLoop.RunFrames(1);
        Console.WriteLine($"// {WorldRenderer.Cost}");
    }

    [GlobalCleanup]
    public void Cleanup() => renderer.Dispose();

    [Benchmark(Description = "A frame of 700,000 triangles in 300 draws, everything moving")]
    public void Frame()
    {
        Crowd.Move(frame++);
        FrameLoop.RunFrames(1);
    }
}
