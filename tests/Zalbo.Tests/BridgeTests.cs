/*
 * Checks the way calls pass between threads and into the bridge by method name. The test's own
 * thread plays the main thread: what others post or send waits until it runs a frame. Failures are
 * caught on the way and show up as a log line in Lines and, for bridge calls, also as a tracked
 * event.
 */
using Brimlo.Internal;
using Dova.Engine;
using Sdk = Brimlo.Zalbo;

namespace Zalbo.Tests;

public sealed class BridgeTests : SdkTest
{
    [Fact]
    public void Reports_of_other_threads_arrive_in_order_and_a_faulty_one_stops_none()
    {
        var arrived = new List<int>();
        var thread = new Thread(() =>
        {
            ZBMainThreadDispatcher.Post(() => arrived.Add(1));
            ZBMainThreadDispatcher.Post(() => throw new InvalidDataException("broken"));
            // The inner Post is made on the main thread and runs at once instead of joining the
            // queue; otherwise 2 would arrive after 3.
            ZBMainThreadDispatcher.Post(() => ZBMainThreadDispatcher.Post(() => arrived.Add(2)));
            ZBMainThreadDispatcher.Post(() => arrived.Add(3));
        });
        thread.Start();
        thread.Join();
        // The thread has ended by now, so an empty list proves that nothing ran on it.
        Assert.Empty(arrived);

        FrameLoop.RunFrames(1);

        Assert.Equal([1, 2, 3], arrived);
        Assert.StartsWith("[ZBMainThreadDispatcher] Action error: broken", Assert.Single(Lines).Text);
    }

    [Fact]
    public async Task Another_thread_waits_for_its_answer()
    {
        var answer = Task.Run(() => ZBMainThreadDispatcher.Send(() => Environment.CurrentManagedThreadId));
        // Send holds its thread until a frame has run the function, so frames must go on here.
        // Awaiting the task straight away would wait for ever.
        while (!answer.IsCompleted)
            FrameLoop.RunFrames(1);

        Assert.Equal(Environment.CurrentManagedThreadId, await answer);
    }

    [Theory]
    [InlineData("noSuchMethod")]
    [InlineData("isPremium", 1)]
    [InlineData("trackScreen", "menu")]
    public void A_call_that_fails_is_reported_and_gives_nothing(string method, params object[] arguments)
    {
        // The caller sees no exception, just the default of the asked type, here false.
        Assert.False(ZBBridgeManager.Call<bool>(method, arguments));

        Assert.StartsWith("[ZBThreadService][RunOnMainThreadWithResult] exception: ", Assert.Single(Lines).Text);
        Assert.StartsWith("zb_vantor_exception", Assert.Single(Events));
    }

    [Fact]
    public void What_the_game_tells_is_kept_a_line_each()
    {
        Sdk.trackTagEvent("quest", "daily", 1, 2, "a", "b");
        Sdk.trackSoftIncome(50, 120, "race");

        // The log is read after a few frames, to give the lines time to reach the disk.
        RunSeconds(0.1);
        var lines = File.ReadAllLines(Path.Combine(App.PersistentDataPath, "zalbo", "events.log"));
        Assert.Equal(2, lines.Length);
        // Numbers that were not given are written as 0, so the fields stay the same for a call
        // with fewer values.
        Assert.Contains("\"name\":\"quest\",\"param1\":1,\"param2\":2,\"param3\":0,\"param4\":0,\"extra1\":\"a\",\"extra2\":\"b\",\"tag\":\"daily\"", lines[0]);
        Assert.Contains("\"method\":\"trackSoftIncome\",\"amount\":50,\"total\":120,\"place\":\"race\"", lines[1]);
    }
}
