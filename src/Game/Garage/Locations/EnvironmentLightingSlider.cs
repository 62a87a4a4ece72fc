using Dova.Engine;
using Dova.Engine.Rendering;

namespace Dova.Subscenes;

/// <summary>Blends the ambient light between two moods.</summary>
public sealed class EnvironmentLightingSlider : Component
{
    public Color startSkyColor = new(0, 0, 1), startEquatorColor = new(0, 1, 1), startGroundColor = new(0, 1, 0);
    public Color endSkyColor = new(1, 0, 0), endEquatorColor = new(1, 235 / 255f, 4 / 255f), endGroundColor = new(1, 0, 1);

    /// <summary>0 is the start, 1 the end.</summary>
    public float TransitionValue;

    protected override void OnUpdate()
    {
        if (SceneEnvironment.Current is not { } surroundings)
            return;
        surroundings.AmbientSkyColor = Color.Lerp(startSkyColor, endSkyColor, TransitionValue);
        surroundings.AmbientEquatorColor = Color.Lerp(startEquatorColor, endEquatorColor, TransitionValue);
        surroundings.AmbientGroundColor = Color.Lerp(startGroundColor, endGroundColor, TransitionValue);
    }
}
