/*
 * Holds the start and length of a stretch, and on request places its object at that start on the
 * track found among its parents.
 */
using Dova.Engine;
using Weftline;

namespace Dova.Core.Levels;

/// <summary>A stretch of the track on which something holds.</summary>
public class RacetrackArea : Component, IRacetrackRelative, IRacetrackArea
{
    /// <summary>Where it begins.</summary>
    public float position;
    public float length = 10;

    Racetrack? racetrack;

    public float TrackPosition => position;

    public float Length => length;

    public void PositionOnRacetrack()
    {
        racetrack ??= Owner.GetComponentInParent<Racetrack>(includeInactive: true);
        if (!Enabled || racetrack == null)
            return;
        // The clamped start is written back: on a track of 500, 520 becomes 500. The length is
        // left alone.
        position = Math.Clamp(position, 0, racetrack.Path.TotalLength);
        RacetrackUtil.PositionObjectOnRacetrack(Owner, racetrack, new Vector3(0, 0, position), Quaternion.Identity);
    }
}
