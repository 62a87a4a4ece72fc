/*
 * Checks at which point of a frame awaited engine waits go on, by running frames by hand. Tests
 * start async work, step FrameLoop, then compare the order of entries in calls or whether the
 * tasks are done. xUnit makes a new instance per test, so calls starts empty, and the constructor
 * resets the engine before a test touches the static Time, Log or FrameLoop.
 */
using Dova.Engine.Tasks;

namespace Dova.Engine.Tests.Tasks;

public sealed class WaitTests
{
    readonly List<string> calls = [];

    public WaitTests() => App.Reset();

    [Fact]
    public void Tasks_run_to_their_first_wait_and_go_on_at_its_point_of_the_frame()
    {
        async Task Run()
        {
            calls.Add("at once");
            await Task.CompletedTask;
            // A condition that already holds does not yield, just like a completed task, so both
            // entries come before "returned".
            await Wait.Until(() => true);
            calls.Add("still at once");
            await Wait.NextFrame();
            calls.Add($"frame {Time.FrameCount}");
            await Wait.EndOfUpdate();
            calls.Add($"end of update {Time.FrameCount}");
            await Wait.EndOfWork();
            await Wait.EndOfFrame();
            calls.Add($"end {Time.FrameCount}");
            await Wait.NextFrame();
            calls.Add($"frame {Time.FrameCount}");
        }
        Run().Forget();
        calls.Add("returned");
        FrameLoop.RunFrames(2);
        Assert.Equal(["at once", "still at once", "returned", "frame 1", "end of update 1", "end 1", "frame 2"], calls);
    }

    [Theory]
    [InlineData(0.1, 0.02, 5)]
    [InlineData(0.1, 0.03, 4)]
    [InlineData(0, 0.02, 1)]
    [InlineData(-5, 0.02, 1)]
    [InlineData(3_000_000, 1_000_000, 3)]
    public void A_delay_never_wakes_early(double seconds, double frame, int expected)
    {
        var task = Wait.Seconds(seconds, TimeKind.Unscaled).AsTask();
        var frames = 0;
        // The count rises only while the task is unfinished, so it equals the frames run. With 0.1
        // s and frames of 0.03 s, three frames reach 0.09 s and the fourth ends the wait. Zero and
        // negative delays still take one frame. The limit stops a wait that would never end.
        while (!task.IsCompleted && frames++ < 100)
            FrameLoop.RunFrames(1, frame);
        Assert.Equal(expected, frames);
    }

    [Fact]
    public void Scaled_time_stands_still_with_the_game_and_real_time_does_not()
    {
        Time.TimeScale = 0;
        var scaled = Wait.Seconds(0.1).AsTask();
        var unscaled = Wait.Seconds(0.1, TimeKind.Unscaled).AsTask();
        FrameLoop.RunFrames(20);
        Assert.Equal((false, true), (scaled.IsCompleted, unscaled.IsCompleted));
    }

    [Fact]
    public void Cancellation_ends_with_the_object_quietly_and_faults_reach_the_log()
    {
        var logged = new List<string>();
        Log.Written += entry => logged.Add(entry.Text);
        var owner = new SceneObject().AddComponent<Idle>();

        async Task Forever(CancellationToken token)
        {
            try
            {
                await Wait.NextStep(token);
            }
            finally
            {
                calls.Add("ended");
            }
        }
        static async Task Broken()
        {
            await Wait.NextFrame();
            throw new InvalidOperationException("broken");
        }
        Time.FixedDeltaTime = 0;
        Forever(owner.DestroyToken).Forget();
        Broken().Forget();
        // Destroying the object cancels DestroyToken, so the wait throws and the finally block
        // runs. Forget keeps that cancellation out of the log but writes the other exception to
        // it.
        owner.Owner.Destroy();
        FrameLoop.RunFrames(2);
        Assert.Equal(["ended"], calls);
        Assert.Equal(["InvalidOperationException: broken"], logged);
    }

    sealed class Idle : Component;
}
