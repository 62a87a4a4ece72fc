/*
 * Finds the next thing worth riding to ahead of a place on the track. The targets are gathered
 * once from the track's owner, grouped by their exact Z and sorted by it, so each search is a
 * binary search for a distance and then a walk through the few targets that share it. Flags and
 * positions are those of the moment of construction: a target that moves or appears later is not
 * noticed.
 */
using Weftline;

namespace Dova.Core.Levels;

/// <summary>Looks up a list of the track's targets that is made once, sorted by distance.</summary>
public sealed class BinarySearchRacetrackLocator(Racetrack racetrack) : IRacetrackLocator
{
    readonly TrackLocatorCachePoint[] cachedTrackPoints =
    [
        .. racetrack.Owner.GetComponentsInChildren<ILocatorTarget>().GroupBy(target => target.TrackPosition.Z).OrderBy(group => group.Key)
            .Select(group => new TrackLocatorCachePoint(group.Key,
                [.. group.Select(target => new TrackObjectCache(target.TrackPosition, target.LocatorFlags))])),
    ];

    public bool TryLocate(Vector3 searchStartTrackPoint, LocatorTargetFlags mask, out Vector3 trackPoint, out LocatorTargetFlags targetFlag)
    {
        (trackPoint, targetFlag) = (Vector3.Zero, LocatorTargetFlags.None);
        var next = FirstBeyond(searchStartTrackPoint.Z);
        if (next == cachedTrackPoints.Length)
            return false;
        var least = float.PositiveInfinity;
        foreach (var item in cachedTrackPoints[next].TrackObjects)
        {
            // On equal sideways distance the earlier one in the group stays, because only a
            // strictly smaller one replaces it.
            var sideways = MathF.Abs(item.TrackPosition.X - searchStartTrackPoint.X);
            if ((item.Flags & mask) == 0 || sideways >= least)
                continue;
            least = sideways;
            (trackPoint, targetFlag) = (item.TrackPosition, item.Flags);
        }
        // Still None if nothing at this distance matched the mask; later distances are not tried.
        return targetFlag != LocatorTargetFlags.None;
    }

    /// <summary>
    /// Index of the first group with Z strictly greater than z, or the array's length if there is
    /// none. With groups at 10, 20 and 30 and z = 20, it gives 2, so a target at the searcher's own
    /// distance is passed over.
    /// </summary>
    int FirstBeyond(float z)
    {
        int low = 0, high = cachedTrackPoints.Length;
        while (low < high)
        {
            var middle = (low + high) / 2;
            if (cachedTrackPoints[middle].Z > z)
                high = middle;
            else
                low = middle + 1;
        }
        return low;
    }

    readonly record struct TrackObjectCache(Vector3 TrackPosition, LocatorTargetFlags Flags);

    readonly record struct TrackLocatorCachePoint(float Z, TrackObjectCache[] TrackObjects);
}
