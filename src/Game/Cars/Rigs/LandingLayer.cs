using Dova.Engine;
using Dova.Engine.Animation;

namespace Dova.Core.Cars;

/// <summary>Lets a rider give way to a landing: the weight of an animator's layer follows a curve, the more the harder he came down.</summary>
sealed class LandingLayer(Animator? animator, AnimationCurve curve, int layer = LandingLayer.Index)
{
    public const int Index = 2;

    float strength, speed, progress;

    public bool IsPlaying { get; private set; }

    /// <summary>A landing during a landing doesn't begin anew; a harder one makes the rest stronger.</summary>
    /// <param name="speeds">How fast it plays after the softest landing and after one of strength 1.</param>
    public void Land(float newStrength, Vector2 speeds)
    {
        if (IsPlaying)
        {
            strength = Math.Max(strength, newStrength);
            return;
        }
        (IsPlaying, strength, progress, speed) = (true, newStrength, 0, Numbers.Lerp(speeds.X, speeds.Y, newStrength));
        Advance(0);
    }

    public void Advance(float seconds)
    {
        if (!IsPlaying)
            return;
        progress += seconds * speed;
        if (progress < curve.Duration)
            animator?.SetLayerWeight(layer, curve.Evaluate(progress) * strength);
        else
            Stop();
    }

    public void Stop()
    {
        if (IsPlaying)
            animator?.SetLayerWeight(layer, 0);
        IsPlaying = false;
    }
}
