/*
 * Collects the tweens once when created and rewinds them, then restarts them all on each Play.
 * Rewind and Play do nothing while the component is inactive or disabled.
 */
using Dova.Engine;
using Dova.Engine.Tweening;

namespace Dova.Helpers;

/// <summary>Plays all tweens on and below its object together, from their beginning.</summary>
public sealed class TweenPlayer : Component
{
    public bool createTweenOnPlay = true;
    List<TweenAnimation> tweenComponents = [];

    public void Rewind()
    {
        if (!IsActiveAndEnabled)
            return;
        foreach (var tween in tweenComponents)
            tween.Rewind();
    }

    public void Play()
    {
        if (!IsActiveAndEnabled)
            return;
        foreach (var tween in tweenComponents)
        {
            // Has to come before Restart, so that the restart acts on the newly created tween.
            if (createTweenOnPlay)
                tween.CreateTween();
            tween.Restart();
        }
    }

    protected override void OnCreate()
    {
        // Tweens added below the object later are not in this list and won't play.
        tweenComponents = Owner.GetComponentsInChildren<TweenAnimation>();
        Rewind();
    }
}
