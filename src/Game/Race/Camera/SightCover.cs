using Dova.Engine;
using Dova.Engine.Rendering;

namespace Dova.Camera;

/// <summary>Something that may stand between the camera and the player. While it does, he shines through it.</summary>
sealed class SightCover(SceneObject owner)
{
    const float LeastOpacity = 0.22f, FadeTime = 0.2f;

    /// <summary>What is so near to the camera fills the picture, and only its outlines would be left of it: there it is gone.</summary>
    const float GoneWithin = 2.2f, SeenFrom = 4.5f;

    /// <summary>From where on a tumbling thing beside the player is whole.</summary>
    const float WholeFrom = 3.4f;

    /// <summary>Found anew each time: gates change the vehicle. Hidden ones too: the dark spot below it comes back when it lands.</summary>
    readonly List<Renderer> renderers = [];

    float fade;

    public SceneObject Owner => owner;

    public bool IsFaded => fade > 0;

    /// <param name="distance">From the camera; far unless given.</param>
    /// <param name="tumbles">It may come at the camera faster than it would fade, so there it is gone at once, whatever it hides.</param>
    public void Fade(bool hides, float distance = float.PositiveInfinity, bool tumbles = false)
    {
        var least = tumbles ? 1 - Numbers.InverseLerp(GoneWithin, WholeFrom, distance) : 0;
        if (!hides && !IsFaded && least == 0)
            return;
        if (!IsFaded)
        {
            renderers.Clear();
            owner.GetComponentsInChildren(renderers, includeInactive: true);
        }
        fade = Math.Clamp(fade + (hides ? 1 : -1) * Time.DeltaTime / FadeTime, least, 1);
        var faintest = LeastOpacity * Numbers.InverseLerp(GoneWithin, SeenFrom, distance);
        foreach (var renderer in renderers)
            (renderer.Opacity, renderer.FadesAs) = (1 - (1 - faintest) * fade, owner);
    }
}
