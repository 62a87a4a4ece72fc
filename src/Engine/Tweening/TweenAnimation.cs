using Dova.Engine.Interface;

namespace Dova.Engine.Tweening;

/// <summary>What an authored tween changes.</summary>
public enum TweenKind { Move, Rotate, Scale, Fade }

/// <summary>A tween that a template is furnished with. Its end is a place, an angle, a scale or, in x, an opacity.</summary>
public sealed class TweenAnimation : Component
{
    /// <summary>What it changes.</summary>
    public TweenKind Kind = TweenKind.Scale;

    /// <summary>Where it ends.</summary>
    public Vector3 End = Vector3.One;

    /// <summary>Adds the end to where the object is.</summary>
    public bool IsRelative;

    /// <summary>Seconds of one round.</summary>
    public float Duration = 0.3f;

    /// <summary>Seconds before it begins.</summary>
    public float Delay;

    /// <summary>How it gets under way and comes to rest.</summary>
    public Ease Ease = Ease.OutQuad;

    /// <summary>Negative for ever.</summary>
    public int Loops = 1;

    /// <summary>Every second round leads back.</summary>
    public bool IsBackAndForth;

    /// <summary>Neither slow motion nor a standing game holds it up.</summary>
    public bool IsUnscaled;

    /// <summary>Begins anew each time it is switched on.</summary>
    public bool PlaysOnEnable;

    /// <summary>Null until it is made.</summary>
    public Tween? Tween { get; private set; }

    /// <summary>Makes the tween, at rest. One that is there already stays.</summary>
    public void CreateTween()
    {
        if (Tween != null)
            return;
        Tween = Build().SetDelay(Delay).SetEase(Ease).SetLoops(Loops, IsBackAndForth).SetTarget(this).Pause();
        if (IsUnscaled)
            Tween.SetUnscaled();
    }

    /// <summary>Plays it from its beginning, if it was made.</summary>
    public void Restart() => Tween?.Restart();

    /// <summary>Plays it on from where it is; makes it first if need be.</summary>
    public void PlayForward()
    {
        CreateTween();
        Tween!.Play();
    }

    /// <summary>Plays it back to its beginning, if it was made.</summary>
    public void PlayBackwards() => Tween?.PlayBackwards();

    /// <summary>Puts the object back to where it began.</summary>
    public void Rewind() => Tween?.Rewind();

    protected internal override void OnEnable()
    {
        if (!PlaysOnEnable)
            return;
        CreateTween();
        Restart();
    }

    protected internal override void OnDisable() => Tween?.Pause();

    Tween Build()
    {
        switch (Kind)
        {
            case TweenKind.Move when Transform.Rectangle is { } rectangle:
                var place = new Vector2(End.X, End.Y);
                return rectangle.TweenAnchoredPosition(IsRelative ? rectangle.AnchoredPosition + place : place, Duration);
            case TweenKind.Move:
                return Transform.TweenLocalPosition(IsRelative ? Transform.LocalPosition + End : End, Duration);
            case TweenKind.Rotate:
                return Transform.TweenLocalRotation(
                    IsRelative ? Transform.LocalRotation * Rotations.Euler(End) : Rotations.Euler(End), Duration);
            case TweenKind.Fade:
                return (GetComponent<CanvasGroup>() ?? Owner.AddComponent<CanvasGroup>()).TweenAlpha(End.X, Duration);
            default:
                return Transform.TweenLocalScale(IsRelative ? Transform.LocalScale * End : End, Duration);
        }
    }
}
