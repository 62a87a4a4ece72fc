/*
 * Describes a slanted, rounded surface as a value and paints it. PlateStyle holds the choices and
 * offers presets; Plate keeps one style and the control's current state. Both are set through
 * Change, and Paint derives its layers from these two fields, the size and the tint. From back to
 * front they are shadow, focus ring, outline, fill, clipped decorations, veil and light edge.
 */
using Dova.Engine;
using Dova.Engine.Interface;
using SkiaSharp;

namespace Dova.UI.Style;

/// <summary>How a plate is made.</summary>
public readonly record struct PlateStyle(Tone Fill)
{
    /// <summary>
    /// These initialisers run only through the constructor: default(PlateStyle) has zero slant,
    /// radius and light.
    /// </summary>
    public float Slant { get; init; } = Metrics.Slant;
    public float Radius { get; init; } = Metrics.Radius;
    public Depth Depth { get; init; } = Depth.Raised;

    /// <summary>How strongly the upper edge catches the light.</summary>
    public float Light { get; init; } = 0.22f;

    /// <summary>A dark line around it.</summary>
    public float Outline { get; init; }
    public Color OutlineColor { get; init; } = Palette.Well.WithAlpha(0.8f);

    /// <summary>Rays behind the thing that it shows; the opacity of the brightest.</summary>
    public float Burst { get; init; }

    /// <summary>A coloured mark at the left side.</summary>
    public Color Accent { get; init; }

    public static readonly PlateStyle Panel = new(new Tone(Palette.Surface.WithAlpha(0.93f), Palette.Navy.WithAlpha(0.95f)));

    /// <summary>For small things over the scene: counters, the profile.</summary>
    public static readonly PlateStyle Glass =
        new(new Tone(Palette.Well.WithAlpha(0.82f), Palette.Navy.WithAlpha(0.86f))) { Depth = Depth.Low };

    public static readonly PlateStyle PopUp = new(Tone.Of(0x2C3A8C, 0x141C4E))
    {
        Slant = Metrics.TallSlant, Radius = Metrics.LargeRadius, Depth = Depth.Floating, Light = 0.4f,
        Outline = 4.5f, OutlineColor = Palette.Well,
    };

    /// <summary>
    /// Radius 23 is half of the 46 that Kit.Alert asks for as least width and height, so a single
    /// mark sits on a round plate.
    /// </summary>
    public static readonly PlateStyle Badge = new(Tone.Of(0xD6205E, 0xB4144F))
    {
        Slant = 0, Radius = 23, Depth = Depth.Low, Light = 0, Outline = 4, OutlineColor = Palette.Text,
    };

    /// <summary>
    /// Must stay below Badge, because static fields are initialised in the order they are written.
    /// Fill and low depth come from there.
    /// </summary>
    public static readonly PlateStyle Tag = Badge with { Slant = Metrics.Slant, Radius = 7, Light = 0.55f, Outline = 0 };

    /// <summary>The head of a window.</summary>
    public static readonly PlateStyle Title = new(ButtonColors.Primary.Face) { Light = 0.8f, Outline = 4.5f, OutlineColor = Palette.Well };

    /// <summary>A tile that shows one thing.</summary>
    public static PlateStyle Card(Tone fill) => new(fill) { Slant = Metrics.TallSlant, Light = 0.75f, Outline = 3.5f, Burst = 0.26f };
}

/// <summary>The surface behind everything that must be read. As the body of a control it shows what the control feels.</summary>
public sealed class Plate : Graphic, IStateGraphic
{
    [Authored] PlateStyle style = PlateStyle.Panel;

    SelectableState state;

    public PlateStyle Style { get => style; set => Change(ref style, value); }

    /// <summary>
    /// The widest of outline, focus ring and shadow. The ring counts even while the plate is not
    /// selected, so the result depends on the style alone: the ring takes 0 + 6 + 4 = 10, or 16 on
    /// a white plate.
    /// </summary>
    protected override float Reach =>
        Math.Max(Math.Max(style.Outline, FocusGap + Metrics.FocusWidth + Metrics.FocusEdge), style.Depth.Drop + style.Depth.Blur);

    float FocusGap => style.Fill == Tones.White ? Metrics.FocusWidth : 0;

    public void ShowState(SelectableState newState, bool isInstant) => Change(ref state, newState);

    protected override bool LooksLike(Graphic other) => other is Plate plate && (plate.style, plate.state) == (style, state);

    protected override void Paint(SKCanvas canvas, Vector2 size, Color tint)
    {
        var area = new SKRect(0, 0, size.X, size.Y);
        using var shape = Brush.Box(area, style.Radius, style.Slant);
        canvas.Cast(shape, style.Depth);
        if (state == SelectableState.Selected)
            canvas.Focus(shape, FocusGap);
        // The stroke straddles the edge and the fill then covers its inner half, so the width is
        // doubled: an outline of 4.5 is drawn 9 wide and leaves 4.5 outside. While selected, 2
        // remain outside, under the ring's colours.
        if (style.Outline > 0)
            canvas.Stroke(shape, style.OutlineColor, state == SelectableState.Selected ? 4 : style.Outline * 2);
        canvas.Fill(shape, new Tone(style.Fill.Top * tint, style.Fill.Bottom * tint));
        canvas.Save();
        canvas.ClipPath(shape, SKClipOperation.Intersect, true);
        if (style.Burst > 0)
            canvas.Burst(new Vector2(size.X / 2, size.Y * 0.41f), Math.Max(size.X, size.Y),
                new Tone(Color.White.WithAlpha(style.Burst), Color.White.WithAlpha(0.02f)));
        if (style.Accent.A > 0)
        {
            using var mark = Brush.Stripe(0, 12, 0, size.Y, style.Slant);
            canvas.Fill(mark, style.Accent);
        }
        canvas.Restore();
        // Selected gets no veil, since the focus ring already shows it.
        var veil = state switch
        {
            SelectableState.Highlighted => Color.White.WithAlpha(0.1f),
            SelectableState.Pressed => Palette.Navy.WithAlpha(0.25f),
            SelectableState.Disabled => Palette.Navy.WithAlpha(0.5f),
            _ => Color.Clear,
        };
        if (veil.A > 0)
            canvas.Fill(shape, veil);
        if (style.Light > 0)
            canvas.InnerEdge(shape, style.Light, 3);
    }
}
