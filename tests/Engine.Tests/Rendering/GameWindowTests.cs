/*
 * Draws one frame in two layers, a blue clear through plain OpenGL and a lime bar through Skia,
 * and reads one pixel from each region of the captured picture. Both layers share the window's
 * context and framebuffer 0, so each must cope with state the other has left.
 */
using Dova.Engine.Windowing;
using Silk.NET.OpenGL;
using SkiaSharp;

namespace Dova.Engine.Tests.Rendering;

public sealed class GameWindowTests
{
    [GraphicsFact]
    public void A_frame_shows_the_world_below_and_the_interface_on_top()
    {
        using var test = new TestWindow(withWorld: false);
        var window = test.Window;
        var gl = window.Gl;
        // Names starting with "egl" are answered with 0, so Skia finds no such functions here.
        using var skia = GRGlInterface.Create(name => name.StartsWith("egl", StringComparison.Ordinal) ? 0 : window.ProcAddress(name));
        using var context = GRContext.CreateGl(skia);
        var (width, height) = window.PixelSize;
        using var target = new GRBackendRenderTarget(width, height, 0, 8, new GRGlFramebufferInfo(0, SKColorType.Rgba8888.ToGlSizedFormat()));
        using var surface = SKSurface.Create(context, target, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888);

        // The interface is added first on purpose: only DrawOrder can put it on top, since a world
        // drawn later would clear the bar away.
        FrameLoop.Add(FramePhase.Drawing, DrawInterface, DrawOrder.Interface);
        FrameLoop.Add(FramePhase.Drawing, DrawWorld, DrawOrder.World);
        SKColor top = default, bottom = default;
        window.CaptureFrame(picture =>
        {
            top = picture.GetPixel(width / 2, 10);
            bottom = picture.GetPixel(width / 2, height - 10);
        });
        FrameLoop.RunFrame();

        Assert.Equal(SKColors.Lime, top);
        Assert.Equal(SKColors.Blue, bottom);

        void DrawWorld()
        {
            gl.BindFramebuffer(FramebufferTarget.Framebuffer, 0);
            // A clear is confined to the scissor box, and a box left on would keep part of the
            // frame from turning blue.
            gl.Disable(EnableCap.ScissorTest);
            gl.ClearColor(0, 0, 1, 1);
            gl.Clear(ClearBufferMask.ColorBufferBit);
        }

        void DrawInterface()
        {
            // Skia remembers the OpenGL state it last set. The world's direct calls have changed
            // it, so Skia must be told to forget.
            context.ResetContext();
            using var paint = new SKPaint { Color = SKColors.Lime };
            surface.Canvas.DrawRect(0, 0, width, 40, paint);
            context.Flush();
        }
    }
}
