namespace Dova.Engine.Interface;

/// <summary>Places the children of its element. Widths come first, heights after them.</summary>
[Companion(typeof(RectTransform))]
public abstract class LayoutGroup : Component, ILayoutElement
{
    readonly List<RectTransform> children = [];
    LayoutSize width;
    LayoutSize height;

    [Authored] Edges padding;
    [Authored] Anchor childAlignment = Anchor.TopLeft;

    /// <summary>Room kept free at the sides.</summary>
    public Edges Padding
    {
        get => padding;
        set => Set(ref padding, value);
    }

    /// <summary>Where the children lie when they don't fill the element.</summary>
    public Anchor ChildAlignment
    {
        get => childAlignment;
        set => Set(ref childAlignment, value);
    }

    protected RectTransform Rectangle => Transform.Rectangle!;

    /// <summary>The active children that take part, in order; valid inside <see cref="Measure"/> and <see cref="Arrange"/>.</summary>
    protected List<RectTransform> Children => children;

    public LayoutSize GetLayoutSize(Axis axis) => axis == Axis.Horizontal ? width : height;

    /// <summary>Works out how long the group wants to be, from what its children want.</summary>
    protected abstract LayoutSize MeasureChildren(Axis axis);

    /// <summary>Gives the children their places and lengths along the axis.</summary>
    protected abstract void ArrangeChildren(Axis axis);

    protected internal override void OnEnable()
    {
        Rectangle.LayoutGroup = this;
        Layout.MarkElementOf(this);
    }

    protected internal override void OnDisable()
    {
        Layout.MarkElementOf(this);
        if (Rectangle.LayoutGroup == this)
            Rectangle.LayoutGroup = null;
    }

    internal void Measure(Axis axis)
    {
        CollectChildren();
        if (axis == Axis.Horizontal)
            width = MeasureChildren(axis);
        else
            height = MeasureChildren(axis);
    }

    internal void Arrange(Axis axis)
    {
        CollectChildren();
        ArrangeChildren(axis);
    }

    protected void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        Layout.MarkElementOf(this);
    }

    /// <summary>Puts a child at a distance from the left or upper side and gives it a length.</summary>
    protected static void Place(RectTransform child, Axis axis, float start, float length)
    {
        var at = (int)axis;
        var (min, max) = (child.AnchorMin, child.AnchorMax);
        min[at] = max[at] = axis == Axis.Horizontal ? 0 : 1;
        child.AnchorMin = min;
        child.AnchorMax = max;
        var size = child.SizeDelta;
        size[at] = length;
        child.SizeDelta = size;
        var position = child.AnchoredPosition;
        position[at] = axis == Axis.Horizontal ? start + size.X * child.Pivot.X : -start - size.Y * (1 - child.Pivot.Y);
        child.AnchoredPosition = position;
    }

    void CollectChildren()
    {
        children.Clear();
        var list = Owner.ChildList;
        for (var i = 0; i < list.Count; i++)
            if (list[i] is { IsActive: true, Life: LifeState.Alive, Transform.Rectangle: { } child }
                && list[i].GetComponent<LayoutElement>() is not { IgnoreLayout: true, Enabled: true })
                children.Add(child);
    }
}
