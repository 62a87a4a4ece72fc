/*
 * Checks how a position measured along a racetrack becomes a place in the world, and how a
 * distance finds its curve. The tests build tracks from arcs without pitch, heading or bank, so
 * the road runs straight along Z and a distance along the track can be compared directly with a
 * world Z. TestTrack.Create leaves the track's object switched off, so tests that need living
 * components switch it on first.
 */
using Dova.Engine;
using static Weftline.Tests.TestTrack;

namespace Weftline.Tests;

public sealed class RelativeTests
{
    public RelativeTests() => App.Reset();

    /// <summary>
    /// The sign hangs under the third curve, which starts at 50 + 30 = 80 and is 20 long. A z of 25
    /// is held to 20 and lands at 100, and -3 is held to 0 and lands at 80. The held value is also
    /// written back to position.
    /// </summary>
    [Theory]
    [InlineData(25, 20, 100)]
    [InlineData(5, 5, 85)]
    [InlineData(-3, 0, 80)]
    public void Below_a_curve_the_distance_runs_along_it(float z, float stored, float at)
    {
        var track = Create(Arc(50), Arc(30), Arc(20));
        track.Owner.SetActive(true);
        var relative = new SceneObject("Sign", track.Curves[2].Owner).AddComponent<RacetrackRelative>(
            r => r.position = new Vector3(2, 1, z));

        relative.PositionOnRacetrack();

        Assert.Equal(stored, relative.position.Z);
        Assert.True(RacetrackUtil.AreSame(new Vector3(2, 1, at), relative.Transform.Position, 0.001f));
    }

    [Fact]
    public void Measuring_another_way_leaves_the_object_in_place()
    {
        var track = Create(Arc(50), Arc(30));
        track.Owner.SetActive(true);
        var relative = new SceneObject("Sign", track.Owner).AddComponent<RacetrackRelativeExtended>(r =>
        {
            r.position = new Vector3(0, 0, 60);
            r.referenceSpace = RacetrackReferenceSpace.Track;
        });

        relative.ConvertReferenceSpace(RacetrackReferenceSpace.Curve);
        // 60 along the track is 10 into the second curve, since the first takes 50. The global
        // distance stays 60, so the way back gives the same number.
        Assert.Equal((track.Curves[1], 10, 60), (relative.curveOverride, relative.position.Z, relative.lastKnownGlobalZ));

        relative.ConvertReferenceSpace(RacetrackReferenceSpace.Track);
        Assert.Equal(60, relative.position.Z);
    }

    [Fact]
    public void A_mover_turns_about_at_the_end()
    {
        var track = Create(Arc(20));
        track.Owner.SetActive(true);
        var mover = new SceneObject("Tram", track.Owner).AddComponent<RacetrackMover>();

        FrameLoop.RunFrames(300, 0.01f);

        Assert.Equal(10.5f, mover.Transform.Position.Z, 0.3f);
        Assert.Equal(-1, mover.Transform.Forward.Z, 0.001f);
    }

    [Fact]
    public void Swapped_curves_start_elsewhere()
    {
        var track = Create(Arc(50), Arc(30), Arc(20));
        Assert.Equal([0, 50, 80], RacetrackOffsetsCache.GetOrBuildCurveOffsets(track));

        (track.Curves[0].Length, track.Curves[1].Length) = (30, 50);

        // The swap keeps both the number of curves and the total of 80, so a stale cache can be
        // told only by the lengths themselves.
        Assert.Equal([0, 30, 80], RacetrackOffsetsCache.GetOrBuildCurveOffsets(track));
    }

    /// <summary>
    /// Distances off either end fall to the nearest curve: -5 to the first, and 200, beyond the
    /// total of 80, to the last.
    /// </summary>
    [Theory]
    [InlineData(-5, 0)]
    [InlineData(60, 1)]
    [InlineData(200, 1)]
    public void Every_distance_has_a_curve(float z, int index)
    {
        var track = Create(Arc(50), Arc(30));

        Assert.Equal((track.Curves[index], index), RacetrackOffsetsCache.FindCurveAtGlobalZ(track, z));
    }
}
