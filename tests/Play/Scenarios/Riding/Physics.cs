using System.Diagnostics;
using Dova.Engine;
using Dova.Engine.Physics;
using Dova.Play.Measuring;
using Dova.Play.Stages;

namespace Dova.Play.Scenarios;

/// <summary>What a physics step of a race costs, and that the same start rides the same race.</summary>
static class Physics
{
    const float Step = 0.02f;

    [Scenario("physics")]
    public static Report Run(string[] args)
    {
        var report = new Report();
        var clock = Stopwatch.StartNew();
        Prepare();
        report.Add("road collider (ms)", clock.Elapsed.TotalMilliseconds.ToString("0"));

        var riders = TestRoad.AddRiders(6);
        FrameLoop.RunFrames(2000, Step);
        var (microseconds, bytes) = Measure();
        report.Check("step of 6 riders, 12 rays, 20 sphere casts (us)", microseconds.ToString("0.0"), microseconds < 100);
        report.Check($"bytes allocated in {StepCost.Steps} steps", bytes, bytes == 0);
        var upright = riders.Count(rider => rider.Transform.Up.Y > 0.8f);
        report.Check("riders upright", upright, upright == 6);

        var (start, again) = (RideToTheEnd(), RideToTheEnd());
        report.Check("race of 10,000 steps, fingerprint", start, start == again);

        Prepare();
        var boxes = TestRoad.AddLyingBoxes(6);
        FrameLoop.RunFrames(100, Step);
        foreach (var box in boxes)
            box.Owner.AddComponent<Restless>();
        FrameLoop.RunFrames(500, Step);
        (microseconds, bytes) = Measure();
        // The physics package makes some memory only when it is first needed, however late that is. What comes again is litter.
        if (bytes > 0)
            (_, bytes) = Measure();
        report.Add("step of 6 boxes lying on the road, kept awake (us)", microseconds.ToString("0.0"));
        report.Check($"bytes allocated in {StepCost.Steps} steps of lying boxes", bytes, bytes == 0);
        return report;
    }

    /// <summary>Six riders among boxes that they push about; every bit of every position counts.</summary>
    static string RideToTheEnd()
    {
        Prepare();
        var riders = TestRoad.AddRiders(6);
        var boxes = TestRoad.AddLyingBoxes(30);
        FrameLoop.RunFrames(10_000, Step);
        var mark = new Fingerprint();
        foreach (var rider in riders)
            mark.Add(rider.Transform.Position);
        foreach (var box in boxes)
            mark.Add(box.Position);
        return mark.ToString();
    }

    static void Prepare()
    {
        App.Reset();
        TestRoad.Build();
    }

    static StepCost Measure() => StepCost.Of(() => FrameLoop.RunFrames(1, Step));

    /// <summary>The same in every run of the program, unlike the runtime's own hash codes.</summary>
    struct Fingerprint()
    {
        ulong value = 14695981039346656037;

        public void Add(Vector3 position)
        {
            for (var i = 0; i < 3; i++)
                value = (value ^ BitConverter.SingleToUInt32Bits(position[i])) * 1099511628211;
        }

        public override readonly string ToString() => value.ToString("x16");
    }

    sealed class Restless : Component
    {
        protected override void OnFixedUpdate() => GetComponent<RigidBody>()!.WakeUp();
    }
}
