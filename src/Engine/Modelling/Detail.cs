namespace Dova.Engine.Modelling;

/// <summary>
/// The share of the full triangle count that models are built with: 1 for what stands in front, less for what is further away.
/// It follows the work onto other threads.
/// </summary>
public static class Detail
{
    static readonly AsyncLocal<float?> share = new();

    public static float Share => share.Value ?? 1;

    public static T Reduced<T>(float share, Func<T> create)
    {
        var before = Detail.share.Value;
        Detail.share.Value = share;
        try
        {
            return create();
        }
        finally
        {
            Detail.share.Value = before;
        }
    }

    public static int Triangles(int full) => (int)(full * Share);

    public static int Segments(int full, int fewest) => Math.Max(Math.Min(full, fewest), (int)MathF.Round(full * MathF.Sqrt(Share)));

    /// <summary>Leaves out points of long curves; short paths keep their bevels.</summary>
    public static IReadOnlyList<T> Thinned<T>(IReadOnlyList<T> path)
    {
        var step = path.Count < 8 ? 1 : (int)MathF.Round(1 / MathF.Sqrt(Share));
        return step == 1 ? path : [.. path.Where((_, i) => i % step == 0 && i < path.Count - 1), path[^1]];
    }
}
