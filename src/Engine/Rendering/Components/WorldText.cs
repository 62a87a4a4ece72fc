using Dova.Engine.Canvas2D;
using SkiaSharp;

namespace Dova.Engine.Rendering;

/// <summary>
/// A text that stands in the world, around its object and facing against the forward axis. Each change but of its opacity makes a new
/// texture, so it is for words that stay for a while.
/// </summary>
[ExecutionOrder(UpdateOrder.Following)]
[Companion(typeof(SpriteRenderer))]
public sealed class WorldText : Component, IRichText
{
    /// <summary>Pixels to the size of the letters; the widths of a look are in these too.</summary>
    const float FontSize = 96;

    /// <summary>Pixels; longer lines are broken.</summary>
    const float LongestLine = 2048;

    /// <summary>The typeface.</summary>
    public Font Font = Font.Display;

    /// <summary>Of the letters, in metres.</summary>
    public float Size = 1;

    (string Text, Font Font, Color Color, TextLook Look) drawn;
    SpriteRenderer renderer = null!;
    SKImage? picture;

    /// <inheritdoc/>
    [field: Authored] public string Text { get; set; } = "";

    /// <inheritdoc/>
    [field: Authored] public Color Color { get; set; } = Color.White;

    /// <inheritdoc/>
    [field: Authored] public TextLook FontMaterial { get; set; } = TextLook.Plain;

    protected internal override void OnCreate() => renderer = GetComponent<SpriteRenderer>()!;

    protected internal override void OnLateUpdate()
    {
        var wanted = (Text, Font, Color.WithAlpha(1), FontMaterial ?? TextLook.Plain);
        if (drawn != wanted)
        {
            Release();
            drawn = wanted;
            picture = string.IsNullOrEmpty(Text) ? null : Draw(drawn.Text, drawn.Font, drawn.Color, drawn.Look);
            renderer.Sprite = picture == null ? null : new Sprite(picture);
        }
        renderer.Size = (renderer.Sprite?.Size ?? default) * (Size / FontSize);
        renderer.Color = Color.White.WithAlpha(Color.A);
    }

    protected internal override void OnDisable() => Release();

    /// <summary>The picture of a text, for those who switch between a few.</summary>
    public static SKImage Draw(string text, Font font, Color color, TextLook look)
    {
        using var layout = new TextLayout();
        layout.Set(text, new TextFormat(font, FontSize) { Wraps = true });
        layout.Fit(new Vector2(LongestLine, float.PositiveInfinity));
        // Slanted letters lean out of their line box.
        var margin = look.Reach + FontSize * 0.25f;
        var size = layout.Size + new Vector2(margin * 2);
        using var surface = SKSurface.Create(new SKImageInfo((int)size.X, (int)size.Y, SKColorType.Rgba8888, SKAlphaType.Premul));
        layout.Draw(surface.Canvas, margin, margin, layout.Size.X, alignment: 0.5f, color, look);
        return surface.Snapshot();
    }

    void Release()
    {
        if (picture != null)
            renderer.Sprite?.Texture.Dispose();
        picture?.Dispose();
        (picture, drawn, renderer.Sprite) = (null, default, null);
    }
}
