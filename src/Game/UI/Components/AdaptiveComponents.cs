using Dova.Engine;
using Dova.Engine.Interface;

namespace Dova.UI;

/// <summary>Scales a canvas by its width on narrow screens and by its height on wide ones, as the screen is when it is made.</summary>
[Companion(typeof(CanvasScaler))]
public sealed class AdaptiveCanvasScaler : Component
{
    public float matchWidthMinAspectRatio;
    public float matchHeightMaxAspectRation;

    protected override void OnCreate()
    {
        var span = matchHeightMaxAspectRation - matchWidthMinAspectRatio;
        GetComponent<CanvasScaler>()!.Match = span == 0 ? 0 : Math.Clamp((Screen.AspectRatio - matchWidthMinAspectRatio) / span, 0, 1);
    }
}

/// <summary>Repeats a texture every so many units, whatever the size of its element.</summary>
public sealed class RawImageAdaptiveTiling : Component
{
    public RawImage? rawImage;
    public Vector2 tiling = Vector2.One;

    protected override void OnEnable()
    {
        Transform.Rectangle!.SizeChanged += Tile;
        Tile();
    }

    protected override void OnDisable() => Transform.Rectangle!.SizeChanged -= Tile;

    void Tile() => (rawImage ?? GetComponent<RawImage>())?.UvRect = Rect.Between(Vector2.Zero, Transform.Rectangle!.Size / tiling);
}
