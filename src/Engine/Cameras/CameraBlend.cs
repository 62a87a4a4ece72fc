namespace Dova.Engine.Cameras;

/// <summary>How the picture passes from one virtual camera to another.</summary>
public sealed class CameraBlend
{
    /// <summary>Names of the cameras' objects; empty stands for any.</summary>
    public string From = "", To = "";

    /// <summary>0 cuts.</summary>
    public float Seconds;

    /// <summary>Share of the way over share of the time; without one the blend starts and ends gently.</summary>
    public AnimationCurve? Curve;

    static readonly AnimationCurve Gentle = AnimationCurve.Ease(0, 0, 1, 1);

    internal bool Fits(string from, string to) => (From.Length == 0 || From == from) && (To.Length == 0 || To == to);

    internal float Weight(float time) => time >= Seconds ? 1 : Numbers.Clamp01((Curve ?? Gentle).Evaluate(time / Seconds));
}
