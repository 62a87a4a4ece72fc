using Dova.Engine;

namespace Panto.Tweening;

/// <summary>The eased value between a and b at progress t.</summary>
public delegate float EaseDelegate(float a, float b, float t);

/// <summary>Blends two values of a type along an ease.</summary>
public interface IInterpolator<T>
{
    void SetEase(Ease ease);

    /// <summary>The progress runs from 0 to 1, before the ease.</summary>
    T Evaluate(T a, T b, float t);
}

/// <inheritdoc/>
public abstract class Interpolator<T>(Ease ease) : IInterpolator<T>
{
    EaseDelegate easeFunction = TweenerCore.GetEaseFunction(ease);

    protected Interpolator() : this(Ease.InOutSine) { }

    public void SetEase(Ease ease) => easeFunction = TweenerCore.GetEaseFunction(ease);

    public T Evaluate(T a, T b, float t) => Evaluate(a, b, t, easeFunction);

    protected abstract T Evaluate(T a, T b, float t, EaseDelegate easeFunction);
}

/// <summary>The curves of the tweens.</summary>
public static class TweenerCore
{
    /// <summary>Linear for an unknown ease.</summary>
    public static EaseDelegate GetEaseFunction(Ease ease) => (a, b, t) => a + (b - a) * Easing.At(ease, t);
}

/// <summary>Blends numbers.</summary>
public sealed class FloatInterpolator : Interpolator<float>
{
    protected override float Evaluate(float a, float b, float t, EaseDelegate easeFunction) => easeFunction(a, b, t);
}

/// <summary>Blends each axis alike.</summary>
public sealed class Vector2Interpolator : Interpolator<Vector2>
{
    protected override Vector2 Evaluate(Vector2 a, Vector2 b, float t, EaseDelegate easeFunction) =>
        new(easeFunction(a.X, b.X, t), easeFunction(a.Y, b.Y, t));
}

/// <summary>Blends each axis alike.</summary>
public sealed class Vector3Interpolator : Interpolator<Vector3>
{
    protected override Vector3 Evaluate(Vector3 a, Vector3 b, float t, EaseDelegate easeFunction) =>
        new(easeFunction(a.X, b.X, t), easeFunction(a.Y, b.Y, t), easeFunction(a.Z, b.Z, t));
}

/// <summary>Blends each channel alike.</summary>
public sealed class ColorInterpolator : Interpolator<Color>
{
    protected override Color Evaluate(Color a, Color b, float t, EaseDelegate easeFunction) =>
        new(easeFunction(a.R, b.R, t), easeFunction(a.G, b.G, t), easeFunction(a.B, b.B, t), easeFunction(a.A, b.A, t));
}
