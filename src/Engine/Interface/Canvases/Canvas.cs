namespace Dova.Engine.Interface;

/// <summary>
/// Draws the interface elements below it. The topmost canvas of a tree covers the screen: there a unit of the world is a pixel,
/// y runs up. A canvas inside another can be lifted out of its place in the order.
/// </summary>
[Companion(typeof(RectTransform))]
public sealed class Canvas : Component
{
    static readonly List<Canvas> Live = [];
    static readonly List<Canvas> Sorted = [];
    static bool isOrderStale;

    [Authored] int sortOrder;
    [Authored] bool overrideSorting;

    static Canvas()
    {
        Attach();
        App.Resetting += () =>
        {
            Live.Clear();
            Sorted.Clear();
            BeforeDrawing = null;
            Attach();
        };

        static void Attach() => FrameLoop.Add(FramePhase.Layout, Layout.Update);
    }

    /// <summary>Raised in each frame when everything has its place, just before the canvases are drawn.</summary>
    public static event Action? BeforeDrawing;

    /// <summary>Canvases of higher order lie in front. Counts for topmost canvases and for those that override sorting.</summary>
    public int SortOrder
    {
        get => sortOrder;
        set
        {
            sortOrder = value;
            isOrderStale = true;
        }
    }

    /// <summary>A canvas inside another is sorted by its own order instead of its place in the tree.</summary>
    public bool OverrideSorting
    {
        get => overrideSorting;
        set
        {
            overrideSorting = value;
            isOrderStale = true;
        }
    }

    /// <summary>The topmost canvas above this one, or itself.</summary>
    public Canvas RootCanvas
    {
        get
        {
            var root = this;
            for (var at = Transform.Rectangle!.Parent; at != null; at = at.Parent)
                if (at.Canvas is { } canvas)
                    root = canvas;
            return root;
        }
    }

    /// <summary>No canvas lies above it.</summary>
    public bool IsRoot => RootCanvas == this;

    /// <summary>Pixels to a unit of this canvas.</summary>
    public float ScaleFactor => RootCanvas.Transform.LocalScale.X;

    /// <summary>The canvases that are drawn on their own, from back to front.</summary>
    internal static List<Canvas> InOrder
    {
        get
        {
            if (!isOrderStale)
                return Sorted;
            isOrderStale = false;
            Sorted.Clear();
            foreach (var canvas in Live)
            {
                if (!canvas.overrideSorting && !canvas.IsRoot)
                    continue;
                var at = Sorted.Count;
                while (at > 0 && Sorted[at - 1].sortOrder > canvas.sortOrder)
                    at--;
                Sorted.Insert(at, canvas);
            }
            return Sorted;
        }
    }

    internal static void RaiseBeforeDrawing() => BeforeDrawing?.Invoke();

    protected internal override void OnEnable()
    {
        Transform.Rectangle!.Canvas = this;
        Live.Add(this);
        isOrderStale = true;
        Screen.Changed += CoverScreen;
        CoverScreen();
    }

    protected internal override void OnDisable()
    {
        if (Transform.Rectangle is { } element && element.Canvas == this)
            element.Canvas = null;
        Live.Remove(this);
        // Sorting waits for the next drawing, and until then a canvas that went with its level would hold on to all of it.
        Sorted.Remove(this);
        isOrderStale = true;
        Screen.Changed -= CoverScreen;
    }

    protected internal override void OnParentChanged()
    {
        isOrderStale = true;
        CoverScreen();
    }

    internal void CoverScreen()
    {
        if (!IsRoot)
            return;
        var scale = GetComponent<CanvasScaler>()?.ScaleFor(Screen.Width, Screen.Height) ?? 1;
        var element = Transform.Rectangle!;
        var screen = new Vector2(Screen.Width, Screen.Height);
        element.AnchorMin = element.AnchorMax = element.Pivot = new Vector2(0.5f);
        element.SizeDelta = screen / scale;
        Transform.LocalPosition = new Vector3(screen / 2, 0);
        Transform.LocalScale = new Vector3(scale);
    }
}
