using Dova.Engine;
using Dova.Tools.GradientTool;

namespace Dova.UI.Rewards;

/// <summary>A colour that sinks into night, a spot of light behind the prize and a glow from either side below.</summary>
static class RewardBackdrop
{
    public static GradientSettings Of(Color color) => new()
    {
        verticalGradient = new Gradient(Color.Rgb(0x0E1538), color),
        useRadialGradient = true,
        radialGradients =
        [
            Glow(0x2B8CFF, 0.55f, new(50, 45), 46),
            Glow(0xFF3D81, 0.35f, new(0, 100), 55),
            Glow(0xFF3D81, 0.35f, new(100, 100), 55),
        ],
    };

    static RadialGradientSettings Glow(uint color, float strength, Vector2 centre, float radius) => new()
    {
        gradient = new Gradient(Color.Rgb(color).WithAlpha(strength), Color.Rgb(color).WithAlpha(strength / 3), Color.Rgb(color).WithAlpha(0)),
        center = centre,
        radius = radius,
        blendMode = BlendMode.Screen,
    };
}
