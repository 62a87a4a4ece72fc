using Dova.Engine;

namespace Dova.Tracks;

static class Polyline
{
    /// <summary>Fills in how far each point is from the first, and gives the whole length; none with fewer than two points.</summary>
    public static float? Measure(List<Vector3> points, List<float> distances)
    {
        distances.Clear();
        if (points.Count < 2)
        {
            Log.Warning("Not enough points for path calculation.");
            return null;
        }
        distances.Add(0);
        for (var i = 1; i < points.Count; i++)
            distances.Add(distances[^1] + Vector3.Distance(points[i - 1], points[i]));
        return distances[^1];
    }

    /// <summary>Distances from one to the other, both included, evenly and at most a step apart.</summary>
    public static IEnumerable<float> Stations(float from, float to, float step)
    {
        var count = Math.Max(1, (int)MathF.Ceiling((to - from) / step));
        return Enumerable.Range(0, count + 1).Select(i => from + (to - from) * i / count);
    }
}
