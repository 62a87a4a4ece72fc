/*
 * Holds a speed profile's settings as a plain value, so that a state between two profiles can be
 * stored and itself become the start of the next blend. CameraSpeedEffect makes such values from
 * profile assets and gives them to one BlendableCameraSpeedEffectProfile, which mixes them through
 * CameraSpeedEffectProfileBlendOp. The values are read when the struct is made, so later changes
 * to a profile's numbers do not reach a blend already under way.
 */
using Dova.Camera.Effects;
using Dova.Common.Blend;
using Dova.Common.Blend.BlendOps;
using Dova.Engine;

namespace Dova.Camera.CameraSpeedEffect;

/// <summary>The values of a profile, or of a place between two.</summary>
public struct CameraSpeedEffectProfileData(CameraSpeedEffectProfile profile)
{
    public bool UseWindEffect = profile.UseWindEffect;
    public bool UseRadialBlur = profile.UseRadialBlur;
    public float BlurMinSpeed = profile.BlurMinSpeed;
    public float BlurIntensity = profile.BlurIntensity;
    public float BlurDepth = profile.BlurDepth;
    public bool UseFOV = profile.UseFOV;
    public float FovAdditive = profile.FovAdditive;
    public Vector3 OffsetAdditive = profile.OffsetAdditive;
    /// <summary>
    /// The curve's value at its beginning; during a blend it is replaced by a mix of both curves.
    /// </summary>
    public float FovImpulse = profile.FovImpulse.Evaluate(0);
    /// <summary>
    /// The curve object is shared with the profile, not copied. It is null in a default struct,
    /// which therefore cannot be blended.
    /// </summary>
    public AnimationCurve FovCurve = profile.FovImpulse;
    public bool UseNoise = profile.UseNoise;
    public float NoiseMinSpeed = profile.NoiseMinSpeed;
    public float NoiseFadeInDamping = profile.NoiseFadeInDamping;
    public float NoiseFadeOutDamping = profile.NoiseFadeOutDamping;
    public float NoiseAmplitudeGain = profile.NoiseAmplitudeGain;
    public float NoiseFrequencyGain = profile.NoiseFrequencyGain;
    public bool UseChromaticAberration = profile.UseChromaticAberration;
    public float ChromaticAberrationIntensity = profile.ChromaticAberrationIntensity;
}

/// <summary>Mixes two profiles. What is on in either of them is on for nearly the whole way.</summary>
public sealed class CameraSpeedEffectProfileBlendOp : IBlendOp<CameraSpeedEffectProfileData>
{
    /// <summary>
    /// Flags cannot be mixed, so they change at a threshold near the end of the blend.
    /// </summary>
    readonly LerpOpBool bools = new(0.99f);
    readonly LerpOpFloat floats = new();
    readonly LerpOpVector3 vectors = new();

    /// <summary>
    /// Starts from a copy of b and replaces each field but FovCurve, which a blended value thus
    /// takes whole from its target. A new field has to be listed here too, or it would jump to the
    /// target's value at the first step. For FovImpulse, t serves twice: as the time at which both
    /// curves are read and as the weight between the two results, so at 0.5 both are read at 0.5
    /// and mixed half and half.
    /// </summary>
    public CameraSpeedEffectProfileData BlendOp(CameraSpeedEffectProfileData a, CameraSpeedEffectProfileData b, float t) => b with
    {
        UseWindEffect = bools.BlendOp(a.UseWindEffect, b.UseWindEffect, t),
        UseRadialBlur = bools.BlendOp(a.UseRadialBlur, b.UseRadialBlur, t),
        BlurMinSpeed = floats.BlendOp(a.BlurMinSpeed, b.BlurMinSpeed, t),
        BlurIntensity = floats.BlendOp(a.BlurIntensity, b.BlurIntensity, t),
        BlurDepth = floats.BlendOp(a.BlurDepth, b.BlurDepth, t),
        UseFOV = bools.BlendOp(a.UseFOV, b.UseFOV, t),
        FovAdditive = floats.BlendOp(a.FovAdditive, b.FovAdditive, t),
        OffsetAdditive = vectors.BlendOp(a.OffsetAdditive, b.OffsetAdditive, t),
        FovImpulse = floats.BlendOp(a.FovCurve.Evaluate(t), b.FovCurve.Evaluate(t), t),
        UseNoise = bools.BlendOp(a.UseNoise, b.UseNoise, t),
        NoiseMinSpeed = floats.BlendOp(a.NoiseMinSpeed, b.NoiseMinSpeed, t),
        NoiseFadeInDamping = floats.BlendOp(a.NoiseFadeInDamping, b.NoiseFadeInDamping, t),
        NoiseFadeOutDamping = floats.BlendOp(a.NoiseFadeOutDamping, b.NoiseFadeOutDamping, t),
        NoiseAmplitudeGain = floats.BlendOp(a.NoiseAmplitudeGain, b.NoiseAmplitudeGain, t),
        NoiseFrequencyGain = floats.BlendOp(a.NoiseFrequencyGain, b.NoiseFrequencyGain, t),
        UseChromaticAberration = bools.BlendOp(a.UseChromaticAberration, b.UseChromaticAberration, t),
        ChromaticAberrationIntensity = floats.BlendOp(a.ChromaticAberrationIntensity, b.ChromaticAberrationIntensity, t),
    };
}

/// <summary>
/// Fixes the blended type and adds nothing of its own. CameraSpeedEffect keeps a single instance:
/// UpdateParams gives it new ends, T moves it and Value yields the mix.
/// </summary>
public sealed class BlendableCameraSpeedEffectProfile(CameraSpeedEffectProfileData start, CameraSpeedEffectProfileData end, float t,
    IBlendOp<CameraSpeedEffectProfileData> blendOp) : Blendable<CameraSpeedEffectProfileData>(start, end, t, blendOp);
