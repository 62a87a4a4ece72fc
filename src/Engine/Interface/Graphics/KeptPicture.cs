using Silk.NET.OpenGL;
using SkiaSharp;

namespace Dova.Engine.Interface;

/// <summary>The pixels of a graphic, or of several that look alike. They are freed when the last one lets go.</summary>
sealed class KeptPicture
{
    // Texts change their width with each digit: a little room to spare keeps the same memory in use.
    const int SizeStep = 32;

    readonly SKSurface surface;
    readonly SKSizeI size;

    /// <summary>
    /// Shows the surface's pixels where there is no graphics card. Left to itself, the drawing library copies them anew for each frame.
    /// </summary>
    readonly SKImage? texture;
    readonly SKPixmap? pixels;
    readonly uint handle;
    int users = 1;

    KeptPicture(SKSurface surface, SKSizeI size, object home)
    {
        (this.surface, Canvas, this.size, Home) = (surface, surface.Canvas, size, home);
        if (home is not GRContext context || surface.PeekPixels() is not { } inMemory)
            return;
        (pixels, handle) = (inMemory, InterfaceLayer.Current!.Gl.GenTexture());
        using var information = new GRBackendTexture(size.Width, size.Height, false, new GRGlTextureInfo((uint)GLEnum.Texture2D, handle, (uint)GLEnum.Rgba8));
        texture = SKImage.FromAdoptedTexture(context, information, GRSurfaceOrigin.TopLeft, SKColorType.Rgba8888, SKAlphaType.Premul);
    }

    public SKCanvas Canvas { get; }

    public object Home { get; }

    public static KeptPicture? Create(SKSizeI least, object home)
    {
        var size = new SKSizeI(RoundUp(least.Width), RoundUp(least.Height));
        return Painter.CreateSurface(size) is { } surface ? new KeptPicture(surface, size, home) : null;

        static int RoundUp(int length) => (length + SizeStep - 1) / SizeStep * SizeStep;
    }

    /// <summary>Whether its only user may draw something of this size into it.</summary>
    public bool CanTake(SKSizeI wanted, object home)
    {
        return users == 1 && Home == home && IsFitting(wanted.Width, size.Width) && IsFitting(wanted.Height, size.Height);

        static bool IsFitting(int length, int room) => length <= room && room - length < Math.Max(SizeStep * 2, length / 2);
    }

    /// <summary>To be called when something has been drawn into it.</summary>
    public unsafe void Show()
    {
        if (pixels == null)
            return;
        var gl = InterfaceLayer.Current!.Gl;
        gl.BindBuffer(BufferTargetARB.PixelUnpackBuffer, 0);
        gl.PixelStore(PixelStoreParameter.UnpackAlignment, 4);
        gl.PixelStore(PixelStoreParameter.UnpackRowLength, 0);
        gl.ActiveTexture(TextureUnit.Texture0);
        gl.BindTexture(TextureTarget.Texture2D, handle);
        // The last frame may still be drawn with the old pixels. Another size gives the texture new memory, so that nobody waits for that.
        Fill(1, 1, null);
        Fill(size.Width, size.Height, (void*)pixels.GetPixels());
        ((GRContext)Home).ResetContext();

        void Fill(int width, int height, void* from) => gl.TexImage2D(TextureTarget.Texture2D, 0, InternalFormat.Rgba8, (uint)width, (uint)height, 0,
            PixelFormat.Rgba, PixelType.UnsignedByte, from);
    }

    public void DrawOn(SKCanvas canvas, float x, float y, SKSamplingOptions sampling, SKPaint paint)
    {
        if (texture != null)
            canvas.DrawImage(texture, x, y, sampling, paint);
        else
            canvas.DrawSurface(surface, x, y, sampling, paint);
    }

    public KeptPicture Share()
    {
        users++;
        return this;
    }

    public void Release()
    {
        if (--users > 0)
            return;
        texture?.Dispose();
        pixels?.Dispose();
        surface.Dispose();
    }
}
