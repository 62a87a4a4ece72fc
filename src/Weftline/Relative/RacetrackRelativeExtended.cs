/*
 * Places an object on a track by a position whose Z runs along the whole path or along one curve.
 * PositionOnRacetrack clamps Z, notes the matching distance from the start of the path in
 * lastKnownGlobalZ and has the object placed there. ConvertReferenceSpace goes through that global
 * distance to express the same place in another space. A curve above the object overrules the
 * chosen space, and both methods then set it to Auto.
 */
namespace Weftline;

/// <summary>What the distance of a relative object is measured along.</summary>
public enum RacetrackReferenceSpace { Auto, Track, Curve }

/// <summary>A <see cref="RacetrackRelative"/> whose distance can be measured along the track or any curve.</summary>
public sealed class RacetrackRelativeExtended : Component, IRacetrackRelative
{
    public Vector3 position;
    public Quaternion rotation = Quaternion.Identity;
    public RacetrackReferenceSpace referenceSpace;
    /// <summary>
    /// Used in Curve space only. When it is missing or no longer alive, PositionOnRacetrack picks
    /// the curve at the object's last known distance.
    /// </summary>
    public RacetrackCurve? curveOverride;

    /// <summary>Distance from the start of the path as last worked out; negative before that.</summary>
    public float lastKnownGlobalZ = -1;
    public bool repositionOnValidate;

    /// <summary>
    /// Setting this changes how position.Z is read, but not its value: 20 along the track becomes
    /// 20 along a curve. ConvertReferenceSpace adjusts the value too.
    /// </summary>
    public RacetrackReferenceSpace ReferenceSpace
    {
        get => referenceSpace;
        set => referenceSpace = value;
    }

    RacetrackCurve? ParentCurve => Owner.GetComponentInParent<RacetrackCurve>(includeInactive: true);
    Racetrack? ParentTrack => Owner.GetComponentInParent<Racetrack>(includeInactive: true);

    public void PositionOnRacetrack()
    {
        if (!IsInValidScene() || ParentTrack is not { Curves.Count: > 0 } track)
            return;
        var parentCurve = ParentCurve;
        if (parentCurve != null)
            referenceSpace = RacetrackReferenceSpace.Auto;
        switch (referenceSpace)
        {
            case RacetrackReferenceSpace.Curve:
                if (curveOverride.IsAlive() || AdoptCurve(track))
                    PlaceAlong(track, curveOverride!);
                break;
            case RacetrackReferenceSpace.Auto when parentCurve != null:
                PlaceAlong(track, parentCurve);
                break;
            // Auto gets here only without a curve above, since the case before has taken the
            // others.
            case RacetrackReferenceSpace.Auto or RacetrackReferenceSpace.Track:
                position.Z = Math.Clamp(position.Z, 0, track.Path.TotalLength);
                lastKnownGlobalZ = position.Z;
                RacetrackUtil.PositionObjectOnRacetrack(Owner, track, position, rotation);
                break;
        }
    }

    /// <summary>Measures the distance another way; the object stays where it is.</summary>
    public void ConvertReferenceSpace(RacetrackReferenceSpace newSpace)
    {
        var parentCurve = ParentCurve;
        var track = ParentTrack;
        // Under a curve the request ends in Auto. Z is not converted but taken as a distance along
        // that curve and clamped to it.
        if (newSpace != RacetrackReferenceSpace.Auto && parentCurve != null)
        {
            referenceSpace = RacetrackReferenceSpace.Auto;
            position.Z = Math.Clamp(position.Z, 0, parentCurve.Length);
            if (track != null && SafeCurveIndex(track, parentCurve) is >= 0 and var own)
                lastKnownGlobalZ = RacetrackOffsetsCache.GetOrBuildCurveOffsets(track)[own] + position.Z;
            return;
        }
        // Without curves there is no distance to convert, so only the space changes and Z stays.
        if (track is not { Curves.Count: > 0 })
        {
            referenceSpace = newSpace;
            return;
        }
        var offsets = RacetrackOffsetsCache.GetOrBuildCurveOffsets(track);
        // Must be worked out before Z and the space change, because it may be derived from both.
        var globalZ = ResolveGlobalZPreferCache(track);
        switch (newSpace)
        {
            case RacetrackReferenceSpace.Curve:
                var (curve, index) = RacetrackOffsetsCache.FindCurveAtGlobalZ(track, globalZ, offsets);
                if (curve == null)
                    return;
                curveOverride = curve;
                // With curves of 50, 30 and 20, a global 60 lies in the second one, and Z becomes
                // 60 - 50 = 10.
                position.Z = Math.Clamp(globalZ - offsets[index], 0, curve.Length);
                break;
            case RacetrackReferenceSpace.Track:
                position.Z = globalZ;
                break;
            case RacetrackReferenceSpace.Auto:
                // A parent curve that isn't among the track's curves has no offset, so Z falls
                // back to 0.
                position.Z = parentCurve == null ? globalZ
                    : SafeCurveIndex(track, parentCurve) is >= 0 and var k ? Math.Clamp(globalZ - offsets[k], 0, parentCurve.Length) : 0;
                break;
            default:
                return;
        }
        lastKnownGlobalZ = globalZ;
        referenceSpace = newSpace;
    }

    /// <summary>
    /// The remembered distance wins over position.Z, so after editing Z call PositionOnRacetrack
    /// before converting. It is clamped because the track may have become shorter since.
    /// </summary>
    internal float ResolveGlobalZPreferCache(Racetrack track) => lastKnownGlobalZ >= 0
        ? Math.Clamp(lastKnownGlobalZ, 0, track.Path.TotalLength)
        : GetGlobalZFromCurrentState(track, RacetrackOffsetsCache.GetOrBuildCurveOffsets(track));

    internal float GetGlobalZFromCurrentState(Racetrack track, float[] offsets)
    {
        var curve = referenceSpace switch
        {
            RacetrackReferenceSpace.Auto => ParentCurve,
            RacetrackReferenceSpace.Curve => curveOverride.OrNull() ?? ParentCurve,
            _ => null,
        };
        var z = position.Z;
        // Turns a curve's Z into a global one: 10 on a curve starting at 50 gives 60. Without a
        // curve of this track, Z is taken as global already.
        if (curve != null && SafeCurveIndex(track, curve) is >= 0 and var index)
            z = offsets[index] + Math.Clamp(z, 0, curve.Length);
        return Math.Clamp(z, 0, track.Path.TotalLength);
    }

    /// <summary>
    /// Trusts the curve's own Index only if the list really has that curve there, and searches the
    /// list otherwise. Gives -1 for a curve that isn't on the track.
    /// </summary>
    internal static int SafeCurveIndex(Racetrack track, RacetrackCurve curve)
    {
        var curves = track.Curves;
        return curve.Index >= 0 && curve.Index < curves.Count && curves[curve.Index] == curve ? curve.Index : curves.IndexOf(curve);
    }

    internal bool IsInValidScene() => Owner.IsAlive() && Owner.Scene is { IsLoaded: true };

    /// <summary>Takes the curve under the object's present place.</summary>
    bool AdoptCurve(Racetrack track)
    {
        var offsets = RacetrackOffsetsCache.GetOrBuildCurveOffsets(track);
        var globalZ = ResolveGlobalZPreferCache(track);
        var (curve, index) = RacetrackOffsetsCache.FindCurveAtGlobalZ(track, globalZ, offsets);
        if (curve == null)
            return false;
        curveOverride = curve;
        // Not clamped here, as PlaceAlong does that next.
        position.Z = globalZ - offsets[index];
        return true;
    }

    void PlaceAlong(Racetrack track, RacetrackCurve curve)
    {
        position.Z = Math.Clamp(position.Z, 0, curve.Length);
        // For a curve that isn't on the track the object stays put and lastKnownGlobalZ keeps its
        // value.
        if (SafeCurveIndex(track, curve) is not (>= 0 and var index))
            return;
        lastKnownGlobalZ = RacetrackOffsetsCache.GetOrBuildCurveOffsets(track)[index] + position.Z;
        // Only the copy passed on carries the global distance; position.Z itself stays relative to
        // the curve.
        RacetrackUtil.PositionObjectOnRacetrack(Owner, track, position with { Z = lastKnownGlobalZ }, rotation);
    }
}
