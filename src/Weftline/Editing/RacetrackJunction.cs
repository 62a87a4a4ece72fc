namespace Weftline;

/// <summary>A fixed piece of road where racetracks meet.</summary>
public sealed class RacetrackJunction : Component
{
    /// <summary>Those on this object and on its active descendants.</summary>
    public List<RacetrackConnector> GetConnectors() => Owner.GetComponentsInChildren<RacetrackConnector>();

    /// <summary>Moves the junction so that one of its connectors sits on the start or the end of a racetrack.</summary>
    public void AlignConnectorToRacetrack(RacetrackConnector connector, Racetrack racetrack, bool start)
    {
        if (racetrack.Curves.Count == 0)
            return;
        var frame = start
            ? RacetrackUtil.HalfTurn * racetrack.Segments[0].GetSegmentToTrack(0)
            : racetrack.Segments[^1].GetSegmentToTrack(racetrack.GetEditorSettings().SegmentLength);
        var target = frame * racetrack.Transform.LocalToWorld;
        var targetScale = new Vector3(RacetrackUtil.AxisX(target).Length(), RacetrackUtil.AxisY(target).Length(), RacetrackUtil.AxisZ(target).Length());
        var pose = Transform.LocalToWorld * connector.Transform.WorldToLocal * Matrix4x4.CreateScale(connector.Transform.WorldScale / targetScale)
            * target;
        Transform.SetPose(pose.Translation, RacetrackUtil.RotationOf(pose));
    }
}
