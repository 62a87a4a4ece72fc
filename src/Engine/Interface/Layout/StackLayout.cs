namespace Dova.Engine.Interface;

/// <summary>Children over each other, all as large as the element. It wants to be as large as the largest.</summary>
public sealed class StackLayout : LayoutGroup
{
    protected override LayoutSize MeasureChildren(Axis axis)
    {
        var (min, preferred, flexible) = (0f, 0f, 0f);
        foreach (var child in Children)
        {
            var size = LayoutSize.Of(child, axis);
            (min, preferred, flexible) = (Math.Max(min, size.Min), Math.Max(preferred, size.Preferred), Math.Max(flexible, size.Flexible));
        }
        return new LayoutSize(min + Padding.Sum(axis), preferred + Padding.Sum(axis), flexible);
    }

    protected override void ArrangeChildren(Axis axis)
    {
        foreach (var child in Children)
            Place(child, axis, Padding.Start(axis), Math.Max(0, Rectangle.Size[(int)axis] - Padding.Sum(axis)));
    }
}
