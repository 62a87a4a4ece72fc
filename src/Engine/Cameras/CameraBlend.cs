namespace Dova.Engine.Cameras;

/// <summary>How the picture passes from one virtual camera to another.</summary>
public sealed class CameraBlend
{
    /// <summary>What the names of the cameras' objects begin with; empty stands for any.</summary>
    public string From = "", To = "";

    /// <summary>0 cuts.</summary>
    public float Seconds;

    /// <summary>Share of the way over share of the time; without one the blend starts and ends gently.</summary>
    public AnimationCurve? Curve;

    static readonly AnimationCurve Gentle = AnimationCurve.Ease(0, 0, 1, 1);

    internal bool Fits(string from, string to) => from.StartsWith(From, StringComparison.Ordinal) && to.StartsWith(To, StringComparison.Ordinal);

    internal float Weight(float time) => time >= Seconds ? 1 : Numbers.Clamp01((Curve ?? Gentle).Evaluate(time / Seconds));
}
