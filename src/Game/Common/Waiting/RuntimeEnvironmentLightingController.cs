/*
 * Scales the scene's ambient light by a multiplier while the scene runs. OnStart takes the current
 * environment and remembers the values that its ambient mode uses: one intensity for a sky, one
 * colour for flat light, three for a gradient. OnUpdate writes them back times LightMultiplier, so
 * other code dims or restores the light just by setting that field. Without an environment both do
 * nothing.
 */
using Dova.Engine;
using Dova.Engine.Rendering;

namespace Dova.Common;

/// <summary>Dims the ambient light that the scene had when it started.</summary>
public sealed class RuntimeEnvironmentLightingController : Component
{
    /// <summary>0 to 1.</summary>
    public float LightMultiplier = 1;

    SceneEnvironment? environment;
    float initialAmbientIntensity;
    Color initialAmbientLight, initialAmbientSkyColor, initialAmbientEquatorColor, initialAmbientGroundColor;

    protected override void OnStart()
    {
        environment = SceneEnvironment.Current;
        if (environment?.AmbientMode == AmbientMode.Sky)
            initialAmbientIntensity = environment.AmbientIntensity;
        else if (environment?.AmbientMode == AmbientMode.Flat)
            initialAmbientLight = environment.AmbientColor;
        else if (environment?.AmbientMode == AmbientMode.Gradient)
            (initialAmbientSkyColor, initialAmbientEquatorColor, initialAmbientGroundColor) =
                (environment.AmbientSkyColor, environment.AmbientEquatorColor, environment.AmbientGroundColor);
    }

    protected override void OnUpdate()
    {
        // The clamped value goes back into the field: whoever sets 1.5 reads 1 after the next
        // update.
        LightMultiplier = Math.Clamp(LightMultiplier, 0, 1);
        // Starts from the remembered value, not the current one, or the dimming would pile up: an
        // intensity of 2 at 0.5 stays at 1 instead of going 1, 0.5, 0.25.
        if (environment?.AmbientMode == AmbientMode.Sky)
            environment.AmbientIntensity = initialAmbientIntensity * LightMultiplier;
        else if (environment?.AmbientMode == AmbientMode.Flat)
            environment.AmbientColor = Dimmed(initialAmbientLight);
        else if (environment?.AmbientMode == AmbientMode.Gradient)
            (environment.AmbientSkyColor, environment.AmbientEquatorColor, environment.AmbientGroundColor) =
                (Dimmed(initialAmbientSkyColor), Dimmed(initialAmbientEquatorColor), Dimmed(initialAmbientGroundColor));
    }

    Color Dimmed(Color color) => Color.FromVector(color.ToVector() * LightMultiplier);
}
