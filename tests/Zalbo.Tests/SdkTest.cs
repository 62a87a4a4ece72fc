using Brimlo.Native;
using Dova.Engine;

namespace Zalbo.Tests;

/// <summary>A running engine on a clock turned by hand, with a folder of its own.</summary>
public abstract class SdkTest : IDisposable
{
    protected SdkTest()
    {
        Scratch.ForgetSaves();
        App.Reset();
        Log.Written += Lines.Add;
        Scenes.Register("Empty", () => { });
        App.Start("Empty");
    }

    protected List<LogEntry> Lines { get; } = [];

    protected IEnumerable<string> Events => ZalboNative.Tracked.Select(entry => $"{entry["name"] ?? entry["method"]} {entry["extra1"]}".Trim());

    public void Dispose() => App.Reset();

    protected static void RunSeconds(double seconds) => FrameLoop.RunFrames((int)(seconds * 60));
}
