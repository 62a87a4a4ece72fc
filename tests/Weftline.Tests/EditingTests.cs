/*
 * Checks the editing operations on tracks: adding, inserting and splitting curves, closing a
 * circuit, joining tracks at junctions, and the routines that run steps over frames. Most track
 * tests compare frames, that is position and axes, taken from path segments before and after an
 * operation. WorldFrame reads such a frame, and AssertSameFrame compares two of them.
 */
using Dova.Engine;
using static Weftline.RacetrackRoutineUtil;
using static Weftline.Tests.TestTrack;

namespace Weftline.Tests;

public sealed class EditingTests
{
    public EditingTests() => App.Reset();

    static void AssertNear(Vector3 expected, Vector3 actual, float tolerance = 0.01f) =>
        Assert.True(Vector3.Distance(expected, actual) <= tolerance, $"{actual} is not {expected}");

    /// <summary>
    /// Matrices apply from left to right here: segment to track first, then track to world.
    /// </summary>
    static Matrix4x4 WorldFrame(Racetrack track, Index segment) => track.Segments[segment].GetSegmentToTrack(0) * track.Transform.LocalToWorld;

    /// <summary>
    /// The tolerance given covers the position alone; the axes keep the default. X and Z are
    /// enough, since they fix the third axis of a rotation.
    /// </summary>
    static void AssertSameFrame(Matrix4x4 expected, Matrix4x4 actual, float tolerance = 0.01f)
    {
        AssertNear(expected.Translation, actual.Translation, tolerance);
        AssertNear(RacetrackUtil.AxisX(expected), RacetrackUtil.AxisX(actual));
        AssertNear(RacetrackUtil.AxisZ(expected), RacetrackUtil.AxisZ(actual));
    }

    [Fact]
    public void New_curves_go_on_like_the_one_before()
    {
        var track = Create();
        var first = track.AddCurve();
        Assert.Equal((50, Vector3.Zero, 0), (first.Length, first.Angles, first.Index));
        Arc(30, 5, 45, 10)(first);

        var last = track.AddCurve();
        last.Length = 20;
        var inserted = track.InsertCurve(0);

        // InsertCurve(0) puts the new curve after index 0, not before it.
        Assert.Equal([first, inserted, last], track.Curves);
        Assert.Equal([0, 1, 2], track.Curves.Select(curve => curve.Index));
        Assert.All(track.Curves, curve => Assert.Equal(new Vector3(5, 45, 10), curve.Angles));
        // The inserted curve takes over the length 30 as well: 30 + 30 + 20, plus one extra
        // segment of 0.25.
        Assert.Equal(80.25f, track.RacetrackLength);
    }

    [Fact]
    public void After_a_free_curve_comes_a_free_curve_that_goes_straight_on()
    {
        var track = Create(Arc(0, heading: 90) + (curve => (curve.Type, curve.EndPosition) = (RacetrackCurveType.Bezier, new Vector3(40, 0, 40))));

        var curve = track.AddCurve();

        Assert.Equal(RacetrackCurveType.Bezier, curve.Type);
        // The first curve ends heading 90, along X, so the new one runs 50 on from x = 40 to 90.
        AssertNear(new Vector3(90, 0, 40), curve.EndPosition);
    }

    [Fact]
    public void A_circuit_ends_as_it_begins_and_is_closed_only_once()
    {
        Assert.Throws<ApplicationException>(() => Create().CreateCircuit());
        var track = Create(Arc(100, -3, 90), Arc(100, 3, 90, 12));
        (track.StartCurvePosition, track.StartCurveAngles) = (new Vector3(5, 2, -7), new Vector3(0, 30, 0));
        track.Owner.SetActive(true);

        var closing = track.CreateCircuit()!;

        // Two bends have turned 90 each, which leaves 180 for the closing curve.
        Assert.Equal(180, closing.Angles.Y);
        // The last segment is the extra one that starts where the curves end, so its frame must
        // match that of the first.
        AssertSameFrame(WorldFrame(track, 0), WorldFrame(track, ^1));
        Assert.Null(track.CreateCircuit());
        Assert.Equal(3, track.Curves.Count);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(2)]
    public void The_second_half_of_a_split_lies_where_it_lay(int index)
    {
        var template = CreateTemplate();
        // Unusual settings show whether the new track takes them over; with others its frames
        // would shift.
        var track = Create(Arc(40) + (curve => curve.Template = template), Arc(40, -4, -50), Arc(40, 2, 30, 15), Arc(40));
        (track.SegmentLength, track.BankAngleInterpolation) = (0.5f, Racetrack1DInterpolationType.Bezier);
        track.Transform.SetPose(new Vector3(10, 0, 3), Rotations.Euler(0, 70, 0));
        var connector = track.EndConnector = new SceneObject().AddComponent<RacetrackConnector>();
        track.Owner.SetActive(true);
        // Taken before the split and counted from the end, because both tracks end at the same
        // point but begin at different ones. With segments of 0.5, ^100 starts at 110.5, inside
        // the third curve.
        var (inBend, end) = (WorldFrame(track, ^100), WorldFrame(track, ^1));

        var rest = track.SplitAtCurve(index);

        Assert.Equal((index, 4 - index), (track.Curves.Count, rest.Curves.Count));
        AssertSameFrame(inBend, WorldFrame(rest, ^100));
        AssertSameFrame(end, WorldFrame(rest, ^1));
        // For index 2 the curve had no template of its own, so the one in force before the split
        // must be written to it.
        Assert.Same(template, rest.Curves[0].Template);
        Assert.Same(rest, connector.GetConnectedRacetrack());
    }

    [Fact]
    public void A_junction_sits_on_one_track_and_another_runs_between_its_connectors()
    {
        var main = Create(Arc(60, -5, 40, 8));
        var junction = new SceneObject("Junction").AddComponent<RacetrackJunction>();
        // The scale doubles the connectors' offsets, so aligning must work with world positions.
        junction.Transform.LocalScale = new Vector3(2);
        var (entry, exit, back) = (Connector(0, -5, 0), Connector(5, 0, -90), Connector(0, 5, 180));
        var branch = Create(Arc(50, heading: -120), Arc(0) + (curve => curve.Type = RacetrackCurveType.Bezier));
        branch.Transform.SetPose(new Vector3(-30, 4, 9), Rotations.Euler(0, 15, 0));
        (branch.StartConnector, branch.EndConnector) = (exit, back);

        // The junction has to move first: it carries its connectors along, and the branch is then
        // fitted to where they lie.
        junction.AlignConnectorToRacetrack(entry, main, start: false);
        branch.ConnectRacetrack();
        branch.InvalidatePath();

        Assert.Equal([entry, exit, back], junction.GetConnectors());
        AssertSameFrame(main.Segments[^1].GetSegmentToTrack(main.SegmentLength), PoseOf(entry));
        // A track starts facing against its start connector, hence the half turn, but ends facing
        // the same way as its end connector.
        AssertSameFrame(RacetrackUtil.HalfTurn * PoseOf(exit), WorldFrame(branch, 0));
        AssertSameFrame(PoseOf(back), WorldFrame(branch, ^1));

        junction.AlignConnectorToRacetrack(exit, main, start: true);
        AssertSameFrame(RacetrackUtil.HalfTurn * WorldFrame(main, 0), PoseOf(exit));

        RacetrackConnector Connector(float x, float z, float heading)
        {
            var owner = new SceneObject("Connector", junction.Owner);
            owner.Transform.SetLocalPose(new Vector3(x, 0, z), Rotations.Euler(0, heading, 0));
            return owner.AddComponent<RacetrackConnector>();
        }

        // Built from rotation and position alone, so the junction's scale stays out of the axes.
        static Matrix4x4 PoseOf(Component thing) =>
            Matrix4x4.CreateFromQuaternion(thing.Transform.Rotation) * Matrix4x4.CreateTranslation(thing.Transform.Position);
    }

    [Fact]
    public void Routines_wait_to_be_started_and_run_in_turn_in_real_time()
    {
        List<float> calls = [];
        // Chaining yields a function, and nothing runs until it is called. The zero-length step
        // makes no call to calls.Add.
        var routine = EmptyRoutine().Then(LerpUnscaled(0, calls.Add)).Then(LerpUnscaled(1, calls.Add)).Then(() => calls.Add(9));
        Time.TimeScale = 0;
        FrameLoop.RunFrames(2, 0.25f);
        Assert.Empty(calls);

        var running = routine();
        // Four frames of 0.25 fill the one second even though the time scale is 0. The last action
        // runs in the fourth frame, but the task completes a frame later.
        FrameLoop.RunFrames(4, 0.25f);

        Assert.Equal([0.25f, 0.5f, 0.75f, 1, 9], calls);
        Assert.False(running.IsCompleted);
        FrameLoop.RunFrames(1, 0.25f);
        Assert.True(running.IsCompleted);
    }
}
