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
        Console.SetError(usual);
        Log.ConsoleLevel = level;
        App.Reset();

        Assert.Equal(1200, heard);
        Assert.Equal(["frame 1", "frame 100 [100 times now]", "frame 1000 [1000 times now]"],
            console.ToString().Split(Environment.NewLine).Where(line => line.StartsWith("Invalid")).Select(line => line.Split(": ")[1]));
    }
}
