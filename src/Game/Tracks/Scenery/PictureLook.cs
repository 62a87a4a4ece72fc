using Dova.Engine;
using Dova.Engine.Rendering;

namespace Dova.World;

/// <summary>How a theme wants its light turned into a picture.</summary>
public sealed record PictureLook
{
    public float Exposure = 1;
    public float Saturation = 1.14f;
    public float Bloom = 0.12f;
    public float BloomThreshold = 1.1f;
    public float SunShafts = 0.12f;
    public float Vignette = 0.75f;

    public static PictureLook Of(PostProcessing effects) => new()
    {
        Exposure = effects.ToneMapping.Exposure,
        Saturation = effects.ToneMapping.Saturation,
        Bloom = effects.Bloom.Intensity,
        BloomThreshold = effects.Bloom.Threshold,
        SunShafts = effects.SunShafts.Intensity,
        Vignette = effects.Vignette.Intensity,
    };

    public void ApplyTo(PostProcessing effects)
    {
        (effects.ToneMapping.Exposure, effects.ToneMapping.Saturation) = (Exposure, Saturation);
        (effects.Bloom.Intensity, effects.Bloom.Threshold) = (Bloom, BloomThreshold);
        (effects.SunShafts.Intensity, effects.Vignette.Intensity) = (SunShafts, Vignette);
    }
}

/// <summary>Lends the game's effects a level's look. Effects of its own would shut out the camera, which blurs through the game's.</summary>
sealed class LevelPicture : Component
{
    public PictureLook Look = new();

    PostProcessing? effects;
    PictureLook? before;

    protected override void OnEnable()
    {
        if ((effects = PostProcessing.Current) == null)
            return;
        before = PictureLook.Of(effects);
        Look.ApplyTo(effects);
    }

    protected override void OnDisable()
    {
        if (effects != null)
            before!.ApplyTo(effects);
    }
}
