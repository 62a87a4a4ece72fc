using Dova.Engine;
using Dova.Engine.Interface;

namespace Brimlo.Internal;

/// <summary>Tells the author of a screen whether its promo box is as large as the publisher asks.</summary>
public sealed class PromoBoxResizer : Component
{
    /// <summary>The smallest box on a screen of the width beside it.</summary>
    const float MinLogicalSize = 140, BaselineWidth = 320;

    /// <summary>So much may be missing.</summary>
    const float Tolerance = 0.25f;

    static readonly Vector2 FallbackResolution = new(1440, 2960);

    /// <summary>Measures against <see cref="overrideRes"/> instead of the canvas.</summary>
    public bool overrideReferenceResolution;
    public Vector2 overrideRes = FallbackResolution;

    /// <summary>What <see cref="Recalculate"/> has found.</summary>
    public string Status { get; private set; } = "";

    /// <summary>Measures the box as it is now.</summary>
    public void Recalculate()
    {
        if (Transform.Rectangle is not { } box)
        {
            Status = "RectTransform not found";
            return;
        }
        var (reference, source) = overrideReferenceResolution ? (overrideRes, "override")
            : Owner.GetComponentInParent<CanvasScaler>() is { } scaler ? (scaler.ReferenceResolution, nameof(CanvasScaler))
            : (FallbackResolution, "fallback (1440×2960)");
        var needed = (int)MathF.Ceiling(reference.X * MinLogicalSize / BaselineWidth - Tolerance);
        var (width, height) = ((int)(box.Size.X + Tolerance), (int)(box.Size.Y + Tolerance));
        Status = $"Ref {reference.X}×{reference.Y} ({source}) | need ≥ {needed} px | current {width}×{height} px | "
            + (width < needed || height < needed ? "TOO SMALL" : "OK");
    }
}
