using Dova.Engine.Baking;
using Dova.Engine.Rendering;
using SkiaSharp;

namespace Dova.Engine.Canvas2D;

/// <summary>
/// A picture for the interface, from an SVG file under "content", or from pixels. A vector picture is drawn once for each size in
/// which it stays.
/// </summary>
public sealed class Sprite : Asset
{
    const float TextureHeight = 256;

    readonly Dictionary<int, SKImage> drawn = [];
    readonly Lazy<SKPicture>? picture;
    readonly Lazy<SKImage>? image;
    PixelTexture? texture;

    /// <summary>How wide the sides are that keep their size when the picture is sliced: left, bottom, right, top.</summary>
    public Interface.Edges Border;

    static Sprite() => Assets.AddLoader(".svg", file => new Sprite(PictureRecipe.Of(file)));

    /// <summary>A sprite of pixels, each a unit.</summary>
    public Sprite(SKImage image) => this.image = new(image);

    /// <summary>A sprite of pixels that are fetched when they are first needed.</summary>
    public Sprite(Func<SKImage> load) => image = new(load);

    /// <summary>Read when it is first needed: most pictures of a screen's template are not, while the game starts.</summary>
    Sprite(PictureRecipe recipe) => picture = new(() => Read(recipe));

    /// <summary>What stands in for a missing file.</summary>
    Sprite() => picture = new(Blank);

    /// <summary>Its natural size in units.</summary>
    public Vector2 Size => image != null ? new(image.Value.Width, image.Value.Height) : new(Area.Width, Area.Height);

    SKRect Area => picture!.Value.CullRect;

    /// <summary>The sprite at a path under "content", without ending. A missing or broken one is reported and stays blank.</summary>
    public static Sprite Load(string path) => Assets.Require<Sprite>(path);

    /// <summary>The sprite for things in the world, drawn once.</summary>
    public PixelTexture Texture
    {
        get
        {
            if (texture != null)
                return texture;
            using var bitmap = SKBitmap.FromImage(Find(TextureHeight / Size.Y));
            texture = PixelTexture.FromBitmap(bitmap);
            texture.Wrap = TextureWrap.Clamp;
            return texture;
        }
    }

    /// <summary>Draws it around a point, as high as a length.</summary>
    public void Draw(SKCanvas canvas, Vector2 center, float height, Color tint)
    {
        using var filter = SKColorFilter.CreateBlendMode(tint.ToSkiaBytes(), SKBlendMode.Modulate);
        using var paint = new SKPaint { ColorFilter = filter };
        var scale = height / Size.Y;
        canvas.DrawImage(Find(canvas.TotalMatrix.ScaleX * scale),
            SKRect.Create(center.X - Size.X * scale / 2, center.Y - height / 2, Size.X * scale, height),
            new SKSamplingOptions(SKFilterMode.Linear), paint);
    }

    /// <summary>The pixels for drawing it at a scale.</summary>
    internal SKImage Find(float scale)
    {
        if (image != null)
            return image.Value;
        var width = Math.Clamp((int)MathF.Round(Size.X * scale), 1, 4096);
        if (!drawn.TryGetValue(width, out var found))
            drawn.Add(width, found = Draw(width, Math.Clamp((int)MathF.Round(Size.Y * scale), 1, 4096)));
        return found;
    }

    static SKPicture Read(PictureRecipe recipe)
    {
        try
        {
            return BakedArt.Load(recipe);
        }
        catch (ContentException e)
        {
            Log.Exception(e);
            return Blank();
        }
    }

    static SKPicture Blank()
    {
        using var recorder = new SKPictureRecorder();
        // A picture without any order has no size.
        using var clear = new SKPaint { Color = SKColors.Transparent };
        recorder.BeginRecording(SKRect.Create(1, 1)).DrawRect(SKRect.Create(1, 1), clear);
        return recorder.EndRecording();
    }

    SKImage Draw(int width, int height)
    {
        using var surface = SKSurface.Create(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        surface.Canvas.Scale(width / Size.X, height / Size.Y);
        surface.Canvas.Translate(-Area.Left, -Area.Top);
        surface.Canvas.DrawPicture(picture!.Value);
        return surface.Snapshot();
    }
}
