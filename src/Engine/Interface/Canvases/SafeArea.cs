namespace Dova.Engine.Interface;

/// <summary>A component beside a <see cref="SafeArea"/> that keeps more of the screen free, such as for a banner. In pixels.</summary>
public interface IMarginsProvider
{
    float LeftMargin { get; }
    float BottomMargin { get; }
    float RightMargin { get; }
    float TopMargin { get; }

    /// <summary>Names the area that it serves, which it tells when a margin changes.</summary>
    void SetLayoutGroup(SafeArea group);
}

/// <summary>Keeps its element inside the part of the screen that no notch or rounded corner covers.</summary>
[Companion(typeof(RectTransform))]
public sealed class SafeArea : Component
{
    /// <summary>Distance to the edges of that part.</summary>
    public Edges Margin;

    /// <summary>Pixels of the screen for a length in units of the canvas.</summary>
    public float ToPixels(float units) => units * (Owner.GetComponentInParent<Canvas>()?.ScaleFactor ?? 1);

    /// <summary>Takes over changed margins.</summary>
    public void Refresh()
    {
        var screen = new Vector2(Screen.Width, Screen.Height);
        var free = Screen.SafeArea;
        foreach (var component in Owner.ComponentList)
            if (component is IMarginsProvider margins && component.Enabled)
                free = new Edges(margins.LeftMargin, margins.BottomMargin, margins.RightMargin, margins.TopMargin).Inset(free);
        var element = Transform.Rectangle!;
        element.AnchorMin = free.Min / screen;
        element.AnchorMax = free.Max / screen;
        element.OffsetMin = new Vector2(Margin.Left, Margin.Bottom);
        element.OffsetMax = -new Vector2(Margin.Right, Margin.Top);
    }

    protected internal override void OnEnable()
    {
        foreach (var component in Owner.ComponentList)
            (component as IMarginsProvider)?.SetLayoutGroup(this);
        Screen.Changed += Refresh;
        Refresh();
    }

    protected internal override void OnDisable() => Screen.Changed -= Refresh;
}
