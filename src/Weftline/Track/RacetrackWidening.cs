/*
 * Holds a left and a right width change, which path segments subtract, scale and add side by side
 * to blend the road's width along their length.
 */
namespace Weftline;

/// <summary>Extra width of the track in metres; negative narrows it.</summary>
public struct RacetrackWidening(float left, float right)
{
    public static readonly RacetrackWidening zero = default;

    public float Left = left;
    public float Right = right;

    public static RacetrackWidening operator +(RacetrackWidening a, RacetrackWidening b) => new(a.Left + b.Left, a.Right + b.Right);
    /// <summary>
    /// Gives a segment's change up to the next: from (1, 0) to (3, 1) it is (2, 1), so halfway
    /// along GetWidening yields (2, 0.5).
    /// </summary>
    public static RacetrackWidening operator -(RacetrackWidening a, RacetrackWidening b) => new(a.Left - b.Left, a.Right - b.Right);
    public static RacetrackWidening operator *(RacetrackWidening a, float k) => new(a.Left * k, a.Right * k);
    public static RacetrackWidening operator /(RacetrackWidening a, float k) => new(a.Left / k, a.Right / k);

    public readonly void CalcHash(IHasher hasher) => hasher.RoundedFloat(Left).RoundedFloat(Right);
}
