/*
 * Defines how one colour is laid over another and finds the blend for a BlendMode. ChannelBlend
 * splits a colour into channels and leaves the formulas for colour and alpha to its subclasses.
 * BlendModes keeps one shared instance of each, which works because they hold no state.
 */
using Dova.Engine;

namespace Dova.Tools.GradientTool;

/// <summary>
/// The values serve as indices into BlendModes.InOrder, so a new mode must go in the same place in
/// both lists. AlphaBlend is 0 and thus the default of a new gradient layer.
/// </summary>
public enum BlendMode
{
    AlphaBlend, Add, Multiply, Screen, Overlay, Burn, Darken, Difference, Dodge, Divide, Exclusion, HardLight, Lighten, LinearBurn,
    LinearDodge, LinearLight, SoftLight, Subtract, VividLight,
}

/// <summary>A way to lay one colour over another.</summary>
public interface IBlendMode
{
    Color Blend(Color baseColor, Color blendColor);
}

/// <summary>Treats red, green and blue alike.</summary>
public abstract class ChannelBlend : IBlendMode
{
    /// <summary>
    /// Keeps divisors away from zero in the blends that divide.
    /// </summary>
    protected const float LeastDivisor = 0.01f;

    public Color Blend(Color baseColor, Color blendColor) => new(
        Channel(baseColor.R, blendColor.R, blendColor.A),
        Channel(baseColor.G, blendColor.G, blendColor.A),
        Channel(baseColor.B, blendColor.B, blendColor.A),
        Alpha(baseColor.A, blendColor.A));

    /// <summary>
    /// Covers part of what is still open: 0.5 over 0.5 gives 0.75.
    /// </summary>
    protected static float Stacked(float below, float above) => Numbers.Lerp(below, 1, above);

    /// <summary>
    /// Moves towards the larger alpha and never lowers it: 0.5 over 0.2 gives 0.35, 0.5 over 0.8
    /// stays 0.8.
    /// </summary>
    protected static float Raised(float below, float above) => Numbers.Lerp(below, Math.Max(below, above), above);

    /// <summary>Of the base channel b and the blend channel s, with the blend colour's alpha as it was given.</summary>
    protected abstract float Channel(float b, float s, float alpha);

    /// <summary>
    /// GradientSettings.ColorAt replaces the result with its ground's alpha, and Channel is not
    /// given the base alpha, so this has no effect on the pictures painted there.
    /// </summary>
    protected abstract float Alpha(float below, float above);
}

public static class BlendModes
{
    static readonly IBlendMode[] InOrder =
    [
        new AlphaBlend(), new AddBlend(), new MultiplyBlend(), new ScreenBlend(), new OverlayBlend(),
        new BurnBlend(), new DarkenBlend(), new DifferenceBlend(), new DodgeBlend(), new DivideBlend(),
        new ExclusionBlend(), new HardLightBlend(), new LightenBlend(), new LinearBurnBlend(), new LinearDodgeBlend(),
        new LinearLightBlend(), new SoftLightBlend(), new SubtractBlend(), new VividLightBlend(),
    ];

    public static IBlendMode Of(BlendMode mode) => InOrder[(int)mode];
}
