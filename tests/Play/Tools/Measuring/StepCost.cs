using System.Diagnostics;

namespace Dova.Play.Measuring;

/// <summary>What one step costs, and all that was allocated while it was measured.</summary>
readonly record struct StepCost(double Microseconds, long Bytes)
{
    public const int Steps = Batches * BatchSteps;

    /// <summary>A batch is over in a few milliseconds: even a busy machine lets some of them run through undisturbed.</summary>
    const int Batches = 200, BatchSteps = 50;

    /// <summary>The mean of the best batch.</summary>
    public static StepCost Of(Action step)
    {
        var bytes = GC.GetAllocatedBytesForCurrentThread();
        var best = double.MaxValue;
        for (var batch = 0; batch < Batches; batch++)
        {
            var start = Stopwatch.GetTimestamp();
            for (var i = 0; i < BatchSteps; i++)
                step();
            best = Math.Min(best, Stopwatch.GetElapsedTime(start).TotalMicroseconds / BatchSteps);
        }
        return new StepCost(best, GC.GetAllocatedBytesForCurrentThread() - bytes);
    }
}
