using Dova.Engine;
using Dova.Engine.Rendering;

namespace Dova.Camera;

/// <summary>Something that may stand between the camera and the player. While it does, he shines through it.</summary>
sealed class SightCover(SceneObject owner)
{
    const float LeastOpacity = 0.22f, FadeTime = 0.2f;

    /// <summary>What is so near to the camera fills the picture, and only its outlines would be left of it: there it is gone.</summary>
    const float GoneWithin = 2.2f, SeenFrom = 4.5f;

    /// <summary>Found anew each time: gates change the vehicle.</summary>
    readonly List<Renderer> renderers = [];

    float fade;

    public SceneObject Owner => owner;

    public bool IsFaded => fade > 0;

    /// <param name="distance">From the camera; far unless given.</param>
    public void Fade(bool hides, float distance = float.PositiveInfinity)
    {
        if (!hides && !IsFaded)
            return;
        if (!IsFaded)
        {
            renderers.Clear();
            owner.GetComponentsInChildren(renderers);
        }
        fade = Math.Clamp(fade + (hides ? 1 : -1) * Time.DeltaTime / FadeTime, 0, 1);
        var least = LeastOpacity * Numbers.InverseLerp(GoneWithin, SeenFrom, distance);
        foreach (var renderer in renderers)
            renderer.Opacity = 1 - (1 - least) * fade;
    }
}
