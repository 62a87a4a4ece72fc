/*
 * Checks the colour arithmetic of the gradient tool: first single blend modes on one pair of
 * colours, then a whole GradientSettings, whose layers are sampled at chosen points before and
 * after they are switched on.
 */
using Dova.Engine;
using Dova.Tools.GradientTool;

namespace Dova.Game.Tests;

/// <summary>
/// In most rows the mode's result is mixed with the base by the upper alpha. Multiply gives 0.2 ×
/// 0.8 = 0.16, and at alpha 0.5 the mix with 0.2 is 0.18. Alpha is not clamped: AlphaBlend at 2
/// gives 0.2 + 0.6 × 2 = 1.4. Zero divisors must stay finite: the 10.1 for Divide lies halfway
/// between 0.2 and 20.
/// </summary>
public sealed class GradientTests
{
    /// <summary>The base is half opaque.</summary>
    [Theory]
    [InlineData(BlendMode.AlphaBlend, 0.2f, 0.8f, 0, 0.2f, 0)]
    [InlineData(BlendMode.AlphaBlend, 0.2f, 0.8f, 2, 1.4f, 0)]
    [InlineData(BlendMode.Add, 1.2f, 0.8f, 0, 1, 0.5f)]
    [InlineData(BlendMode.Multiply, 0.2f, 0.8f, 0.5f, 0.18f, 0.5f)]
    [InlineData(BlendMode.Screen, 0.2f, 0.8f, 0.5f, 0.52f, 0.5f)]
    [InlineData(BlendMode.Overlay, 0.2f, 0.8f, 2, 0.32f, 2)]
    [InlineData(BlendMode.Burn, 0.6f, 0.8f, 0.5f, 0.55f, 0.75f)]
    [InlineData(BlendMode.Burn, 1, 0, 1, 1, 1)]
    [InlineData(BlendMode.Darken, 0.8f, 0.2f, 0.5f, 0.5f, 0.75f)]
    [InlineData(BlendMode.Difference, 0.8f, 0.2f, 1, 0.6f, 1)]
    [InlineData(BlendMode.Dodge, 0.005f, 1, 1, 0.5f, 0.5f)]
    [InlineData(BlendMode.Divide, 0.2f, 0, 0.5f, 10.1f, 0.5f)]
    [InlineData(BlendMode.Exclusion, 0.2f, 0.6f, 1, 0.56f, 1)]
    [InlineData(BlendMode.HardLight, 0.2f, 0.8f, 1, 0.68f, 1)]
    [InlineData(BlendMode.Lighten, 0.2f, 0.7f, 0.8f, 0.6f, 0.74f)]
    [InlineData(BlendMode.LinearBurn, 0.5f, 0.8f, 1, 0.3f, 1)]
    [InlineData(BlendMode.LinearDodge, 0.5f, 0.8f, 0.5f, 0.75f, 0.5f)]
    [InlineData(BlendMode.LinearLight, 0.2f, 0.8f, 1, 0.8f, 1)]
    [InlineData(BlendMode.SoftLight, 0.25f, 0.8f, 1, 0.4f, 1)]
    [InlineData(BlendMode.Subtract, 0.8f, 0.2f, 2, 0.4f, 2)]
    [InlineData(BlendMode.VividLight, 0.3f, 0.5f, 1, 0.3f, 0.5f)]
    [InlineData(BlendMode.VividLight, 0, 1, 1, 0, 0.5f)]
    public void Modes_blend(BlendMode mode, float below, float above, float alpha, float blended, float blendedAlpha)
    {
        var color = BlendModes.Of(mode).Blend(new Color(below, below, below, 0.5f), new Color(above, above, above, alpha));

        // One distance covers colour and alpha together, so an error in any channel fails the row.
        Assert.InRange(Vector4.Distance(new Vector4(blended, blended, blended, blendedAlpha), color.ToVector()), 0, 1e-4f);
    }

    [Fact]
    public void Layers_cover_their_own_area_once_switched_on()
    {
        var (red, blue) = (new Color(1, 0, 0), new Color(0, 0, 1));
        // The radial and rectangular layers are filled in but not yet switched on, so the first
        // check sees only the vertical gradient, whose second colour is at y = 0.
        var settings = new GradientSettings
        {
            verticalGradient = new Gradient(Color.Black, Color.White),
            radialGradients = [new() { gradient = new Gradient(red, red) }],
            rectangularGradients = [new() { gradient = new Gradient(blue, red), topLeft = new(50, 50) }],
        };
        Assert.Equal([Color.White, Color.Black], [settings.ColorAt(new(10, 0)), settings.ColorAt(new(50, 100))]);

        (settings.useRadialGradient, settings.useRectangularGradient) = (true, true);

        // At y = 0 the radial layer covers x = 10 but no longer x = 16, where the vertical white
        // shows again. The last point lies in the rectangle that starts at (50, 50).
        Assert.Equal([red, Color.White, blue], [settings.ColorAt(new(10, 0)), settings.ColorAt(new(16, 0)), settings.ColorAt(new(50, 100))]);
    }
}
