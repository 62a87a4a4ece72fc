/*
 * Checks the path beneath a track: how curves become segments of 0.25, how angles and positions
 * run between them, and how a segment's matrix places points of the road. Some tests build a track
 * through TestTrack and read its segments, while others set up a single RacetrackSegment by hand
 * to try its matrices alone. The last ones follow a loop, and lines along entire tracks, to show
 * that neighbouring segments fit together.
 */
using Dova.Engine;
using static Weftline.Tests.TestTrack;

namespace Weftline.Tests;

public sealed class PathTests
{
    public PathTests() => App.Reset();

    [Fact]
    public void An_arc_is_cut_into_equal_segments_and_one_more()
    {
        var track = Create(Arc(50));

        // 50 / 0.25 is 200, and one more segment stands at the end point, which also adds 0.25 to
        // the length.
        Assert.Equal(201, track.Segments.Count);
        Assert.Equal(50.25f, track.RacetrackLength);
        Assert.Equal(new Vector3(0, 0, 50), track.Curves[0].EndPosition);
        // A distance before the start still yields the first segment, with the offset counted up
        // from a segment earlier: -0.1 + 0.25 = 0.15.
        Assert.Same(track.GetSegment(0), track.Path.GetSegmentAndOffset(-0.1f, out var offset));
        Assert.Equal(0.15f, offset, 0.0001f);
    }

    [Fact]
    public void Pitch_turns_the_short_way()
    {
        var track = Create(Arc(10, pitch: 350), Arc(10, pitch: 10));

        Assert.Equal(10, track.Segments[^1].Direction.X, 0.01f);
        // From 350 to 10 is 20 degrees through zero, spread over the 40 segments of the second
        // curve, so 0.5 each. The long way would give a negative step.
        Assert.Equal(0.5f, track.GetSegment(60).DirectionDelta.X, 0.001f);
    }

    [Theory]
    [InlineData(RacetrackMeshOverrunOption.Extrapolate, 50.75f, 0)]
    [InlineData(RacetrackMeshOverrunOption.Loop, 0.75f, -0.001f)]
    public void Past_the_end_the_track_goes_on_or_begins_again(RacetrackMeshOverrunOption overrun, float z, float y)
    {
        var track = Create(Arc(50));
        track.MeshOverrun = overrun;

        // Three segments past the one at the end point, number 200. Extrapolated, it lies at 203 *
        // 0.25 = 50.75; looped, it matches segment 3 at 0.75, lowered by 0.001. Either way it
        // belongs to the last curve.
        var beyond = track.GetSegment(203);

        Assert.Equal(new Vector3(0, y, z), beyond.Position);
        Assert.Same(track.Curves[^1], beyond.Curve);
    }

    [Fact]
    public void A_bezier_curve_reaches_its_end()
    {
        var track = Create(Arc(10), curve =>
        {
            curve.Type = RacetrackCurveType.Bezier;
            curve.EndPosition = new Vector3(30, 5, 60);
            curve.Angles = new Vector3(0, 90, 0);
        });

        Assert.Equal(new Vector3(30, 5, 60), track.Segments[^1].Position);
        Assert.Equal(90, track.Segments[^1].Direction.Y, 0.001f);
        // Equal steps of the curve parameter would not give equal distances, so this checks that
        // segments are spaced by length, near 0.25. The last one lies past the end and is left
        // out.
        foreach (var segment in track.Segments.SkipLast(1))
            Assert.InRange(segment.PositionDelta.Length(), 0.2f, 0.3f);
    }

    [Fact]
    public void A_bezier_curve_shorter_than_a_segment_keeps_its_start()
    {
        var track = Create(Arc(10), curve =>
        {
            curve.Type = RacetrackCurveType.Bezier;
            // The curve is just 0.1 long, less than one segment; a division by a zero count or
            // length would show up as NaN or infinity.
            curve.EndPosition = new Vector3(0, 0, 10.1f);
        }, Arc(10));

        Assert.All(track.Segments, segment => Assert.True(float.IsFinite(segment.Position.Z)));
    }

    [Theory]
    [InlineData(Racetrack1DInterpolationType.Bezier, 0)]
    [InlineData(Racetrack1DInterpolationType.BezierUnclamped, -6.665f)]
    public void Only_a_clamped_interpolator_stays_between_its_values(Racetrack1DInterpolationType kind, float control)
    {
        var curve = Assert.IsType<Bezier1D>(Curve1DUtils.GetCurve1D([0, 0, 10, 100], kind));

        // The first two values are both 0, so a control value of -6.665 makes the curve dip below
        // them, while the clamped one stays at 0.
        Assert.Equal(control, curve.p[2], 0.001f);
    }

    [Theory]
    [InlineData(90, 0, 1, 0, 0, 0, 1, 10)]
    [InlineData(90, 2, 0, 0, 0, 2, -2, 10)]
    [InlineData(0, 0, 1, 2, 0.1f, 1, 2, 10)]
    public void The_road_banks_about_its_pivot(float bank, float pivot, float x, float y, float z, float atX, float atY, float atZ)
    {
        // PositionDelta is left at zero, so the segment does not advance and a point whose z
        // equals the offset lands on z = 10. With a bank of 90 about x = 2, the point at x = 0 is
        // two to the left of the pivot and swings down to (2, -2).
        var segment = new RacetrackSegment
        {
            Position = new Vector3(0, 0, 10),
            Direction = new Vector3(0, 0, bank),
            BankPivotX = pivot,
            Length = 0.25f,
        };

        Assert.True(RacetrackUtil.AreSame(new Vector3(atX, atY, atZ), Vector3.Transform(new Vector3(x, y, z),
            segment.GetSegmentToTrack(z)), 0.0001f));
    }

    [Fact]
    public void Shear_keeps_uprights_upright()
    {
        var segment = new RacetrackSegment { Direction = new Vector3(0, 0, 45), Length = 0.25f };
        var matrix = segment.GetShearSegmentToTrack(0);

        // At 45 degrees the road rises by as much as it goes sideways, so x = 1 gains a height of
        // 1 and keeps its x, where a rotation would shorten it.
        Assert.True(RacetrackUtil.AreSame(new Vector3(1, 1, 0), Vector3.Transform(Vector3.UnitX, matrix), 0.0001f));
        Assert.Equal(Vector3.UnitY, Vector3.TransformNormal(Vector3.UnitY, matrix));
    }

    [Fact]
    public void A_loop_turns_over_past_its_own_entry()
    {
        var track = CreateLoop();

        // The loop starts at 70 and consists of four quarters of 39.25; after two of them the
        // road's up axis must point down.
        var top = track.Path.GetSegmentAtZ(70 + 2 * 39.25f);
        Assert.True(Vector3.TransformNormal(Vector3.UnitY, top.GetSegmentToTrack(0)).Y < -0.99f);
        var exit = track.Path.GetSegmentAtZ(70 + 4 * 39.25f).Position;
        Assert.Equal(0, exit.Y, 0.5f);
        // The exit is back at the height of the entry but more than 21 to the side, so the two
        // stretches of road do not meet.
        Assert.True(MathF.Abs(exit.X - track.Path.GetSegmentAtZ(70).Position.X) > 21);
    }

    /// <summary>A bike that keeps its place across the road must never be thrown about where curves meet.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Lines_along_the_track_never_jump(bool isLoop)
    {
        var track = isLoop ? CreateLoop() : Create(Arc(30), Arc(60, heading: 60, bank: 25), Arc(60, heading: -60, bank: -25), Arc(30));
        for (var x = -5f; x <= 5; x++)
        {
            Vector3? previous = null;
            for (var z = 0f; z < track.RacetrackLength; z += 0.05f)
            {
                var segment = track.Path.GetSegmentAndOffset(z, out var offset);
                var point = Vector3.Transform(new Vector3(x, 0, offset), segment.GetSegmentToTrack(offset));
                if (previous is { } before)
                    Assert.InRange(Vector3.Distance(before, point), 0.02f, 0.12f);
                previous = point;
            }
        }
    }
}
