using Dova.Engine;
using Dova.Engine.Tweening;

namespace Dova.TweenExtensions;

/// <summary>Something that templates can play.</summary>
public abstract class TweenBehaviour : Component
{
    public abstract void Play();

    public abstract void ResetState();
}

/// <summary>Lets an object pop up or shrink, the same in all directions.</summary>
public sealed class UniformScaleTween : TweenBehaviour
{
    /// <summary>The component's own object when left out.</summary>
    public Transform? target;
    public float from;
    public float to;
    public float duration;
    public float delay;
    public Ease ease = Ease.OutQuad;
    Vector3 initialScale;

    /// <summary>Jumps to the first size at once, also when the growth waits.</summary>
    public override void Play()
    {
        if (!Enabled)
            return;
        target!.LocalScale = new Vector3(from);
        target.TweenLocalScale(new Vector3(to), duration).SetEase(ease).SetDelay(delay);
    }

    public override void ResetState() => target!.LocalScale = initialScale;

    protected override void OnCreate()
    {
        target ??= Transform;
        initialScale = target.LocalScale;
    }

    protected override void OnDisable() => ResetState();
}
