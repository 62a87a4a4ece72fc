/*
 * Tells where each curve starts along a track and which curve holds a distance.
 * GetOrBuildCurveOffsets checks the kept sums against the present lengths and rebuilds them if
 * they differ; FindCurveAtGlobalZ searches them by halving. Callers get the kept array itself and
 * must not write to it.
 */
using System.Runtime.CompilerServices;

namespace Weftline;

/// <summary>Where each curve of a racetrack starts, summed up once for as long as the lengths stay.</summary>
public static class RacetrackOffsetsCache
{
    static readonly ConditionalWeakTable<Racetrack, float[]> entries = [];

    public static float[] GetOrBuildCurveOffsets(Racetrack? track)
    {
        if (track == null || track.Curves.Count == 0)
            return [0];
        if (entries.TryGetValue(track, out var known) && IsCurrent(known, track.Curves))
            return known;
        // Lengths of 50, 30 and 20 give 0, 50 and 80.
        var offsets = new float[track.Curves.Count];
        for (var i = 1; i < offsets.Length; i++)
            offsets[i] = offsets[i - 1] + track.Curves[i - 1].Length;
        entries.AddOrUpdate(track, offsets);
        return offsets;
    }

    /// <summary>The curve that holds the distance, and its index. A distance outside the track gives the first or last curve.</summary>
    public static (RacetrackCurve? Curve, int Index) FindCurveAtGlobalZ(Racetrack? track, float globalZ, float[]? offsets = null)
    {
        if (track == null || track.Curves.Count == 0)
            return (null, -1);
        offsets ??= GetOrBuildCurveOffsets(track);
        var curves = track.Curves;
        int low = 0, high = curves.Count - 1;
        // Both ends of a curve belong to it, so on a border the curve tried first wins: with
        // starts 0, 50 and 80, both 50 and 80 give curve 1.
        while (low <= high)
        {
            var middle = (low + high) / 2;
            if (globalZ < offsets[middle])
                high = middle - 1;
            else if (globalZ > offsets[middle] + curves[middle].Length)
                low = middle + 1;
            else
                return (curves[middle], middle);
        }
        return globalZ <= 0 ? (curves[0], 0) : (curves[^1], curves.Count - 1);
    }

    public static void Invalidate(Racetrack track) => entries.Remove(track);

    static bool IsCurrent(float[] offsets, List<RacetrackCurve> curves)
    {
        if (offsets.Length != curves.Count)
            return false;
        // Exact comparison works because the same additions made the offsets. The last curve's
        // length isn't checked, as no offset depends on it.
        for (var i = 1; i < offsets.Length; i++)
            if (offsets[i] != offsets[i - 1] + curves[i - 1].Length)
                return false;
        return true;
    }
}
