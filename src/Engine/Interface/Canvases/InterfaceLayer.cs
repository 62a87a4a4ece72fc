using System.Diagnostics;
using Dova.Engine.Windowing;
using Silk.NET.OpenGL;
using SkiaSharp;

namespace Dova.Engine.Interface;

/// <summary>Draws the interface into a window, in front of the world.</summary>
public sealed class InterfaceLayer : IDisposable
{
    const uint Rgba8 = 0x8058;

    /// <summary>Fading screens take surfaces as large as the window, which nobody needs in the race after them.</summary>
    const int SecondsKept = 3;

    readonly GameWindow window;
    readonly GRGlInterface functions;
    readonly GRContext context;
    readonly Painter painter = new();
    GRBackendRenderTarget? target;
    SKSurface? surface;
    SceneObject? unseen, coming;
    double nextCleaning;

    /// <summary>Draws in every frame until it is disposed.</summary>
    public InterfaceLayer(GameWindow window)
    {
        this.window = window;
        // Without typefaces the game couldn't even say what is wrong.
        _ = Canvas2D.Font.Display;
        // Functions of the window system's own are none of the drawing library's business: with them it crashes.
        functions = GRGlInterface.Create(name => name.StartsWith("egl", StringComparison.Ordinal) ? 0 : window.ProcAddress(name))
            ?? throw new WindowException(WindowFault.OldGraphics, "The graphics driver can't draw the game's interface.");
        var options = new GRContextOptions { GlyphCacheTextureMaximumBytes = Machine.DrawsOnProcessors ? 2 << 20 : 8 << 20 };
        context = GRContext.CreateGl(functions, options)
            ?? throw new WindowException(WindowFault.OldGraphics, "The graphics driver can't draw the game's interface.");
        Attach();
        App.Resetting += Attach;
        Current = this;
    }

    /// <summary>Of the open window.</summary>
    internal static InterfaceLayer? Current { get; private set; }

    internal GL Gl => window.Gl;

    /// <summary>What the last frame took on our side: without the driver, which follows the orders afterwards.</summary>
    public TimeSpan DrawTime { get; private set; }

    /// <summary>Lets go of surfaces that only wait to be drawn on again, and of what icons' shadows and glows were made from.</summary>
    internal void FreeUnused()
    {
        context.PurgeUnlockedResources(scratchResourcesOnly: true);
        SKGraphics.PurgeAllCaches();
    }

    /// <summary>Draws once, below the next frame, what a view draws directly while it changes: the first change then waits for no shader.</summary>
    public static void WarmUp(SceneObject view) => Current?.unseen = view;

    /// <summary>Has other threads paint what they can of a hidden view that is shown next, and all at once.</summary>
    public static void PaintAhead(SceneObject view) => Current?.coming = view;

    public void Dispose()
    {
        if (Current == this)
            Current = null;
        App.Resetting -= Attach;
        FrameLoop.Remove(FramePhase.Drawing, Draw);
        painter.Dispose();
        surface?.Dispose();
        target?.Dispose();
        // Elements that live on still hold pictures of this context; freeing them later must not reach for it.
        context.AbandonContext(releaseResources: true);
        context.Dispose();
        functions.Dispose();
    }

    void Attach() => FrameLoop.Add(FramePhase.Drawing, Draw, DrawOrder.Interface);

    void Draw()
    {
        // Later they come too late: nothing covers the one any more, and pictures of the other would be kept all through the next race.
        var (below, next) = (unseen, coming);
        unseen = coming = null;
        if (!window.IsSeen)
            return;
        // The world has changed the context's state since the last frame.
        context.ResetContext();
        window.Gl.BindFramebuffer(FramebufferTarget.Framebuffer, window.Framebuffer);
        if (surface == null || target!.Width != Screen.Width || target.Height != Screen.Height)
            CreateSurface();
        var start = Stopwatch.GetTimestamp();
        if (below != null)
            painter.DrawBare(below, surface!.Canvas);
        painter.Draw(surface!.Canvas, context);
        if (next != null)
            painter.PaintAhead(next);
        DrawTime = Stopwatch.GetElapsedTime(start);
        context.Flush();
        if (Time.RealNow < nextCleaning)
            return;
        nextCleaning = Time.RealNow + SecondsKept;
        context.PurgeUnusedResources(SecondsKept * 1000);
    }

    void CreateSurface()
    {
        surface?.Dispose();
        target?.Dispose();
        target = new GRBackendRenderTarget(Screen.Width, Screen.Height, 0, 8, new GRGlFramebufferInfo(window.Framebuffer, Rgba8));
        surface = SKSurface.Create(context, target, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888)
            ?? throw new WindowException(WindowFault.OldGraphics, "The graphics driver can't draw the game's interface.");
    }
}
