using Dova.Engine;

namespace Dova.Tools.GradientTool;

public enum GradientDirection { Horizontal, Vertical }

/// <summary>A picture told in gradients: one from bottom to top, then round and square ones over it. Places are in percent of its sides.</summary>
public sealed class GradientSettings : Asset
{
    public Gradient verticalGradient = new();
    public bool useRadialGradient;
    public List<RadialGradientSettings> radialGradients = [];
    public bool useRectangularGradient;
    public List<RectangularGradientSettings> rectangularGradients = [];

    /// <summary>The colour at a place, counted from the top left. The picture is as opaque as its vertical gradient.</summary>
    public Color ColorAt(Vector2 place)
    {
        var ground = verticalGradient.Evaluate(1 - place.Y / 100);
        var color = ground;
        if (useRadialGradient)
            foreach (var layer in radialGradients)
                if (Vector2.Distance(place, layer.center) / layer.radius is >= 0 and <= 1 and var share)
                    color = BlendModes.Of(layer.blendMode).Blend(color, layer.gradient.Evaluate(share));
        if (useRectangularGradient)
            foreach (var layer in rectangularGradients)
                if ((place - layer.topLeft) / (layer.bottomRight - layer.topLeft) is { X: >= 0 and <= 1, Y: >= 0 and <= 1 } share)
                    color = BlendModes.Of(layer.blendMode)
                        .Blend(color, layer.gradient.Evaluate(layer.direction == GradientDirection.Horizontal ? share.X : share.Y));
        return color.WithAlpha(ground.A);
    }
}

public sealed class RadialGradientSettings
{
    public Gradient gradient = new();
    public Vector2 center;
    public float radius = 15;
    public BlendMode blendMode;
}

public sealed class RectangularGradientSettings
{
    public Gradient gradient = new();
    public Vector2 topLeft, bottomRight = new(100, 100);
    public GradientDirection direction;
    public BlendMode blendMode;
}

/// <summary>Marks an object whose shadow belongs in a light's mask.</summary>
public sealed class CookieMarker : Component;
