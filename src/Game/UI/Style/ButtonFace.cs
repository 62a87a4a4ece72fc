/*
 * Paints a button and animates its press. ShowState takes the new state and restarts the motion
 * when the button goes down or comes up; OnUpdate advances it in unscaled time. Each step goes
 * through Move, which works out the pressure, repaints, shifts the content and swaps the letters'
 * colours for the disabled look. Paint depends on colours, state and pressure, the same three that
 * LooksLike compares, so anything new that Paint reads belongs there too.
 */
using Dova.Engine;
using Dova.Engine.Interface;
using SkiaSharp;

namespace Dova.UI.Style;

/// <summary>A button's body. It sinks under the finger and takes its content with it.</summary>
public sealed class ButtonFace : Graphic, IStateGraphic
{
    const float PressSeconds = 0.08f;
    const float ReleaseSeconds = 0.22f;
    const float Travel = 0.75f;
    const float DisabledOpacity = 0.75f;

    [Authored] ButtonColors colors = ButtonColors.Primary;

    /// <summary>
    /// The letters' own colours, held while the button is disabled. Being filled also tells Move
    /// that the dull ink is on.
    /// </summary>
    readonly List<(RichText Text, Color Ink)> inks = [];
    SelectableState state;
    /// <summary>
    /// 0 is up and 1 is down, though a release swings a little below 0. The second is the pressure
    /// at which the present motion began.
    /// </summary>
    float pressure, pressureBefore;

    /// <summary>How far the way down or up is done, 0 to 1.</summary>
    float progress = 1;

    /// <summary>What is written on the button.</summary>
    public RectTransform? Content;

    public ButtonColors Colors { get => colors; set => Change(ref colors, value); }

    protected override float Reach => Depth.Raised.Drop + Depth.Raised.Blur;

    bool IsDisabled => state == SelectableState.Disabled;

    bool IsDown => state == SelectableState.Pressed;

    public void ShowState(SelectableState newState, bool isInstant)
    {
        var wasDown = IsDown;
        state = newState;
        // Starts from the pressure reached so far, so a release halfway down doesn't jump. A
        // change such as highlighted to selected leaves the motion alone.
        if (wasDown != IsDown)
            (pressureBefore, progress) = (pressure, 0);
        Move(isInstant ? 1 : progress);
    }

    /// <summary>Takes other colours, for its letters too.</summary>
    public void Recolor(ButtonColors newColors)
    {
        Colors = newColors;
        // The saved colours are outdated now. With the list empty, Move saves the new ones and
        // puts the dull ink back on if the button is disabled.
        inks.Clear();
        var written = newColors.Write(Letters.Value);
        foreach (var text in Writing())
            (text.Color, text.FontMaterial) = (written.Color, written.Look);
        Move(progress);
    }

    protected override void OnUpdate()
    {
        // At 0.016 seconds a frame, a press takes 5 frames and a release 14.
        if (progress < 1)
            Move(Math.Min(1, progress + Time.UnscaledDeltaTime / (IsDown ? PressSeconds : ReleaseSeconds)));
    }

    protected override bool LooksLike(Graphic other) =>
        other is ButtonFace face && (face.colors, face.state, face.pressure) == (colors, state, pressure);

    protected override void Paint(SKCanvas canvas, Vector2 size, Color tint)
    {
        var shown = IsDisabled ? ButtonColors.Disabled : colors;
        var sunk = Metrics.ButtonLip * Travel * pressure;
        var lip = Metrics.ButtonLip - sunk;
        // Lowering the top by the sunk part moves the leaning side's upper corner left by sunk *
        // Slant. This way the lower corners stay where they are during a press.
        var slab = new SKRect(0, sunk, size.X - sunk * Metrics.Slant, size.Y);
        // The face ends a lip's height above the slab's bottom, where the left side has already
        // moved by lip * Slant. Fully pressed, a quarter of the lip still shows.
        var face = new SKRect(slab.Left + lip * Metrics.Slant, slab.Top, slab.Right, slab.Bottom - lip);
        using var slabShape = Brush.Box(slab, Metrics.Radius);
        using var faceShape = Brush.Box(face, Metrics.Radius);

        if (!IsDisabled)
            canvas.Cast(slabShape, Depth.Raised with { Opacity = Depth.Raised.Opacity * (1 - pressure) });
        if (state == SelectableState.Selected)
            canvas.Focus(slabShape);
        else
            canvas.Stroke(slabShape, Palette.Well.WithAlpha(0.8f), 7);
        canvas.Fill(slabShape, shown.Lip);
        canvas.Fill(faceShape, shown.Face);
        if (!IsDisabled)
            Shine(canvas, face, faceShape);
        canvas.InnerEdge(faceShape, IsDisabled ? 0.2f : 0.7f - 0.5f * pressure, 3.5f);
        if (state == SelectableState.Highlighted)
            canvas.Fill(faceShape, Color.White.WithAlpha(0.12f));
        if (pressure > 0)
            canvas.Fill(faceShape, Palette.Navy.WithAlpha(0.16f * pressure));
    }

    static void Shine(SKCanvas canvas, SKRect face, SKPath shape)
    {
        canvas.Save();
        canvas.ClipPath(shape, SKClipOperation.Intersect, true);
        // Places and widths follow from the height, so the shine looks the same on buttons of any
        // width: on a face 80 high, this band starts 100 from the right and is 32 wide.
        using var broad = Brush.Stripe(face.Right - face.Height * 1.25f, face.Height * 0.4f, face.Top, face.Bottom);
        using var thin = Brush.Stripe(face.Right - face.Height * 0.7f, face.Height * 0.13f, face.Top, face.Bottom);
        canvas.Fill(broad, Color.White.WithAlpha(0.13f));
        canvas.Fill(thin, Color.White.WithAlpha(0.13f));
        canvas.Restore();
    }

    void Move(float newProgress)
    {
        progress = newProgress;
        // OutBack runs past its goal before it settles, which gives the release its spring.
        pressure = IsDown
            ? float.Lerp(pressureBefore, 1, Easing.At(Ease.OutQuad, progress))
            : float.Lerp(pressureBefore, 0, Easing.At(Ease.OutBack, progress));
        Repaint();
        if (!Content.IsAlive())
            return;
        // Follows the middle of the face: half a lip above the button's middle at rest, a quarter
        // below it when fully pressed.
        Content.AnchoredPosition = new Vector2(0, Metrics.ButtonLip * (0.5f - Travel * pressure));
        if (Content.Owner.GetComponent<CanvasGroup>() is { } group)
            group.Alpha = IsDisabled ? DisabledOpacity : 1;
        // Swaps only when the list and the state disagree; otherwise a later step would save the
        // dull ink as a text's own colour.
        if (IsDisabled != (inks.Count > 0))
            ChangeInk();
    }

    /// <summary>Not the texts of badges, which have a plate of their own.</summary>
    IEnumerable<RichText> Writing() => Content!.Owner.GetComponentsInChildren<RichText>(includeInactive: true)
        .Where(text => text.Owner.Parent!.GetComponent<Plate>() == null);

    /// <summary>Letters for a bright face can't be read on the dull one.</summary>
    void ChangeInk()
    {
        if (IsDisabled)
            foreach (var text in Writing())
            {
                inks.Add((text, text.Color));
                text.Color = ButtonColors.Disabled.Ink;
            }
        else
            foreach (var (text, ink) in inks)
                text.Color = ink;
        if (!IsDisabled)
            inks.Clear();
    }
}
