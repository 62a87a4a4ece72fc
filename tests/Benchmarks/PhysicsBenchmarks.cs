using BenchmarkDotNet.Attributes;
using Dova.Engine;
using Dova.Engine.Physics;
using Dova.Play.Stages;

namespace Dova.Benchmarks;

/// <summary>A physics step on a road of 20,000 triangles.</summary>
[MemoryDiagnoser]
public class PhysicsBenchmarks
{
    const float Step = 0.02f;
    List<RigidBody> boxes = [];

    /// <summary>Six riders on their wheels, with 12 rays and 20 sphere casts.</summary>
    [GlobalSetup(Target = nameof(Race))]
    public void StartRace()
    {
        App.Reset();
        TestRoad.Build();
        TestRoad.AddRiders(6);
        FrameLoop.RunFrames(500, Step);
    }

    [Benchmark]
    public void Race() => FrameLoop.RunFrames(1, Step);

    [GlobalSetup(Target = nameof(LyingBoxes))]
    public void DropBoxes()
    {
        App.Reset();
        TestRoad.Build();
        boxes = TestRoad.AddLyingBoxes(6);
        FrameLoop.RunFrames(500, Step);
    }

    /// <summary>Six boxes that lie on the road and are kept from falling asleep.</summary>
    [Benchmark]
    public void LyingBoxes()
    {
        foreach (var box in boxes)
            box.WakeUp();
        FrameLoop.RunFrames(1, Step);
    }
}
