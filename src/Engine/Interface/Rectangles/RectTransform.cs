namespace Dova.Engine.Interface;

/// <summary>
/// The rectangle of an interface element. Anchors tie its sides to the parent's rectangle, the pivot is the point at which the
/// element's transform sits. All sizes are in units of the canvas, y runs up.
/// </summary>
public sealed class RectTransform : Component
{
    static readonly Vector2 Middle = new(0.5f, 0.5f);

    [Authored] Vector2 anchorMin = Middle;
    [Authored] Vector2 anchorMax = Middle;
    [Authored] Vector2 pivot = Middle;
    [Authored] Vector3 anchoredPosition;
    [Authored] Vector2 sizeDelta = new(100, 100);

    /// <summary>Lies in front of its siblings, whatever its place among them.</summary>
    public bool IsInFront;

    Vector2 size;
    bool isSizeStale = true;
    Action? sizeChanged;
    Vector2 reportedSize;

    /// <summary>Raised in the layout of a frame in which the size has become another one.</summary>
    public event Action SizeChanged
    {
        add
        {
            if (sizeChanged == null)
                reportedSize = Size;
            sizeChanged += value;
        }
        remove => sizeChanged -= value;
    }

    /// <summary>The lower left anchor, as a part of the parent's size.</summary>
    public Vector2 AnchorMin
    {
        get => anchorMin;
        set => Change(ref anchorMin, value);
    }

    /// <summary>The upper right anchor, as a part of the parent's size.</summary>
    public Vector2 AnchorMax
    {
        get => anchorMax;
        set => Change(ref anchorMax, value);
    }

    /// <summary>The point that stays where it is when the element turns or grows, as a part of its size.</summary>
    public Vector2 Pivot
    {
        get => pivot;
        set => Change(ref pivot, value);
    }

    /// <summary>From the anchors to the pivot.</summary>
    public Vector2 AnchoredPosition
    {
        get => new(anchoredPosition.X, anchoredPosition.Y);
        set => AnchoredPosition3D = new Vector3(value, anchoredPosition.Z);
    }

    /// <summary>The anchored position with its depth.</summary>
    public Vector3 AnchoredPosition3D
    {
        get => anchoredPosition;
        set
        {
            if (anchoredPosition == value)
                return;
            anchoredPosition = value;
            Transform.Invalidate();
        }
    }

    /// <summary>How much larger the element is than the distance between its anchors.</summary>
    public Vector2 SizeDelta
    {
        get => sizeDelta;
        set => Change(ref sizeDelta, value);
    }

    /// <summary>From the lower left anchor to the lower left corner.</summary>
    public Vector2 OffsetMin
    {
        get => AnchoredPosition - sizeDelta * pivot;
        set
        {
            var difference = value - OffsetMin;
            SizeDelta -= difference;
            AnchoredPosition += difference * (Vector2.One - pivot);
        }
    }

    /// <summary>From the upper right anchor to the upper right corner.</summary>
    public Vector2 OffsetMax
    {
        get => AnchoredPosition + sizeDelta * (Vector2.One - pivot);
        set
        {
            var difference = value - OffsetMax;
            SizeDelta += difference;
            AnchoredPosition += difference * pivot;
        }
    }

    /// <summary>Width and height, as anchors and size delta make them.</summary>
    public Vector2 Size
    {
        get
        {
            if (isSizeStale)
            {
                size = ParentSize * (anchorMax - anchorMin) + sizeDelta;
                isSizeStale = false;
            }
            return size;
        }
    }

    /// <summary>The rectangle in the element's own space, whose origin is the pivot.</summary>
    public Rect Rect
    {
        get
        {
            var extent = Size;
            return new Rect(-pivot.X * extent.X, -pivot.Y * extent.Y, extent.X, extent.Y);
        }
    }

    /// <summary>The element's parent, when that has a rectangle too.</summary>
    public RectTransform? Parent => Owner.Parent?.Transform.Rectangle;

    internal Vector3 LocalPosition
    {
        get => new Vector3(AnchorPoint, 0) + anchoredPosition;
        set => anchoredPosition = value - new Vector3(AnchorPoint, 0);
    }

    // What the element carries, kept here because every frame asks for it.
    internal Canvas? Canvas { get; set; }
    internal CanvasGroup? Group { get; set; }
    internal GraphicRaycaster? Raycaster { get; set; }
    internal RectMask? Mask { get; set; }
    internal Graphic? Graphic { get; set; }
    internal int EffectCount { get; set; }
    internal LayoutGroup? LayoutGroup { get; set; }
    internal ContentFitter? Fitter { get; set; }
    internal bool HasLayout => LayoutGroup != null || Fitter != null;
    internal bool IsLayoutDue { get; set; }

    Vector2 ParentSize => Parent?.Size ?? Vector2.Zero;

    /// <summary>Where the anchors hold the pivot, in the parent's space.</summary>
    Vector2 AnchorPoint
    {
        get
        {
            if (Parent is not { } parent)
                return Vector2.Zero;
            var extent = parent.Size;
            return extent * (anchorMin + (anchorMax - anchorMin) * pivot - parent.pivot);
        }
    }

    /// <summary>Lower left, upper left, upper right and lower right corner in the world, where a unit is a pixel of the screen.</summary>
    public void GetWorldCorners(Span<Vector3> corners)
    {
        GetLocalCorners(corners);
        ref readonly var toWorld = ref Transform.LocalToWorld;
        for (var i = 0; i < 4; i++)
            corners[i] = Vector3.Transform(corners[i], toWorld);
    }

    /// <summary>The same corners in the element's own space.</summary>
    public void GetLocalCorners(Span<Vector3> corners)
    {
        var rect = Rect;
        corners[0] = new Vector3(rect.X, rect.Y, 0);
        corners[1] = new Vector3(rect.X, rect.YMax, 0);
        corners[2] = new Vector3(rect.XMax, rect.YMax, 0);
        corners[3] = new Vector3(rect.XMax, rect.Y, 0);
    }

    /// <summary>The upright rectangle in the world that holds all four corners.</summary>
    public Rect WorldRect
    {
        get
        {
            Span<Vector3> corners = stackalloc Vector3[4];
            GetWorldCorners(corners);
            var min = Vector3.Min(Vector3.Min(corners[0], corners[1]), Vector3.Min(corners[2], corners[3]));
            var max = Vector3.Max(Vector3.Max(corners[0], corners[1]), Vector3.Max(corners[2], corners[3]));
            return new Rect(min.X, min.Y, max.X - min.X, max.Y - min.Y);
        }
    }

    /// <summary>A point of the screen, in pixels with y up, in the element's own space.</summary>
    public Vector2 ScreenToLocal(Vector2 point)
    {
        var local = Transform.InverseTransformPoint(new Vector3(point, Transform.Position.Z));
        return new Vector2(local.X, local.Y);
    }

    /// <summary>Whether a point of the screen lies on it, masks apart.</summary>
    public bool ContainsScreenPoint(Vector2 point) => Rect.Contains(ScreenToLocal(point));

    /// <summary>Gives one side a length, whatever the anchors are.</summary>
    public void SetSize(Axis axis, float length)
    {
        var delta = sizeDelta;
        var anchored = ParentSize * (anchorMax - anchorMin);
        delta[(int)axis] = length - anchored[(int)axis];
        SizeDelta = delta;
    }

    protected internal override void OnEnable() => Interface.Layout.MarkParent(this);

    protected internal override void OnDisable() => Interface.Layout.MarkParent(this);

    internal override void OnAttached() => Transform.Rectangle = this;

    internal override void EndLifetime()
    {
        base.EndLifetime();
        if (Transform.Rectangle == this)
            Transform.Rectangle = null;
    }

    internal void OnParentSet()
    {
        MakeSizeStale();
        Interface.Layout.MarkParent(this);
    }

    internal void OnSiblingsChanged() => Interface.Layout.MarkParent(this);

    internal void ReportSize()
    {
        var now = Size;
        if (now == reportedSize)
            return;
        reportedSize = now;
        sizeChanged?.Invoke();
    }

    void Change(ref Vector2 field, Vector2 value)
    {
        if (field == value)
            return;
        field = value;
        MakeSizeStale();
        Transform.Invalidate();
    }

    /// <summary>An element with a stale size has only such elements below it, so the walk ends at the first.</summary>
    void MakeSizeStale()
    {
        if (isSizeStale)
            return;
        isSizeStale = true;
        if (IsActiveAndEnabled)
            Interface.Layout.OnSizeStale(this, sizeChanged != null);
        var children = Owner.ChildList;
        for (var i = 0; i < children.Count; i++)
            if (children[i].Transform.Rectangle is { } child)
            {
                child.Transform.Invalidate();
                child.MakeSizeStale();
            }
    }
}

/// <summary>One of the two directions of a layout.</summary>
public enum Axis { Horizontal, Vertical }
