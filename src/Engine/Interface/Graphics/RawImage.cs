/*
 * Draws a texture as a shader that fills the element's rectangle. Each Paint gathers what the
 * drawing depends on into a Source and calls Prepare only when that differs from the one last
 * shown. Prepare fetches the picture again if the texture side changed, then rebuilds the shader
 * and paint. Release drops picture and shader and resets the remembered Source, so the next Paint
 * that draws starts afresh.
 */
using Dova.Engine.Canvas2D;
using Dova.Engine.Rendering;
using SkiaSharp;

namespace Dova.Engine.Interface;

/// <summary>Shows a texture: pixels, or what a camera draws. What lies outside of its coordinates repeats when the texture does.</summary>
public sealed class RawImage : Graphic
{
    const uint Texture2D = 0x0DE1;
    const uint Rgba8 = 0x8058;

    [Authored] Texture? texture;
    [Authored] Rect uvRect = new(0, 0, 1, 1);

    Source shown;
    SKImage? picture;
    SKShader? shader;
    SKPaint? paint;

    /// <summary>Without one it shows nothing.</summary>
    public Texture? Texture { get => texture; set => Change(ref texture, value); }

    /// <summary>The part of the texture that fills the rectangle, as parts of its size from the lower left corner.</summary>
    public Rect UvRect { get => uvRect; set => Change(ref uvRect, value); }

    /// <summary>A camera's picture is another one in each frame.</summary>
    protected internal override bool IsPlain => true;

    protected internal override void Paint(SKCanvas canvas, Vector2 size, Color tint)
    {
        // Prepare divides by both lengths, so an empty part must end here.
        if (uvRect.Width == 0 || uvRect.Height == 0)
            return;
        var source = new Source(texture, (texture as RenderTexture)?.Handle ?? 0, (texture as PixelTexture)?.Version ?? 0, Painter.Context,
            uvRect, size, tint);
        if (shown != source)
            Prepare(source);
        if (shader != null)
            canvas.DrawRect(0, 0, size.X, size.Y, paint);
    }

    protected internal override void OnDisable()
    {
        base.OnDisable();
        Release();
    }

    void Prepare(in Source source)
    {
        // A new size, tint or part of the texture keeps the picture and costs only a new shader; a
        // missing picture is tried again.
        if (picture == null || !shown.IsSamePicture(source))
        {
            Release();
            picture = texture switch
            {
                PixelTexture pixels => pixels.ToImage(),
                RenderTexture { Handle: not 0 } target when source.Context != null => Borrow(target, source.Context),
                _ => null,
            };
        }
        shown = source;
        shader?.Dispose();
        shader = null;
        if (picture == null || texture == null)
            return;
        var mode = texture.Wrap == TextureWrap.Repeat ? SKShaderTileMode.Repeat : SKShaderTileMode.Clamp;
        var filter = texture.Filter == TextureFilter.Nearest ? SKFilterMode.Nearest : SKFilterMode.Linear;
        // The length the whole texture would have on the canvas. For a 100 by 100 element showing
        // the part (0.5, 0, 0.5, 0.5) that is 200 by 200, moved by (-100, -100), which leaves the
        // lower right quarter in view. The vertical offset counts from the bottom because the
        // part's y runs up while the canvas's runs down.
        var (width, height) = (source.Size.X / uvRect.Width, source.Size.Y / uvRect.Height);
        var place = SKMatrix.CreateScaleTranslation(width / picture.Width, height / picture.Height, -uvRect.X * width,
            source.Size.Y - (1 - uvRect.Y) * height);
        shader = picture.ToShader(mode, mode, new SKSamplingOptions(filter), place);
        paint ??= new SKPaint { IsAntialias = true };
        paint.Shader = shader;
        // With a shader the paint's colour contributes only its opacity, so the tint's red, green
        // and blue go through the filter below.
        paint.ColorF = new SKColorF(1, 1, 1, source.Tint.A);
        var color = source.Tint.WithAlpha(1);
        paint.ColorFilter = color == Color.White ? null : SKColorFilter.CreateBlendMode(color.ToSkiaBytes(), SKBlendMode.Modulate);
    }

    static SKImage? Borrow(RenderTexture target, GRContext context)
    {
        // The image only borrows the texture: disposing it leaves the render target's own texture
        // in place.
        using var handle = new GRBackendTexture(target.Width, target.Height, false, new GRGlTextureInfo(Texture2D, target.Handle, Rgba8));
        return SKImage.FromTexture(context, handle, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888, SKAlphaType.Unpremul);
    }

    void Release()
    {
        shown = default;
        // It would keep the picture alive until the collector's thread frees it, which may not touch graphics memory.
        if (paint != null)
            paint.Shader = null;
        shader?.Dispose();
        picture?.Dispose();
        shader = null;
        picture = null;
    }

    readonly record struct Source(Texture? Texture, uint Handle, int Version, GRContext? Context, Rect Part, Vector2 Size, Color Tint)
    {
        public bool IsSamePicture(in Source other) =>
            Texture == other.Texture && Handle == other.Handle && Version == other.Version && Context == other.Context;
    }
}
