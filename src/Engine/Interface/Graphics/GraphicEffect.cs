using SkiaSharp;

namespace Dova.Engine.Interface;

/// <summary>Changes how the graphic on the same element is drawn.</summary>
[Companion(typeof(RectTransform))]
public abstract class GraphicEffect : Component
{
    /// <summary>How much farther the graphic reaches beyond its rectangle.</summary>
    protected internal virtual float ReachOf(Vector2 size) => 0;

    /// <summary>Moves the graphic's points, in the element's space with y up.</summary>
    protected internal virtual Matrix3x2 Warp => Matrix3x2.Identity;

    /// <summary>Works on the finished picture of the graphic.</summary>
    protected internal virtual SKImageFilter? CreateFilter() => null;

    protected internal override void OnEnable()
    {
        Transform.Rectangle!.EffectCount++;
        Repaint();
    }

    protected internal override void OnDisable()
    {
        if (Transform.Rectangle is { } element)
            element.EffectCount--;
        Repaint();
    }

    protected void Change<T>(ref T field, T value)
    {
        field = value;
        Repaint();
    }

    void Repaint() => Owner?.GetComponent<Graphic>()?.Repaint();
}
