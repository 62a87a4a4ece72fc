namespace Dova.Engine.Interface;

/// <summary>Keeps its element inside the part of the screen that no notch or rounded corner covers.</summary>
[Companion(typeof(RectTransform))]
public sealed class SafeArea : Component
{
    /// <summary>Distance to the edges of that part.</summary>
    public Edges Margin;

    protected internal override void OnEnable()
    {
        Screen.Changed += Apply;
        Apply();
    }

    protected internal override void OnDisable() => Screen.Changed -= Apply;

    void Apply()
    {
        var screen = new Vector2(Screen.Width, Screen.Height);
        var element = Transform.Rectangle!;
        element.AnchorMin = Screen.SafeArea.Min / screen;
        element.AnchorMax = Screen.SafeArea.Max / screen;
        element.OffsetMin = new Vector2(Margin.Left, Margin.Bottom);
        element.OffsetMax = -new Vector2(Margin.Right, Margin.Top);
    }
}
