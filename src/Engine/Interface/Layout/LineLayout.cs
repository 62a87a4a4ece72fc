/*
 * Lines children up along one axis and fits them to the room across it. The inherited Measure
 * stores what MeasureChildren returns, and ArrangeChildren reads it back through GetLayoutSize, so
 * an axis must be measured before it is arranged. Both methods take each child's wish from SizeOf
 * and treat the axis named by Along differently from the other one. Row and Column supply just
 * that axis.
 */
namespace Dova.Engine.Interface;

/// <summary>Children one after the other along one axis.</summary>
public abstract class LineLayout : LayoutGroup
{
    [Authored] float spacing;
    [Authored] bool expandsWidth;
    [Authored] bool expandsHeight;
    [Authored] bool isReversed;

    /// <summary>Room between neighbours; negative lets them overlap.</summary>
    public float Spacing { get => spacing; set => Set(ref spacing, value); }

    /// <summary>Shares the room left over among all children, not only among the flexible ones.</summary>
    public bool ExpandsWidth { get => expandsWidth; set => Set(ref expandsWidth, value); }
    /// <summary>
    /// Across the line there is nothing to share: in a Row this stretches each child to the full
    /// inner height.
    /// </summary>
    public bool ExpandsHeight { get => expandsHeight; set => Set(ref expandsHeight, value); }

    /// <summary>The last child comes first.</summary>
    public bool IsReversed { get => isReversed; set => Set(ref isReversed, value); }

    protected abstract Axis Along { get; }

    protected override LayoutSize MeasureChildren(Axis axis)
    {
        var (min, preferred, flexible) = (0f, 0f, 0f);
        foreach (var child in Children)
        {
            var size = SizeOf(child, axis);
            if (axis == Along)
            {
                min += size.Min;
                preferred += size.Preferred;
                flexible += size.Flexible;
            }
            else
            {
                min = Math.Max(min, size.Min);
                preferred = Math.Max(preferred, size.Preferred);
                flexible = Math.Max(flexible, size.Flexible);
            }
        }
        // Padding and gaps go into both lengths, so arranging compares the total with the whole
        // element, not with the inner room. Three children have two gaps; without Math.Max an
        // empty line would count minus one.
        var extra = Padding.Sum(axis) + (axis == Along ? spacing * Math.Max(0, Children.Count - 1) : 0);
        return new LayoutSize(min + extra, preferred + extra, flexible);
    }

    protected override void ArrangeChildren(Axis axis)
    {
        var room = Rectangle.Size[(int)axis] - Padding.Sum(axis);
        if (axis != Along)
        {
            foreach (var child in Children)
            {
                var size = SizeOf(child, axis);
                // Math.Clamp throws if its lower bound exceeds the upper one. LayoutSize.Of raises
                // the preferred length to at least the minimum, which keeps the call valid.
                var length = size.Flexible > 0 ? Math.Max(room, size.Min) : Math.Clamp(room, size.Min, size.Preferred);
                Place(child, axis, Padding.Start(axis) + (room - length) * ChildAlignment.Part(axis), length);
            }
            return;
        }

        var total = GetLayoutSize(axis);
        var spread = room + Padding.Sum(axis);
        // Between the least and the preferred length all children shrink alike; beyond it the flexible ones grow.
        var shrink = total.Preferred > total.Min ? Math.Clamp((spread - total.Min) / (total.Preferred - total.Min), 0, 1) : 1;
        // Two children of 20 to 60, each with flexible 1, no gaps or padding: a length of 80 gives
        // shrink 0.5 and 40 each, a length of 150 gives grow 15 and 75 each.
        var grow = total.Flexible > 0 ? Math.Max(0, spread - total.Preferred) / total.Flexible : 0;
        var at = Padding.Start(axis);
        // With no growth, the alignment decides how much of the rest lies before the line. The
        // rest is negative when even the minimum doesn't fit: 30 for a minimum of 40 shifts a
        // centred line by -5, so it hangs over at both ends.
        if (grow == 0)
            at += (spread - Math.Min(total.Preferred, Math.Max(spread, total.Min))) * ChildAlignment.Part(axis);
        for (var i = 0; i < Children.Count; i++)
        {
            var child = Children[isReversed ? Children.Count - 1 - i : i];
            var size = SizeOf(child, axis);
            var length = size.Min + (size.Preferred - size.Min) * shrink + size.Flexible * grow;
            Place(child, axis, at, length);
            at += length + spacing;
        }
    }

    /// <summary>
    /// Measuring and arranging must both ask here: grow divides by the measured flexible sum, so
    /// the shares fill the room only if each child gives the same value again.
    /// </summary>
    LayoutSize SizeOf(RectTransform child, Axis axis)
    {
        var expands = axis == Axis.Horizontal ? expandsWidth : expandsHeight;
        var size = LayoutSize.Of(child, axis);
        return expands ? size with { Flexible = Math.Max(1, size.Flexible) } : size;
    }
}

/// <summary>Children side by side, the first at the left.</summary>
public sealed class Row : LineLayout
{
    protected override Axis Along => Axis.Horizontal;
}

/// <summary>Children below each other, the first on top.</summary>
public sealed class Column : LineLayout
{
    protected override Axis Along => Axis.Vertical;
}
