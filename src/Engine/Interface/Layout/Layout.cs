namespace Dova.Engine.Interface;

/// <summary>
/// Brings rows, columns, grids and fitted elements up to date, once a frame after all late updates: first all widths, then all
/// heights, because a text is as high as its width allows.
/// </summary>
public static class Layout
{
    // Elements whose size listeners change the layout again settle within a few rounds; whatever doesn't goes on next frame.
    const int MostRounds = 8;

    static readonly List<RectTransform> Due = [];
    static readonly List<RectTransform> Resized = [];
    static RectTransform? current;

    static Layout() => App.Resetting += () =>
    {
        Due.Clear();
        Resized.Clear();
        current = null;
    };

    /// <summary>The element's own wishes, its children or its text have changed: it is arranged again in this frame.</summary>
    public static void Mark(RectTransform element)
    {
        RectTransform? root = null;
        for (var at = element; at != null && (at == element || at.HasLayout); at = at.Parent)
            if (at.HasLayout)
                root = at;
        if (root == null || root == current || root.IsLayoutDue)
            return;
        root.IsLayoutDue = true;
        Due.Add(root);
    }

    /// <summary>The same for the element that carries a component, once it has one.</summary>
    internal static void MarkElementOf(Component part)
    {
        if (part.Owner != null && part.Transform.Rectangle is { } element)
            Mark(element);
    }

    /// <summary>Arranges everything that is due, in all canvases, now.</summary>
    public static void Update()
    {
        for (var round = 0; round < MostRounds && Due.Count + Resized.Count > 0; round++)
        {
            for (var i = 0; i < Due.Count; i++)
            {
                var root = Due[i];
                root.IsLayoutDue = false;
                if (root.IsActiveAndEnabled)
                    Arrange(root);
            }
            Due.Clear();
            for (var i = 0; i < Resized.Count; i++)
                Resized[i].ReportSize();
            Resized.Clear();
        }
    }

    /// <summary>Arranges one element and everything below it now, due or not.</summary>
    public static void Rebuild(RectTransform element)
    {
        if (element.HasLayout)
            Arrange(element);
        RebuildBelow(element);
    }

    /// <summary>A layout arranges those that lie directly in it; one that lies in a plain element begins anew.</summary>
    static void RebuildBelow(RectTransform element)
    {
        var children = element.Owner.ChildList;
        for (var i = 0; i < children.Count; i++)
        {
            if (children[i] is not { IsActive: true, Transform.Rectangle: { } child })
                continue;
            if (child.HasLayout && !element.HasLayout)
                Arrange(child);
            RebuildBelow(child);
        }
    }

    static void Arrange(RectTransform element)
    {
        var outer = current;
        current = element;
        try
        {
            Measure(element, Axis.Horizontal);
            Arrange(element, Axis.Horizontal);
            Measure(element, Axis.Vertical);
            Arrange(element, Axis.Vertical);
        }
        finally
        {
            current = outer;
        }
    }

    internal static void MarkParent(RectTransform element)
    {
        if (element.Parent is { LayoutGroup: not null } parent)
            Mark(parent);
    }

    internal static void OnSizeStale(RectTransform element, bool isWatched)
    {
        if (element.HasLayout)
            Mark(element);
        if (isWatched && !Resized.Contains(element))
            Resized.Add(element);
    }

    static void Measure(RectTransform element, Axis axis)
    {
        if (!element.HasLayout)
            return;
        var children = element.Owner.ChildList;
        for (var i = 0; i < children.Count; i++)
            if (children[i] is { IsActive: true, Transform.Rectangle: { } child })
                Measure(child, axis);
        element.LayoutGroup?.Measure(axis);
    }

    static void Arrange(RectTransform element, Axis axis)
    {
        if (!element.HasLayout)
            return;
        element.Fitter?.Arrange(axis);
        element.LayoutGroup?.Arrange(axis);
        var children = element.Owner.ChildList;
        for (var i = 0; i < children.Count; i++)
            if (children[i] is { IsActive: true, Transform.Rectangle: { } child })
                Arrange(child, axis);
    }
}
