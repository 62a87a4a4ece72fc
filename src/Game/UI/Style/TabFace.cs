using Dova.Engine;
using Dova.Engine.Interface;
using SkiaSharp;

namespace Dova.UI.Style;

/// <summary>A field of a bar with several choices: raised while it is the chosen one, else only a line to its neighbour.</summary>
public sealed class TabFace : Graphic, IStateGraphic
{
    [Authored] bool isSelected;
    [Authored] bool hasDivider = true;

    /// <summary>What lies over it while it is the chosen one, and shows how the tab feels then.</summary>
    public TabFace? Raised;

    SelectableState state;

    public bool IsSelected { get => isSelected; set => Change(ref isSelected, value); }

    /// <summary>A line to the neighbour at the right.</summary>
    public bool HasDivider { get => hasDivider; set => Change(ref hasDivider, value); }

    protected override float Reach => Depth.Raised.Drop + Depth.Raised.Blur;

    public void ShowState(SelectableState newState, bool isInstant)
    {
        state = newState;
        Repaint();
        Raised?.ShowState(newState, isInstant);
    }

    protected override void Paint(SKCanvas canvas, Vector2 size, Color tint)
    {
        if (!isSelected)
        {
            if (hasDivider)
            {
                using var divider = Brush.Stripe(size.X - size.Y * Metrics.Slant - 2, 3, 26, size.Y - 22);
                canvas.Fill(divider, Palette.Line.WithAlpha(0.4f));
            }
            if (state is SelectableState.Normal or SelectableState.Disabled)
                return;
            using var field = Brush.Box(new SKRect(4, 6, size.X - 6, size.Y - 4), Metrics.Radius);
            canvas.Fill(field, Color.White.WithAlpha(state == SelectableState.Pressed ? 0.05f : 0.12f));
            if (state == SelectableState.Selected)
                canvas.Stroke(field, Color.White, Metrics.FocusWidth);
            return;
        }
        using var shape = Brush.Box(new SKRect(-6, 0, size.X + 6, size.Y), Metrics.LargeRadius);
        canvas.Cast(shape, Depth.Raised);
        if (state == SelectableState.Selected)
            canvas.Focus(shape);
        canvas.Fill(shape, Tone.Of(0xFFE06A, 0xFF9F1C));
        canvas.InnerEdge(shape, 0.8f);
    }
}
