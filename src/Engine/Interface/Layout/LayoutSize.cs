using System.Runtime.InteropServices;

namespace Dova.Engine.Interface;

/// <summary>How long an element wants to be along one axis. A negative value leaves the answer to others.</summary>
public readonly record struct LayoutSize(float Min, float Preferred, float Flexible)
{
    /// <summary>No wish at all.</summary>
    public static readonly LayoutSize Open = new(-1, -1, -1);

    /// <summary>
    /// What the components of an element want together: the highest priority speaks, at the same priority the largest value.
    /// </summary>
    public static LayoutSize Of(RectTransform element, Axis axis)
    {
        var (min, preferred, flexible) = (0f, 0f, 0f);
        var (minBy, preferredBy, flexibleBy) = (int.MinValue, int.MinValue, int.MinValue);
        foreach (var component in CollectionsMarshal.AsSpan(element.Owner.ComponentList))
        {
            if (component is not ILayoutElement wish || !component.Enabled || component.Life != LifeState.Alive)
                continue;
            var size = wish.GetLayoutSize(axis);
            var priority = wish.LayoutPriority;
            Take(size.Min, priority, ref min, ref minBy);
            Take(size.Preferred, priority, ref preferred, ref preferredBy);
            Take(size.Flexible, priority, ref flexible, ref flexibleBy);
        }
        return new LayoutSize(min, Math.Max(min, preferred), flexible);

        static void Take(float value, int priority, ref float best, ref int bestBy)
        {
            if (value < 0 || priority < bestBy)
                return;
            best = priority > bestBy ? value : Math.Max(best, value);
            bestBy = priority;
        }
    }
}

/// <summary>A component that knows how large its element wants to be.</summary>
public interface ILayoutElement
{
    /// <summary>Where several components of an element answer, the highest priority counts.</summary>
    int LayoutPriority => 0;

    LayoutSize GetLayoutSize(Axis axis);
}
