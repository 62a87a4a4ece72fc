/*
 * Turns an x across the template into its x on a widened track. Apply sends it through the left
 * zone, then the right. Each zone leaves x alone on its inner side, stretches it inside and shifts
 * it beyond by the whole growth.
 */
namespace Weftline;

/// <summary>Which zones of a template stretch where the track is wider; all outside them moves along.</summary>
public sealed class RacetrackWidenRanges : Component
{
    public Range Left;
    public Range Right;
    public float Y;

    public Ranges GetRanges() => new(Left, Right);

    /// <summary>A zone across the track from <paramref name="X0"/> to <paramref name="X1"/> that keeps a least width.</summary>
    public record struct Range(float X0, float X1, float MinWidth)
    {
        public static readonly Range zero = default;

        /// <summary>
        /// The ends move as points but MinWidth as a direction, so the matrix's translation leaves
        /// it alone.
        /// </summary>
        public readonly Range Transform(in Matrix4x4 matrix) => new(
            Vector3.Transform(new Vector3(X0, 0, 0), matrix).X,
            Vector3.Transform(new Vector3(X1, 0, 0), matrix).X,
            Vector3.TransformNormal(new Vector3(MinWidth, 0, 0), matrix).X);

        /// <summary>
        /// X1 stays fixed: with a zone from -4 to -2 and a growth of 1, -3 goes to -3.5 and -5 to
        /// -6.
        /// </summary>
        public readonly float AdjustLeft(float x, float adjustment)
        {
            if (x >= X1)
                return x;
            var width = X1 - X0;
            var growth = Growth(width, adjustment);
            return x <= X0 ? x - growth : X1 - (X1 - x) * (width + growth) / width;
        }

        public readonly float AdjustRight(float x, float adjustment)
        {
            if (x <= X0)
                return x;
            var width = X1 - X0;
            var growth = Growth(width, adjustment);
            return x >= X1 ? x + growth : X0 + (x - X0) * (width + growth) / width;
        }

        /// <summary>
        /// Narrowing stops at MinWidth, or at once if the zone is already narrower: width 4,
        /// MinWidth 3 and adjustment -2 give -1.
        /// </summary>
        readonly float Growth(float width, float adjustment) => MathF.Max(MathF.Min(width, MinWidth) - width, adjustment);
    }

    public record struct Ranges(Range Left, Range Right)
    {
        public static readonly Ranges zero = default;

        public readonly Ranges Transform(in Matrix4x4 matrix) => new(Left.Transform(matrix), Right.Transform(matrix));

        public readonly float Apply(float x, RacetrackWidening widening) =>
            Right.AdjustRight(Left.AdjustLeft(x, widening.Left), widening.Right);
    }
}
