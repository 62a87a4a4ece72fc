/*
 * Checks that logging neither floods the console nor depends on it. Both tests swap Console.Error
 * for a writer of their own and wait for BackgroundWork.Terminal, which writes the lines, before
 * they look at the outcome.
 */
namespace Dova.Engine.Tests.Application;

public sealed class LogTests
{
    [Fact]
    public void A_fault_of_every_frame_is_heard_each_time_and_reaches_the_console_rarely()
    {
        App.Reset();
        var (heard, frame) = (0, 0);
        Log.Written += _ => heard++;
        FrameLoop.Add(FramePhase.Events, () => throw new InvalidDataException($"frame {++frame}"));
        var (usual, level, console) = (Console.Error, Log.ConsoleLevel, new StringWriter());
        Console.SetError(console);
        Log.ConsoleLevel = LogLevel.Warning;

        FrameLoop.RunFrames(1200);
        // Must come before the console is put back and read, since lines may still be waiting to
        // be written.
        BackgroundWork.Terminal.Finish();
        Console.SetError(usual);
        Log.ConsoleLevel = level;
        App.Reset();

        Assert.Equal(1200, heard);
        // Listeners hear all 1,200 faults, while the console shows the 1st, 100th and 1000th.
        Assert.Equal(["frame 1", "frame 100 [100 times now]", "frame 1000 [1000 times now]"],
            console.ToString().Split(Environment.NewLine).Where(line => line.StartsWith("Invalid")).Select(line => line.Split(": ")[1]));
    }

    [Fact]
    public void A_terminal_that_is_gone_or_held_stops_nobody()
    {
        var (usual, console) = (Console.Error, new BrokenTerminal());
        Console.SetError(console);

        Log.Error("first");
        Log.Error("second");
        Console.SetError(usual);
        // Both calls have returned although the writer still blocks, so logging doesn't wait for
        // the terminal.
        Assert.Equal(0, console.Writes);
        console.IsHeld.Set();
        BackgroundWork.Terminal.Finish();

        // The second line was tried even though the first one threw.
        Assert.Equal(2, console.Writes);
    }

    /// <summary>Lets writers wait at first, and then fails them.</summary>
    sealed class BrokenTerminal : StringWriter
    {
        /// <summary>
        /// Writers wait until this is set.
        /// </summary>
        public readonly ManualResetEventSlim IsHeld = new();
        public int Writes;

        public override void WriteLine(string? value)
        {
            IsHeld.Wait();
            Writes++;
            throw new IOException("Input/output error");
        }
    }
}
