using Dova.Engine.Rendering;
using Dova.Engine.Windowing;
using SkiaSharp;

namespace Dova.Engine.Tests.Rendering;

/// <summary>A small window without a display, for one test that draws.</summary>
sealed class TestWindow : IDisposable
{
    static string? missing;
    static bool isKnown;

    public TestWindow(bool withWorld = true)
    {
        App.Reset();
        Window = Open();
        // Nobody looks at these clouds.
        Quality.Current.SkyResolution = 8;
        if (withWorld)
            Renderer = new WorldRenderer(Window);
    }

    /// <summary>For pictures that are compared: clouds drift with the time.</summary>
    public bool IsSkyStill { init => Time.TimeScale = value ? 0 : 1; }

    public GameWindow Window { get; }

    public WorldRenderer? Renderer { get; }

    /// <summary>Why nothing can be drawn on this machine, or null.</summary>
    public static string? Missing
    {
        get
        {
            if (isKnown)
                return missing;
            isKnown = true;
            try
            {
                Open().Dispose();
            }
            catch (Exception e) when (e is WindowException or DllNotFoundException)
            {
                missing = e.Message;
            }
            return missing;
        }
    }

    /// <summary>The next frame's picture.</summary>
    public SKBitmap Picture()
    {
        SKBitmap? picture = null;
        Window.CaptureFrame(bitmap => picture = bitmap.Copy());
        FrameLoop.RunFrames(1);
        return picture!;
    }

    public void Dispose()
    {
        Renderer?.Dispose();
        Window.Dispose();
        App.Reset();
    }

    static GameWindow Open() => new(new WindowSettings(Width: 320, Height: 180) { Offscreen = true });
}

/// <summary>A test that draws. It is skipped where no OpenGL context can be made.</summary>
sealed class GraphicsFactAttribute : FactAttribute
{
    public GraphicsFactAttribute() => Skip = TestWindow.Missing;
}
