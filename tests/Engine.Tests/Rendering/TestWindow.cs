using Dova.Engine.Windowing;

namespace Dova.Engine.Tests.Rendering;

/// <summary>One window without a display for all tests that draw; each borrows it for its own thread.</summary>
sealed class TestWindow : IDisposable
{
    static GameWindow? shared;
    static string? missing;

    TestWindow() => Window.MakeCurrent();

    public GameWindow Window => shared!;

    /// <summary>Why nothing can be drawn on this machine, or null.</summary>
    public static string? Missing
    {
        get
        {
            if (shared != null || missing != null)
                return missing;
            try
            {
                shared = new GameWindow(new WindowSettings(Width: 320, Height: 180) { Offscreen = true });
                shared.ReleaseCurrent();
            }
            catch (Exception e) when (e is WindowException or DllNotFoundException)
            {
                missing = e.Message;
            }
            return missing;
        }
    }

    public static TestWindow Borrow()
    {
        App.Reset();
        return new TestWindow();
    }

    public void Dispose() => Window.ReleaseCurrent();
}

/// <summary>A test that draws. It is skipped where no OpenGL context can be made.</summary>
sealed class GraphicsFactAttribute : FactAttribute
{
    public GraphicsFactAttribute() => Skip = TestWindow.Missing;
}
