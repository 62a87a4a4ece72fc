namespace Dova.Engine.Interface;

/// <summary>Tells the layout around it how large the element wants to be. Negative values leave the answer to other components.</summary>
[Companion(typeof(RectTransform))]
public sealed class LayoutElement : Component, ILayoutElement
{
    [Authored] bool ignoreLayout;
    [Authored] Vector2 min = new(-1);
    [Authored] Vector2 preferred = new(-1);
    [Authored] Vector2 flexible = new(-1);
    [Authored] int layoutPriority = 1;

    /// <summary>The layout around it leaves the element where it is.</summary>
    public bool IgnoreLayout
    {
        get => ignoreLayout;
        set
        {
            if (ignoreLayout == value)
                return;
            ignoreLayout = value;
            Layout.MarkElementOf(this);
        }
    }

    /// <summary>It is never made smaller.</summary>
    public float MinWidth { get => min.X; set => Set(ref min.X, value); }
    public float MinHeight { get => min.Y; set => Set(ref min.Y, value); }

    /// <summary>What it gets while there is room.</summary>
    public float PreferredWidth { get => preferred.X; set => Set(ref preferred.X, value); }
    public float PreferredHeight { get => preferred.Y; set => Set(ref preferred.Y, value); }

    /// <summary>Its share of the room that is left over.</summary>
    public float FlexibleWidth { get => flexible.X; set => Set(ref flexible.X, value); }
    public float FlexibleHeight { get => flexible.Y; set => Set(ref flexible.Y, value); }

    /// <summary>Above 0 it speaks before the element's text or image.</summary>
    public int LayoutPriority
    {
        get => layoutPriority;
        set
        {
            layoutPriority = value;
            Layout.MarkElementOf(this);
        }
    }

    public LayoutSize GetLayoutSize(Axis axis) => new(min[(int)axis], preferred[(int)axis], flexible[(int)axis]);

    protected internal override void OnEnable() => Layout.MarkElementOf(this);

    protected internal override void OnDisable() => Layout.MarkElementOf(this);

    void Set(ref float field, float value)
    {
        if (field == value)
            return;
        field = value;
        Layout.MarkElementOf(this);
    }
}
