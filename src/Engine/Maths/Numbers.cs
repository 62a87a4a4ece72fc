namespace Dova.Engine;

/// <summary>Small steps and mappings of plain numbers.</summary>
public static class Numbers
{
    public static float Clamp01(float value) => Math.Clamp(value, 0, 1);

    /// <summary>Between the two ends; beyond them the nearer end.</summary>
    public static float Lerp(float from, float to, float t) => from + (to - from) * Clamp01(t);

    /// <summary>Where the value lies between the ends, 0 to 1; 0 when the ends are one.</summary>
    public static float InverseLerp(float from, float to, float value) => from == to ? 0 : Clamp01((value - from) / (to - from));

    /// <summary>At most so far toward the target, and never past it.</summary>
    public static float MoveTowards(float current, float target, float farthest) =>
        MathF.Abs(target - current) <= farthest ? target : current + MathF.Sign(target - current) * farthest;

    /// <summary>Runs from 0 up to the length, again and again; negative values count on downwards.</summary>
    public static float Repeat(float value, float length) =>
        length > 0 ? Math.Clamp(value - MathF.Floor(value / length) * length, 0, length) : 0;

    /// <summary>Runs from 0 to the length and back.</summary>
    public static float PingPong(float value, float length) => length - MathF.Abs(Repeat(value, length * 2) - length);
}
