/*
 * Builds whole tracks from small templates and checks the objects, meshes and messages that
 * result. TestTrack makes template and track; activating the track's object builds it, so settings
 * and log handlers must be in place before that. Weavemill.Update then rebuilds what changed,
 * while Weavemill.Build does the whole track again. The mesh manager counts the references to
 * shared meshes, and the tests read the copies back from the track's children in order.
 */
using Dova.Engine;
using static Weftline.Tests.TestTrack;

namespace Weftline.Tests;

public sealed class BuildTests
{
    readonly RacetrackMeshManager manager;

    public BuildTests()
    {
        App.Reset();
        manager = new SceneObject("Meshes").AddComponent<RacetrackMeshManager>();
    }

    /// <summary>
    /// A set keeps one entry for each distinct mesh, so its size tells how far the copies share
    /// them.
    /// </summary>
    static HashSet<Mesh?> MeshesOf(Racetrack track) =>
        [.. track.Owner.GetComponentsInChildren<IMeshHolder>().Select(holder => holder.Mesh)];

    [Fact]
    public void Equal_stretches_share_their_meshes_and_a_second_build_makes_none()
    {
        var template = CreateTemplate();
        // Arc gives a delegate that sets up a curve, and + appends a further step to it.
        var track = Create(Arc(40) + (curve => curve.Template = template));
        track.Owner.SetActive(true);
        Assert.Equal("10 template copies created, 0 unmodified, 0 spaced items only", track.LastUpdateMsg);
        var meshes = MeshesOf(track);
        Assert.Equal(2, meshes.Count);
        // The template is 4 long, so a track of 40 takes ten copies, and each of the two meshes is
        // used by all ten.
        Assert.Equal([10, 10], manager.SceneMeshes.Select(reference => reference.RefCount));

        Weavemill.Update(track);
        Assert.Equal("0 template copies created, 10 unmodified, 0 spaced items only", track.LastUpdateMsg);

        Weavemill.Build(track);
        Assert.Equal(meshes, MeshesOf(track));
    }

    [Fact]
    public void Changed_spacing_keeps_the_meshes()
    {
        var template = CreateTemplate(spacing: 10);
        var track = Create(Arc(40) + (curve => curve.Template = template));
        track.Owner.SetActive(true);
        var posts = track.Owner.GetComponentsInChildren<RacetrackSpacedCopy>();
        // A spacing of 10 is 5 before and 5 after each post, which puts the first at 5.
        Assert.Equal([5, 15, 25, 35], posts.Select(post => MathF.Round(post.Transform.Position.Z, 3)));

        // The template is inactive, so the search must include inactive objects. With 3 before and
        // 5 after, posts start at 3 and come every 8; the one at 43 would lie past the end.
        template.Owner.GetComponentInChildren<RacetrackSpacingGroup>(true)!.SpacingBefore = 3;
        Weavemill.Update(track);

        Assert.Equal("0 template copies created, 0 unmodified, 10 spaced items only", track.LastUpdateMsg);
        posts = track.Owner.GetComponentsInChildren<RacetrackSpacedCopy>();
        Assert.Equal([3, 11, 19, 27, 35], posts.Select(post => MathF.Round(post.Transform.Position.Z, 3)));
    }

    [Fact]
    public void A_widening_banked_bend_has_no_gap_between_its_copies()
    {
        var template = CreateTemplate(length: 5);
        var track = Create(
            Arc(20) + (curve => curve.Template = template), Arc(30, -5, 60, 20, new RacetrackWidening(4, 2)), Arc(30, 5, -40, -10));
        // An arbitrary pose makes sure that the comparison below holds in world space and not just
        // at the origin.
        track.Transform.SetPose(new Vector3(100, 20, -300), Rotations.Euler(0, 70, 0));
        track.Owner.SetActive(true);

        var copies = track.Owner.GetComponentsInChildren<DrawnMesh>();
        // 80 of track by 5 gives 16 copies; the later curves set no template and go on with the
        // first one's.
        Assert.Equal(16, copies.Count);
        for (var i = 1; i < copies.Count; i++)
            for (var corner = 0; corner < 4; corner++)
            {
                // Vertices 0 to 3 form the start face of the box and 4 to 7 its end face in the
                // same order, so corner + 4 must meet the next copy's corner.
                var end = copies[i - 1].Transform.TransformPoint(copies[i - 1].Mesh!.Vertices[corner + 4]);
                var start = copies[i].Transform.TransformPoint(copies[i].Mesh!.Vertices[corner]);
                Assert.InRange(Vector3.Distance(end, start), 0, 0.001f);
            }
    }

    [Fact]
    public void Faces_inside_the_road_are_left_out()
    {
        var template = CreateTemplate(length: 5);
        var track = Create(Arc(15) + (curve => curve.Template = template));
        track.RemoveInternalFaces = true;
        track.Owner.SetActive(true);

        // The box has 12 triangles, two to a face. The outer copies lose one face and the middle
        // one loses two; the collision meshes keep theirs.
        Assert.Equal([10, 8, 10], track.Owner.GetComponentsInChildren<DrawnMesh>().Select(drawn => drawn.Mesh!.TriangleCount));
        Assert.All(track.Owner.GetComponentsInChildren<SolidMesh>(), solid => Assert.Equal(12, solid.Mesh!.TriangleCount));
    }

    [Theory]
    [InlineData(-4, -3, -3.5f)]
    [InlineData(-6, -3, -5)]
    [InlineData(-6, 2, -8)]
    [InlineData(1, -3, 1)]
    public void Only_the_widen_zone_stretches(float x, float widening, float expected)
    {
        // Narrowing by 3 is limited to 1 here. At -6, outside the zone from -5 to -3, a point
        // moves the full 1 to -5; at -4, half way through, it moves 0.5 to -3.5. Widening by 2
        // takes -6 to -8, and 1 lies inside the zone and stays.
        var ranges = new RacetrackWidenRanges.Ranges(new(-5, -3, 1), new(3, 5, 1));

        Assert.Equal(expected, ranges.Apply(x, new RacetrackWidening(widening, 0)), 0.0001f);
        // The right side must mirror the left, so the same numbers are used with their signs
        // turned.
        Assert.Equal(-expected, ranges.Apply(-x, new RacetrackWidening(0, widening)), 0.0001f);
    }

    [Fact]
    public void Generated_coordinates_follow_the_track()
    {
        var asphalt = new RacetrackSavedMeshes { Name = "Stands in for a material" };
        var template = CreateTemplate(length: 5);
        var body = template.Owner.Find("Body")!;
        body.GetComponent<DrawnMesh>()!.Materials = [asphalt];
        body.AddComponent<RacetrackUVGenerator>(generator => (generator.Materials, generator.Scale) = ([asphalt], new Vector2(2, 4)));
        var track = Create(Arc(5), Arc(10) + (curve => curve.Template = template));
        track.Owner.SetActive(true);

        var copies = track.Owner.GetComponentsInChildren<DrawnMesh>();

        // V is the distance along the whole track divided by 4. The road starts at 5, so the
        // copies end at 10 and 15, which gives 2.5 and 3.75.
        Assert.Equal([new Vector2(0.5f, 2.5f), new Vector2(0.5f, 3.75f)], copies.Select(copy => copy.Mesh!.Uv[7]));
        Assert.Equal(Vector2.Zero, copies[0].Mesh!.Uv[0]);
    }

    [Fact]
    public void A_copy_that_ends_with_its_curve_belongs_to_it_alone()
    {
        var template = CreateTemplate(length: 400);
        var track = Create(Arc(800) + (curve => curve.Template = template), Arc(400));
        track.Owner.SetActive(true);

        // The second copy ends at 800, exactly where curve 1 begins, and must still name curve 0
        // as its end.
        Assert.Equal([(0, 0), (0, 0), (1, 1)],
            track.Owner.GetComponentsInChildren<RacetrackSurface>().Select(surface => (surface.StartCurveIndex, surface.EndCurveIndex)));
    }

    [Theory]
    [InlineData(0, "Spacing too small")]
    [InlineData(16, "Invalid spacing group 16")]
    public void A_bad_spacing_group_is_reported_and_the_road_is_built(int index, string error)
    {
        var template = CreateTemplate(spacing: 0.1f);
        template.Owner.GetComponentInChildren<RacetrackSpacingGroup>(true)!.Index = index;
        var errors = new List<string>();
        Log.Written += entry => errors.Add(entry.Text);
        var track = Create(Arc(4) + (curve => curve.Template = template));

        track.Owner.SetActive(true);

        // Each case reports once, however many items are left out, and the road itself is still
        // built.
        Assert.StartsWith(error, Assert.Single(errors));
        Assert.Single(track.Owner.GetComponentsInChildren<DrawnMesh>());
        Assert.Empty(track.Owner.GetComponentsInChildren<RacetrackSpacedCopy>());
    }

    [Fact]
    public void Spaced_items_stand_upright_and_leave_out_steep_banks_and_gaps()
    {
        var template = CreateTemplate(spacing: 10);
        template.Owner.GetComponentInChildren<RacetrackSpaced>(true)!.MaxZAngle = 10;
        var track = Create(Arc(20, bank: 20) + (curve => curve.Template = template), Arc(7) + (curve => curve.IsEmpty = true), Arc(8));
        track.Owner.SetActive(true);

        var posts = track.Owner.GetComponentsInChildren<RacetrackSpacedCopy>();

        // Posts are due at 5 and 15, but the bank grows towards 20 along the curve and is over the
        // limit of 10 at 15. After the gap the spacing starts anew at 27, hence 32.
        Assert.Equal([5, 32], posts.Select(post => MathF.Round(post.Transform.Position.Z, 3)));
        Assert.All(posts, post => Assert.Equal(1, post.Transform.Up.Y, 0.0001f));
    }

    [Fact]
    public void A_track_without_curves_is_reported()
    {
        var errors = new List<string>();
        Log.Written += entry => errors.Add(entry.Text);

        var track = Create();
        track.Owner.SetActive(true);
        Weavemill.Build(track);

        Assert.Contains(errors, text => text.Contains("no curves"));
        Assert.Empty(track.Owner.Children);
    }

    [Theory]
    [InlineData(HashMethod.Simple)]
    [InlineData(HashMethod.MD5)]
    public void A_stretch_keeps_its_hash_wherever_it_lies(HashMethod method)
    {
        var track = Create(Arc(20, heading: 10), Arc(20), Arc(20), Arc(20, bank: 5));
        int HashOf(float start)
        {
            var hasher = Weavemill.CreateHasher(method);
            new RacetrackPathSection(track.Path, start, start + 10).CalcHash(hasher);
            return hasher.Hash;
        }

        // Both stretches are straight and start on a segment boundary, so place and heading must
        // not enter the hash. The one at 65 banks, and 45.1 starts inside a segment of 0.25; both
        // must differ.
        Assert.Equal(HashOf(25), HashOf(45));
        Assert.NotEqual(HashOf(45), HashOf(65));
        Assert.NotEqual(HashOf(45), HashOf(45.1f));
    }
}
