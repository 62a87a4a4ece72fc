using Dova.Engine;
using Dova.Engine.Rendering;

namespace Dova.Camera;

/// <summary>Something that may stand between the camera and the player. While it does, he shines through it.</summary>
sealed class SightCover(SceneObject owner)
{
    const float LeastOpacity = 0.22f, FadeTime = 0.2f;

    /// <summary>Found anew each time: gates change the vehicle.</summary>
    readonly List<Renderer> renderers = [];

    float fade;

    public SceneObject Owner => owner;

    public bool IsFaded => fade > 0;

    public void Fade(bool hides)
    {
        if (!hides && !IsFaded)
            return;
        if (!IsFaded)
        {
            renderers.Clear();
            owner.GetComponentsInChildren(renderers);
        }
        fade = Math.Clamp(fade + (hides ? 1 : -1) * Time.DeltaTime / FadeTime, 0, 1);
        foreach (var renderer in renderers)
            renderer.Opacity = 1 - (1 - LeastOpacity) * fade;
    }
}
