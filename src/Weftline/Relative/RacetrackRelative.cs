namespace Weftline;

/// <summary>Something that keeps a place in track space and can be put back there after the track changed.</summary>
public interface IRacetrackRelative
{
    void PositionOnRacetrack();
}

/// <summary>
/// Keeps its object at a place in track space. The distance runs along the curve above it, or along the whole path when there is none.
/// </summary>
public sealed class RacetrackRelative : Component, IRacetrackRelative
{
    public Vector3 position;
    public Quaternion rotation = Quaternion.Identity;

    public void PositionOnRacetrack()
    {
        if (Owner.GetComponentInParent<RacetrackCurve>(includeInactive: true) is { } curve)
        {
            position.Z = Math.Clamp(position.Z, 0, curve.Length);
            var track = curve.Track;
            var curves = track.Curves;
            if (curve.Index >= curves.Count)
                return;
            var z = position.Z;
            for (var i = 0; i < curve.Index; i++)
                z += curves[i].Length;
            RacetrackUtil.PositionObjectOnRacetrack(Owner, track, position with { Z = z }, rotation);
        }
        else if (Owner.GetComponentInParent<Racetrack>(includeInactive: true) is { } track)
        {
            position.Z = Math.Clamp(position.Z, 0, track.Path.TotalLength);
            RacetrackUtil.PositionObjectOnRacetrack(Owner, track, position, rotation);
        }
    }
}
