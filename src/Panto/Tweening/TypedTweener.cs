using Dova.Engine;

namespace Panto.Tweening;

/// <summary>Moves a value of one type on real time: neither slow motion nor a pause holds it up.</summary>
public abstract class Tweener<T> : Tweener
{
    readonly Getter getter;
    readonly Setter setter;
    readonly T finalValue;
    readonly float duration;
    T initialValue = default!;
    double initialTime;

    internal Tweener(Getter getter, Setter setter, T finalValue, float duration)
    {
        this.getter = getter;
        this.setter = setter;
        this.finalValue = finalValue;
        this.duration = duration;
    }

    /// <summary>Reads the live value.</summary>
    public delegate T Getter();

    /// <summary>Writes the live value.</summary>
    public delegate void Setter(T value);

    protected abstract Interpolator<T> Interpolator { get; }

    /// <summary>Gentle at both ends unless this is called.</summary>
    public Tweener<T> SetEase(Ease ease)
    {
        Interpolator.SetEase(ease);
        return this;
    }

    /// <summary>Sets the id; null makes the tween its own.</summary>
    public new Tweener<T> SetId(object? newId)
    {
        base.SetId(newId);
        return this;
    }

    /// <summary>Starts, also anew, from the value of this moment.</summary>
    public override void Play()
    {
        initialValue = getter();
        initialTime = Time.RealNow;
        IsPlaying = true;
    }

    public override void Stop() => IsPlaying = false;

    internal override void Step()
    {
        if (!IsPlaying)
            return;
        var elapsed = (float)(Time.RealNow - initialTime);
        if (duration > 0 && elapsed <= duration)
        {
            setter(Interpolator.Evaluate(initialValue, finalValue, elapsed / duration));
            return;
        }
        IsPlaying = false;
        OnComplete();
    }

    protected override void OnComplete()
    {
        setter(finalValue);
        base.OnComplete();
    }
}

/// <summary>Moves a number.</summary>
public sealed class FloatTweener : Tweener<float>
{
    internal FloatTweener(Getter getter, Setter setter, float finalValue, float duration) : base(getter, setter, finalValue, duration) { }

    protected override Interpolator<float> Interpolator { get; } = new FloatInterpolator();
}

/// <summary>Moves a point in a plane.</summary>
public sealed class Vector2Tweener : Tweener<Vector2>
{
    internal Vector2Tweener(Getter getter, Setter setter, Vector2 finalValue, float duration) : base(getter, setter, finalValue, duration) { }

    protected override Interpolator<Vector2> Interpolator { get; } = new Vector2Interpolator();
}

/// <summary>Moves a point in space.</summary>
public sealed class Vector3Tweener : Tweener<Vector3>
{
    internal Vector3Tweener(Getter getter, Setter setter, Vector3 finalValue, float duration) : base(getter, setter, finalValue, duration) { }

    protected override Interpolator<Vector3> Interpolator { get; } = new Vector3Interpolator();
}

/// <summary>Changes a colour.</summary>
public sealed class ColorTweener : Tweener<Color>
{
    internal ColorTweener(Getter getter, Setter setter, Color finalValue, float duration) : base(getter, setter, finalValue, duration) { }

    protected override Interpolator<Color> Interpolator { get; } = new ColorInterpolator();
}
