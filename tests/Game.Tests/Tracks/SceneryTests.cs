/*
 * Checks the world around the tracks: that a level restores the picture settings, that slim things
 * survive in the coarse meshes for afar, that hills stay below the road, and that nothing blocks
 * riders or hides signs. Most tests fill a Scenery without loading a scene and then examine its
 * vertices and triangles. The level test builds scenery and track line together and passes both to
 * three finders, which return their faults as text, so a failure lists places instead of stopping
 * at the first.
 */
using Dova.Core;
using Dova.Core.Levels;
using Dova.Engine;
using Dova.Engine.Modelling;
using Dova.Engine.Rendering;
using Dova.World;

namespace Dova.Game.Tests;

public sealed class SceneryTests
{
    public SceneryTests()
    {
        App.Reset();
        GameLayers.Register();
        SolidRoad.Register();
    }

    public static TheoryData<string> Levels => [.. LevelFiles.Names];

    [Fact]
    public void A_level_gives_the_picture_back_as_it_found_it()
    {
        var effects = new SceneObject("Effects").AddComponent<PostProcessing>(game => game.ToneMapping.Exposure = 0.9f);
        var before = PictureLook.Of(effects);
        // The values all differ, so two settings mixed up while copying would show.
        var night = new PictureLook { Exposure = 2, Saturation = 3, Bloom = 4, BloomThreshold = 5, SunShafts = 6, Vignette = 7 };

        var level = new SceneObject("Level").AddComponent<LevelPicture>(picture => picture.Look = night);
        Assert.Equal(night, PictureLook.Of(effects));

        level.Owner.DestroyNow();
        Assert.Equal(before, PictureLook.Of(effects));
    }

    /// <summary>
    /// Foot and Top bound the heights that are tested, in metres, and Add puts the thing into the
    /// scenery. The billboard stops at 5 because its board begins at 5.5: only its feet are slim.
    /// </summary>
    static readonly Dictionary<string, (float Foot, float Top, Action<Scenery> Add)> Slim = new()
    {
        ["pole"] = (0.5f, 8, world => world.Trim.LastingTube([Vector3.Zero, new(0.2f, 4, 0), new(0, 8, 0)], _ => 0.1f, 5, Color.White)),
        ["beach flag"] = (0.5f, 6, world => StreetLamp.Add(world, new Theme { Town = Town.Resort }, side: 1)),
        ["street lamp"] = (1.5f, 7, world => StreetLamp.Add(world, new Theme { Town = Town.Port }, side: 1)),
        ["neon lamp"] = (0.5f, 8, world => StreetLamp.Add(world, new Theme { Town = Town.Nightlife }, side: 1)),
        ["arrow of light"] = (1, 3.3f, world => new BendSign { Shape = BendSignShape.Neon }.Add(world.Surface)),
        ["billboard"] = (0.5f, 5, world => Billboards.Board(world, SignCatalogue.Start, width: 12, footHeight: 5.5f)),
    };

    public static TheoryData<string> SlimThings => [.. Slim.Keys];

    [Theory]
    [MemberData(nameof(SlimThings))]
    public void What_is_slim_stands_whole_in_the_coarse_form_for_afar(string name)
    {
        var ((foot, top, add), world) = (Slim[name], new Scenery());
        add(world);

        var coarse = FromAfar(new Model().Add(world.Trim).Add(world.Surface));

        // Triangles are reduced to the heights of their corners. Each tested height, a metre apart
        // from Foot, must be crossed by one of them, so a post that lost a piece or shrank fails
        // there.
        var triangles = coarse.Submeshes[0].Select(corner => coarse.Vertices[corner].Y).Chunk(3).ToArray();
        for (var y = foot; y < top; y++)
            Assert.Contains(triangles, heights => heights.Min() < y && heights.Max() > y);
    }

    [Fact]
    public void Lines_of_light_lead_on_along_both_sides_of_the_road_in_the_coarse_form_for_afar()
    {
        const float length = 96;
        var scenery = new Scenery();
        TrackRoad.Add(scenery, new LevelPlan { Track = [new() { Length = length }] }, new Theme());

        var coarse = FromAfar(scenery.Trim);

        foreach (var side in (int[])[-1, 1])
        {
            // A triangle counts for a side only if its three corners all shine and lie on that
            // side of the middle, so one that spans the road can't fill a hole in either line.
            var triangles = coarse.Submeshes[0].Chunk(3).Where(corners => corners.All(i => coarse.Finishes[i].W > 0 && coarse.Vertices[i].X * side > 0))
                .Select(corners => corners.Select(i => coarse.Vertices[i].Z)).ToArray();
            for (var z = 2.5f; z < length; z++)
                Assert.Contains(triangles, places => places.Min() < z && places.Max() > z);
        }
    }

    static Mesh FromAfar(Model model)
    {
        const float distance = 200;
        var mesh = model.ToMesh();
        // Must be set before the reduction, which learns of the slender parts only through the
        // mesh.
        mesh.BoneWeights = Slender.SidesOf(mesh);
        return CoarseMeshes.OfScenery(mesh, new Vector3(0.02f), uvStep: 1, reach: distance, way: [new Vector3(distance, 0, 0)]);
    }

    /// <summary>A lamp post or a house in the way would be seen, but not felt: riders would pass through it.</summary>
    [Theory]
    [MemberData(nameof(Levels))]
    public void Nothing_stands_on_the_road_or_before_a_sign(string level)
    {
        var plan = LevelFiles.Load(level);
        var (scenery, track) = LevelArtRecipe.BuildScenery(plan, LevelScenery.FindTheme(plan));

        string[] faults = [.. FindThingsOnTheRoad(scenery, track), .. FindWallsInTheWay(scenery, track),
            .. FindHiddenSigns(scenery, track, LevelScenery.FindTheme(plan).BendSign)];

        Assert.True(faults.Length == 0, string.Join('\n', faults.Take(20)));
    }

    [Theory]
    [InlineData("Dunes")]
    [InlineData("Cliffs")]
    [InlineData("Boardwalk")]
    public void Hills_tower_over_the_road_but_never_rise_through_it(string level)
    {
        var plan = LevelFiles.Load(level);
        var theme = LevelScenery.FindTheme(plan);
        var track = TrackRoad.Add(new Scenery(), plan, theme);
        var hills = Hills.Fit(plan, theme, track);
        var frames = track.Frames(0, track.Length - 1, 1);

        // The range gives -8 to 8, so 17 points from edge to edge are compared with the hills at
        // each metre. Zero is allowed: the ground may touch the road.
        Assert.Empty(frames.Where(frame => Enumerable.Range(-8, 17).Any(i => Above(frame.Point(i / 8f * track.EdgeAt(frame.Distance), 0)) > 0))
            .Select(frame => (frame.Distance, frame.Position)));
        // Guards against hills that pass the check above by being flat: 60 m to the side, the
        // highest must tower 10 to 100 m over the road.
        Assert.InRange(frames.Max(frame => Above(frame.Point(-60, 0))), 10, 100);

        float Above(Vector3 place) => hills.HeightAt(place.Flat()) - place.Y;
    }

    /// <summary>Large faces have no corner on the road, so rays run along it, and along the way through the air.</summary>
    static IEnumerable<string> FindWallsInTheWay(Scenery scenery, TrackLine track)
    {
        var tree = new TriangleTree(scenery.Surface, scenery.Facade, scenery.Land, scenery[SceneryKind.Landmark], scenery[SceneryKind.Skyline]);
        // Frames inside gaps are kept here, unlike in FindThingsOnTheRoad, because riders fly
        // through them.
        var frames = track.Frames(0, track.Length - 1, 2);
        foreach (var (near, far) in frames.Zip(frames.Skip(1)))
            foreach (var across in (float[])[-0.9f, 0, 0.9f])
            {
                // Rays run 2 m above the road, in the middle and at nine tenths of the half width
                // on both sides, from one frame to the next.
                var from = near.Point(across * track.HalfWidthAt(near.Distance), 2);
                var way = far.Point(across * track.HalfWidthAt(far.Distance), 2) - from;
                if (tree.Distance(from, Vector3.Normalize(way), way.Length()) < way.Length())
                    yield return $"a wall at {near.Distance:0} m, {across} across";
            }
    }

    /// <summary>The boards beside the road and the arrows of its bends, as seen from its middle a second before them.</summary>
    static IEnumerable<string> FindHiddenSigns(Scenery scenery, TrackLine track, BendSign bendSign)
    {
        const float before = 30, beside = 9, highest = 10;
        var lamps = new TriangleTree(scenery.Trim, scenery.Thin, scenery.Flutter);
        // An arrow is recognised by its exact glow. Vertices are gathered in steps of 3 m along
        // the road, so those at 38 and 40 m both round to 13 and form one arrow, whose mean is its
        // centre.
        var arrows = scenery.Surface.Vertices.Where(vertex => vertex.Finish.Glow == bendSign.Glow)
            .GroupBy(vertex => MathF.Round(track.Nearest(vertex.Position.Flat()).Distance / 3))
            .Select(arrow => arrow.Aggregate(Vector3.Zero, (sum, vertex) => sum + vertex.Position) / arrow.Count());
        foreach (var centre in arrows)
            if (IsHidden(centre))
                yield return $"a hidden arrow at {track.Nearest(centre.Flat()).Distance:0} m";
        foreach (var corners in scenery.Sign.Vertices.Chunk(4))
        {
            var centre = (corners[0].Position + corners[2].Position) / 2;
            var (distance, away, _) = track.Nearest(centre.Flat());
            // A board is a quad 12 m wide, close to the road and low. A board of another width
            // would silently drop out of this check.
            var isBoard = MathF.Abs(Vector3.Distance(corners[0].Position, corners[1].Position) - 12) < 0.01f
                && away < track.EdgeAt(distance) + beside && centre.Y < highest;
            if (isBoard && IsHidden(centre))
                yield return $"a hidden board at {distance:0} m";
        }

        bool IsHidden(Vector3 centre)
        {
            // The eye is 30 m back along the road and 2.4 m above it. Only the meshes in lamps can
            // hide the sign, not walls.
            var eye = track.FrameAt(track.Nearest(centre.Flat()).Distance - before).Point(0, 2.4f);
            var reach = Vector3.Distance(eye, centre);
            return lamps.Distance(eye, (centre - eye) / reach, reach) < reach;
        }
    }

    static IEnumerable<string> FindThingsOnTheRoad(Scenery scenery, TrackLine track)
    {
        const float highestJump = 5, riderHeight = 2.5f, gutter = 1.3f, paint = 0.35f;
        // Sorting the frames into squares of 16 m spares comparing each vertex with the whole
        // track. Gaps are left out, as there is no road to stand on.
        var squares = track.Frames(0, track.Length - 1, 1).Where(frame => !track.IsInGap(frame.Distance, 1))
            .ToLookup(frame => SquareOf(frame.Position));

        var inTheWay = new List<string>();
        foreach (var kind in SceneryKind.All.Except([SceneryKind.Glow]))
            foreach (var vertex in scenery[kind].Vertices)
            {
                var (x, z) = SquareOf(vertex.Position);
                // Goes through the vertex's square and its eight neighbours, since the nearest
                // frame may lie just across a border.
                for (var square = 0; square < 9; square++)
                    foreach (var frame in squares[(x + square % 3 - 1, z + square / 3 - 1)])
                    {
                        var offset = vertex.Position - frame.Position;
                        var (side, up) = (Vector3.Dot(offset, frame.Right), Vector3.Dot(offset, frame.Up));
                        // Who rides along the wall meets what stands on the kerb, too.
                        var isBeside = MathF.Abs(side) > track.HalfWidthAt(frame.Distance) + (up < riderHeight ? gutter : -0.2f);
                        // With a half width of 10.5 m, a vertex up to 2.5 m high must be over 11.8
                        // m from the middle, a higher one over 10.3 m. Up to 0.35 m it passes as
                        // paint, from 5 m on nobody reaches it. Half a metre forward and back
                        // matches frames 1 m apart.
                        if (!isBeside && up is > paint and < highestJump && MathF.Abs(Vector3.Dot(offset, frame.Forward)) < 0.5f)
                            inTheWay.Add($"{kind.Name} at {frame.Distance:0} m, {side:0.0} across, {up:0.0} up");
                    }
            }
        // The text before " m" holds the kind and the metre, so each kind is reported once per
        // metre.
        return inTheWay.DistinctBy(place => place.Split(" m")[0]);

        // Rounds down instead of cutting off, or the squares on both sides of zero would merge
        // into one.
        static (int X, int Z) SquareOf(Vector3 place) => ((int)MathF.Floor(place.X / 16), (int)MathF.Floor(place.Z / 16));
    }
}
