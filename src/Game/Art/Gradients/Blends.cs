/*
 * Holds the formulas behind the blend modes, one class each, called channel by channel from
 * ChannelBlend.Blend. Most work out the full effect of s on b and then mix it in by alpha with
 * Lerp; a few scale s by alpha first. Results are clamped in some classes and not in others, so a
 * later layer may receive a base outside 0 to 1.
 */
using static Dova.Engine.Numbers;

namespace Dova.Tools.GradientTool;

public sealed class AlphaBlend : ChannelBlend
{
    protected override float Channel(float b, float s, float alpha) => s * alpha + b * (1 - alpha);
    protected override float Alpha(float below, float above) => 0;
}

public sealed class AddBlend : ChannelBlend
{
    /// <summary>
    /// Alpha scales s before the clamp, unlike in LinearDodgeBlend: b 0.8, s 0.6 and alpha 0.5 give
    /// 1 here and 0.9 there.
    /// </summary>
    protected override float Channel(float b, float s, float alpha) => Clamp01(b + s * alpha);
    protected override float Alpha(float below, float above) => below + above * (1 - below);
}

public sealed class MultiplyBlend : ChannelBlend
{
    protected override float Channel(float b, float s, float alpha) => alpha * (b * s) + b * (1 - alpha);
    protected override float Alpha(float below, float above) => Math.Max(below, above);
}

public sealed class ScreenBlend : ChannelBlend
{
    /// <summary>
    /// Multiplies the distances from white, so it only brightens: b 0.5, s 0.8 and alpha 0.5 give 1
    /// - 0.5 * 0.6 = 0.7.
    /// </summary>
    protected override float Channel(float b, float s, float alpha) => 1 - (1 - b) * (1 - s * alpha);
    protected override float Alpha(float below, float above) => Math.Max(below, above);
}

public sealed class OverlayBlend : ChannelBlend
{
    /// <summary>
    /// The base chooses between darkening and brightening. Both branches give s at b = 0.5, so
    /// there is no jump, and s = 0.5 leaves b as it is.
    /// </summary>
    protected override float Channel(float b, float s, float alpha) => Lerp(b, b < 0.5f ? 2 * b * s : 1 - 2 * (1 - b) * (1 - s), alpha);
    protected override float Alpha(float below, float above) => Math.Max(below, above);
}

public sealed class BurnBlend : ChannelBlend
{
    /// <summary>
    /// Not clamped: b 0.2 and s 0.5 give -0.6 at full alpha.
    /// </summary>
    protected override float Channel(float b, float s, float alpha) => Lerp(b, 1 - (1 - b) / Math.Max(s, LeastDivisor), alpha);
    protected override float Alpha(float below, float above) => Stacked(below, above);
}

public sealed class DarkenBlend : ChannelBlend
{
    protected override float Channel(float b, float s, float alpha) => Lerp(b, Math.Min(s, b), alpha);
    protected override float Alpha(float below, float above) => Stacked(below, above);
}

public sealed class DifferenceBlend : ChannelBlend
{
    /// <summary>
    /// A black s changes nothing and a white one inverts the base.
    /// </summary>
    protected override float Channel(float b, float s, float alpha) => Lerp(b, Math.Abs(s - b), alpha);
    protected override float Alpha(float below, float above) => Stacked(below, above);
}

public sealed class DodgeBlend : ChannelBlend
{
    /// <summary>
    /// Brightens by dividing by what s lacks to white: b 0.3 and s 0.5 give 0.6. A black base stays
    /// black even under white.
    /// </summary>
    protected override float Channel(float b, float s, float alpha) => Lerp(b, Math.Min(b / Math.Max(1 - s, LeastDivisor), 1), alpha);
    protected override float Alpha(float below, float above) => below;
}

public sealed class DivideBlend : ChannelBlend
{
    /// <summary>
    /// Can exceed 1: b 0.5 and s 0.24 give 2 at full alpha.
    /// </summary>
    protected override float Channel(float b, float s, float alpha) => Lerp(b, b / Math.Max(s + LeastDivisor, LeastDivisor), alpha);
    protected override float Alpha(float below, float above) => below;
}

public sealed class ExclusionBlend : ChannelBlend
{
    /// <summary>
    /// With s = 1 the base is inverted; with s = 0.5 every base becomes 0.5.
    /// </summary>
    protected override float Channel(float b, float s, float alpha) => Lerp(b, b + s - 2 * b * s, alpha);
    protected override float Alpha(float below, float above) => Stacked(below, above);
}

public sealed class HardLightBlend : ChannelBlend
{
    /// <summary>
    /// The formula of OverlayBlend with the choice made by s instead of b; the branches meet at s =
    /// 0.5, where b is unchanged.
    /// </summary>
    protected override float Channel(float b, float s, float alpha) => Lerp(b, s < 0.5f ? 2 * b * s : 1 - 2 * (1 - b) * (1 - s), alpha);
    protected override float Alpha(float below, float above) => Stacked(below, above);
}

public sealed class LightenBlend : ChannelBlend
{
    protected override float Channel(float b, float s, float alpha) => Lerp(b, Math.Max(b, s), alpha);
    protected override float Alpha(float below, float above) => Raised(below, above);
}

public sealed class LinearBurnBlend : ChannelBlend
{
    protected override float Channel(float b, float s, float alpha) => Lerp(b, Clamp01(b + s - 1), alpha);
    protected override float Alpha(float below, float above) => Raised(below, above);
}

public sealed class LinearDodgeBlend : ChannelBlend
{
    protected override float Channel(float b, float s, float alpha) => Lerp(b, Clamp01(b + s), alpha);
    protected override float Alpha(float below, float above) => Raised(below, above);
}

public sealed class LinearLightBlend : ChannelBlend
{
    /// <summary>
    /// s = 0.5 is neutral, and lower or higher values shift the base by twice the difference: b 0.4
    /// and s 0.7 give 0.8.
    /// </summary>
    protected override float Channel(float b, float s, float alpha) => Lerp(b, Clamp01(b + 2 * s - 1), alpha);
    protected override float Alpha(float below, float above) => Raised(below, above);
}

public sealed class SoftLightBlend : ChannelBlend
{
    /// <summary>
    /// Runs from b squared at s = 0 through b itself at 0.5 to the square root of b at 1, so a base
    /// of 0.25 moves between 0.0625 and 0.5.
    /// </summary>
    protected override float Channel(float b, float s, float alpha) =>
        Lerp(b, Clamp01(s < 0.5f ? 2 * b * s + b * b * (1 - 2 * s) : 2 * b * (1 - s) + MathF.Sqrt(b) * (2 * s - 1)), alpha);
    protected override float Alpha(float below, float above) => Raised(below, above);
}

public sealed class SubtractBlend : ChannelBlend
{
    protected override float Channel(float b, float s, float alpha) => Clamp01(b - s * alpha);
    protected override float Alpha(float below, float above) => Raised(below, above);
}

public sealed class VividLightBlend : ChannelBlend
{
    /// <summary>
    /// Alpha acts twice: it scales s inside the helper and then mixes the result with b.
    /// </summary>
    protected override float Channel(float b, float s, float alpha) => Lerp(b, CalculateVividLightComponent(b, s, alpha), alpha);
    protected override float Alpha(float below, float above) => below;

    static float CalculateVividLightComponent(float baseComponent, float blendComponent, float alpha)
    {
        var t = blendComponent * alpha;
        // Burns up to t = 0.5 and dodges above, both with doubled strength, and both give b at
        // 0.5. For example b 0.8 with t 0.25, and b 0.3 with t 0.75, each give 0.6.
        return Clamp01(t <= 0.5f
            ? 1 - (1 - baseComponent) / (Math.Max(t, LeastDivisor) * 2)
            : baseComponent / Math.Max(1 - (t - 0.5f) * 2, LeastDivisor));
    }
}
