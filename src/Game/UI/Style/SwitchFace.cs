/*
 * Draws a switch from a single number, place, which runs from 0 for off to 1 for on. ShowOn sets
 * the goal and, when instant, place as well; otherwise OnUpdate moves place there over several
 * frames. Paint derives the track's light, the glyph and the knob from place, and takes focus and
 * press from the state that ShowState stores.
 */
using Dova.Engine;
using Dova.Engine.Canvas2D;
using Dova.Engine.Interface;
using SkiaSharp;

namespace Dova.UI.Style;

/// <summary>A track that lights up while its knob slides to the right.</summary>
public sealed class SwitchFace : Graphic, IToggleGraphic, IStateGraphic
{
    const float KnobPart = 0.55f;
    const float Overhang = 7;
    const float SlideSeconds = 0.12f;

    static readonly Sprite Check = Sprite.Load("ui/icons/glyph-check");
    static readonly Sprite Cross = Sprite.Load("ui/icons/glyph-close");

    bool isOn;
    float place;
    SelectableState state;

    protected override float Reach => Depth.Low.Drop + Depth.Low.Blur + Overhang;

    public void ShowState(SelectableState newState, bool isInstant)
    {
        Change(ref state, newState);
        CrossFadeAlpha(state == SelectableState.Disabled ? 0.5f : 1, isInstant ? 0 : SlideSeconds);
    }

    public void ShowOn(bool on, bool isInstant)
    {
        isOn = on;
        // OnUpdate does the rest from wherever the knob is, so a switch turned back halfway
        // reverses without a jump.
        if (!isInstant)
            return;
        place = on ? 1 : 0;
        Repaint();
    }

    protected override void OnUpdate()
    {
        var target = isOn ? 1 : 0;
        // Exact comparison works because the clamp below ends on exactly 0 or 1. Repainting stops
        // there.
        if (place == target)
            return;
        var step = Time.UnscaledDeltaTime / SlideSeconds;
        place = Math.Clamp(place + (isOn ? step : -step), 0, 1);
        Repaint();
    }

    protected override void Paint(SKCanvas canvas, Vector2 size, Color tint)
    {
        using var track = Brush.Box(new SKRect(0, 0, size.X, size.Y), Metrics.Radius);
        if (state == SelectableState.Selected)
            canvas.Focus(track);
        canvas.Fill(track, Tone.Of(0x060A22, 0x1A2354));
        canvas.Fill(track, Tone.Of(0x0F93C9, 0x2BD9FF).Fade(place));
        canvas.Stroke(track, Color.White.WithAlpha(0.18f + 0.27f * place), 2.5f);
        // The glyph sits on the side that the knob leaves free, and changes at the halfway point.
        if (place > 0.5f)
            Check.Draw(canvas, new Vector2(size.X * 0.3f, size.Y / 2), size.Y / 2, Palette.Navy);
        else
            Cross.Draw(canvas, new Vector2(size.X * 0.7f, size.Y / 2), size.Y / 2, Palette.DisabledText);

        var width = size.X * KnobPart;
        // Overlaps the track by 4 at either end: with a width of 100 the knob is 55 wide and its
        // left edge goes from -4 to 49.
        using var knob = Brush.Box(SKRect.Create(-4 + (size.X - width + 8) * place, -Overhang, width, size.Y + 2 * Overhang),
            Metrics.Radius);
        canvas.Cast(knob, Depth.Low);
        canvas.Fill(knob, new Tone(Color.Lerp(Color.Rgb(0xA4B0E4), Color.White, place),
            Color.Lerp(Color.Rgb(0x6E7BBA), Color.Rgb(0xC9D6FF), place)));
        if (state == SelectableState.Pressed)
            canvas.Fill(knob, Palette.Navy.WithAlpha(0.16f));
        canvas.InnerEdge(knob, 1);
    }
}
