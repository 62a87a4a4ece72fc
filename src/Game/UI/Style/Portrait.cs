/*
 * Paints a face picture over a coloured backdrop, with an optional frame and shadow. Paint picks
 * the backdrop by the sprite's name, fills the shape with it, then clips the picture to that
 * shape. Kit.Face creates it with a width of 1.19 times its height.
 */
using Dova.Engine;
using Dova.Engine.Interface;
using SkiaSharp;

namespace Dova.UI.Style;

/// <summary>A rider's face in a slanted frame.</summary>
public sealed class Portrait : Image
{
    const float FrameWidth = 4.5f;

    /// <summary>Behind each face the colour that sets it off best.</summary>
    static readonly Dictionary<string, Color> Backdrops = new()
    {
        ["vex"] = Color.Rgb(0xFFC531), ["mika"] = Color.Rgb(0x5CE0C0), ["otto"] = Color.Rgb(0xFF9A6B), ["juno"] = Color.Rgb(0xFF7FA8),
        ["remy"] = Color.Rgb(0xB594FF),
    };
    static readonly Color UsualBackdrop = Color.Rgb(0x2BB7E8);

    [Authored] bool hasFrame = true;
    [Authored] Tone frame = Tone.Of(0xFFE98A, 0xFF9F1C);

    public bool HasFrame { get => hasFrame; set => Change(ref hasFrame, value); }

    public Tone Frame { get => frame; set => Change(ref frame, value); }

    protected override bool IsPlain => false;

    protected override float Reach => Depth.Raised.Drop + Depth.Raised.Blur;

    protected override void Paint(SKCanvas canvas, Vector2 size, Color tint)
    {
        using var shape = Brush.Box(new SKRect(0, 0, size.X, size.Y), hasFrame ? size.Y * 0.13f : 0);
        if (hasFrame)
        {
            canvas.Cast(shape, Depth.Raised);
            // The navy stroke is 16.2 wide and the frame 9, so a rim of 3.6 stays visible outside
            // the frame.
            canvas.Stroke(shape, Palette.Navy, FrameWidth * 3.6f);
            canvas.Stroke(shape, frame, FrameWidth * 2);
        }
        var face = OverrideSprite ?? Sprite;
        // Names must match in case too; an unlisted name or a missing sprite gets the usual
        // backdrop.
        var behind = Backdrops.GetValueOrDefault(face?.Name ?? "", UsualBackdrop);
        canvas.Fill(shape, new Tone(Color.Lerp(behind, Color.White, 0.3f), Color.Lerp(behind, Palette.Navy, 0.15f)));
        if (face == null)
            return;
        canvas.Save();
        canvas.ClipPath(shape, SKClipOperation.Intersect, true);
        // The picture is a square that may overhang the bottom, where the clip cuts it. At 119 by
        // 100 the extent is max(94, 102.3) = 102.3, placed at about (8.3, 8), so it ends near 110.
        var extent = Math.Max(size.Y * 0.94f, size.X * 0.86f);
        canvas.Translate((size.X - extent) / 2, size.Y * 0.53f - extent * 0.44f);
        PaintSprite(canvas, face, new Vector2(extent), tint);
        canvas.Restore();
    }
}
