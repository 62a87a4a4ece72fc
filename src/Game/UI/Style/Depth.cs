namespace Dova.UI.Style;

/// <summary>The shadow that shows how high something lies.</summary>
public readonly record struct Depth(float Drop, float Blur, float Opacity)
{
    public static readonly Depth Flat = default;
    public static readonly Depth Low = new(6, 8, 0.35f);
    public static readonly Depth Raised = new(12, 18, 0.42f);
    public static readonly Depth Floating = new(28, 44, 0.55f);
}
