using Dova.Engine;
using Dova.Engine.Rendering;
using Dova.Helpers;

namespace Dova.World;

/// <summary>The stars of a clear night and the flare of a low sun. The lowest quality has neither.</summary>
static class SkyLights
{
    /// <summary>Farther than any track leads, so that the camera is always among the stars.</summary>
    const float Far = 20_000;

    const float HighestFlare = 16, BrightestStarrySky = 0.25f, MostClouds = 0.5f;

    public static void Add(SceneObject root, Theme theme, SunLight sun)
    {
        var sky = new SceneObject("Sky lights", root);
        sky.AddComponent<SceneObjectQualitySwitcher>(switcher => switcher.activeQualityLevels = [1, 2]);
        var zenith = theme.Sky.Zenith;
        if (theme.Sky.Overcast <= MostClouds && Math.Max(zenith.R, Math.Max(zenith.G, zenith.B)) < BrightestStarrySky)
            AddStars(new SceneObject("Stars", sky) { IsStatic = true });
        // Light that is more blue than red comes from the moon.
        if (theme.DiscHeight is > 0 and < HighestFlare && theme.SunColor.R > theme.SunColor.B)
            AddFlare(new SceneObject("Flare", sky), sun);
    }

    static void AddStars(SceneObject stars)
    {
        stars.Transform.Rotation = Rotations.Euler(-90, 0, 0);
        stars.AddComponent<MeshRenderer>(r => (r.Materials, r.Shadows) = ([new Material("stars") { Order = -100 }], ShadowCasting.Off));
        stars.AddComponent<StarsCreator>(field =>
        {
            (field.count, field.radius, field.capAngle) = (2400, Far, 95);
            // Most are faint, a few stand out.
            field.intensityCurve = AnimationCurve.Through(new(0, 0.15f), new(0.8f, 0.6f), new(1, 2.4f));
        });
    }

    static void AddFlare(SceneObject flare, SunLight sun)
    {
        flare.Transform.Position = sun.TowardsDisc * Far;
        flare.AddComponent<LensFlareRaycastOcclusion>(fade => (fade.maxDistance, fade.intensityLerpSpeed) = (150, 8));
    }
}
