namespace Weftline;

// Fitting a track's ends to connectors. The caller invalidates the path.
public sealed partial class Racetrack
{
    /// <summary>Fits both ends to their connectors.</summary>
    public void ConnectRacetrack()
    {
        ConnectRacetrackStart();
        ConnectRacetrackEnd();
    }

    /// <summary>Lets the track begin at <see cref="StartConnector"/>.</summary>
    public void ConnectRacetrackStart()
    {
        if (StartConnector == null)
            return;
        var frame = GetRacetrackFromConnectorMatrix(StartConnector, isInwardFacing: false);
        var oldHeading = StartCurveAngles.Y;
        (StartCurvePosition, StartCurveAngles, StartBankPivotX) = (frame.Translation, AnglesOf(frame), 0);
        // A free curve ends at a fixed place, and should arrive there as before.
        if (Curves.Find(curve => curve.Type == RacetrackCurveType.Bezier) is { } free)
            free.Angles.Y = RacetrackUtil.LocalAngle(oldHeading + free.Angles.Y - StartCurveAngles.Y);
    }

    /// <summary>Lets the last curve end at <see cref="EndConnector"/>; only a Bezier curve really gets there.</summary>
    public void ConnectRacetrackEnd()
    {
        if (EndConnector == null || Curves is not [.., var last])
            return;
        var frame = GetRacetrackFromConnectorMatrix(EndConnector, isInwardFacing: true);
        var angles = AnglesOf(frame);
        (last.EndPosition, last.Angles, last.BankPivotX) = (frame.Translation, angles with { Y = TurnOfLastCurveTo(angles.Y) }, 0);
    }

    /// <summary>The connector's pose in the track's space; turned round for a track that begins there.</summary>
    internal Matrix4x4 GetRacetrackFromConnectorMatrix(RacetrackConnector connector, bool isInwardFacing)
    {
        var frame = RacetrackUtil.GetAncestorFromDescendentMatrix(this, connector);
        return isInwardFacing ? frame : RacetrackUtil.HalfTurn * frame;
    }

    static Vector3 AnglesOf(Matrix4x4 frame)
    {
        var angles = Rotations.ToEuler(RacetrackUtil.RotationOf(frame));
        return new Vector3(RacetrackUtil.LocalAngle(angles.X), RacetrackUtil.LocalAngle(angles.Y), RacetrackUtil.LocalAngle(angles.Z));
    }
}
