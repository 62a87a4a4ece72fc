/*
 * Builds levels as scenes and checks that sound ones load with unbroken road, well spaced boost
 * pads and sensible respawn segments, while broken ones are refused with a message that names the
 * rule and the place. Two sources feed the tests: the level files, run through by name, and the
 * small plan from CreatePlan, which a test alters before use. Typically a test registers a scene
 * whose builder calls LevelScene.Build, loads it, and then examines Racetrack.Instance, the
 * scene's components or the physics world. Assets, scenes and templates are global state, so the
 * constructor sets them up before a test touches them.
 */
using Dova.CarPhysics;
using Dova.Core;
using Dova.Core.Cars;
using Dova.Core.Levels;
using Dova.Core.Gameplay.Obstacles;
using Dova.Engine;
using Dova.Engine.Physics;
using Dova.Engine.Rendering;
using Weftline;

namespace Dova.Game.Tests;

public sealed class LevelTests
{
    /// <summary>
    /// xunit creates a new instance for each test case, so this runs before each one. The reset
    /// comes first because the registrations after it have to stand. A race config for "Test" is
    /// added here because that level exists only in code, and Land changes its default vehicle.
    /// </summary>
    public LevelTests()
    {
        App.Reset();
        GameLayers.Register();
        SolidRoad.Register();
        BarrierTemplate.Register();
        CrateTemplates.Register();
        Assets.Add("levels/Test/race", new LevelConfig());
    }

    public static TheoryData<string> Names => [.. LevelFiles.Names];

    /// <summary>
    /// The stretches begin at 0, 200, 230 and 255 m and end at 555 m, which leaves 155 m behind the
    /// finish. The second is the ramp and the third the gap. Expected places such as "stretch 3, at
    /// 230 m" follow from these lengths, so changing one shifts the expectations in BrokenRules and
    /// in the respawn test. Each call returns a new plan, which a test may alter freely.
    /// </summary>
    static LevelPlan CreatePlan() => new()
    {
        Name = "Test",
        Theme = "beach",
        Start = new Vector3(0, 0.4f, 0),
        FinishLine = 400,
        Track =
        [
            new() { Length = 200, Width = 21 },
            new() { Length = 30, Rise = 4, Slope = 15 },
            new() { Length = 25, Rise = 0.5f, Slope = -2, IsGap = true },
            new() { Length = 300, Rise = -4 },
        ],
    };

    [Theory]
    [MemberData(nameof(Names))]
    public void Every_level_keeps_to_its_rules(string name)
    {
        Scenes.Register(name, () => LevelScene.Build(name));
        // Loading is the real check: a broken rule throws a LevelRuleException out of this call
        // and fails the case.
        Scenes.Load(name);

        Assert.NotNull(Racetrack.Instance);
    }

    [Theory]
    [MemberData(nameof(Names))]
    public void Whoever_comes_from_a_boost_pad_is_boosted_by_the_next_even_on_nitro(string name)
    {
        var boost = Assets.Require<CarSpeedBoostConfig>("configs/cars/CarSpeedBoostConfig");
        // Top speed plus the largest total boost is the worst case, since a faster car has less
        // time between two pads.
        var fastest = Assets.Require<CarPhysicsConfig>("configs/cars/CarPhysicsConfig").MaxSpeed + boost.MaxTotalBoost;
        var plan = LevelFiles.Load(name);
        // Pads side by side share one Z and count once. Sorting makes neighbours in the list
        // neighbours on the road.
        float[] pads = [.. TrackObjectRules.Places(plan).Where(thing => thing.Item.Template == TrackObjectRules.BoostPad)
            .Select(pad => pad.Place.Z).Distinct().Order()];

        // On a circuit the last pad is followed by the first one a lap later. With pads at 100 and
        // 900 m and a finish line at 1200 m, the added 1300 makes the final distance 400 m.
        var laps = plan.IsCircuit ? pads.Append(pads[0] + plan.FinishLine) : pads;

        // Charge and cooldown are times, so multiplying them by the speed gives the metres a car
        // covers before it can be boosted again. Fewer than two entries form no pair, and the
        // level passes.
        Assert.All(laps.Zip(laps.Skip(1)), row => Assert.True(row.Second - row.First >= (boost.Charge + boost.Cooldown) * fastest, $"{row}"));
    }

    [Theory]
    [MemberData(nameof(Names))]
    public void Every_level_has_road_from_its_grid_to_behind_its_finish(string name)
    {
        // This counts only because the scene built below reads the same plan instance. Without
        // objects, the probing and the list of road pieces concern the road alone.
        LevelFiles.Load(name).Objects = [];
        Scenes.Register(name, () => LevelScene.Build(name));
        Scenes.Load(name);

        var track = Racetrack.Instance!;
        for (var z = 1f; z < track.RacetrackLength - 2; z += 3)
        {
            var segment = track.Path.GetSegmentAndOffset(z, out var offset);
            if (segment.Curve.IsEmpty)
                continue;
            var frame = segment.GetSegmentToTrack(offset);
            // The ray starts 1 m above the surface and 2 m beside the middle, and runs along the
            // segment's own down direction, so the probe also works on leaning road and upside
            // down in a loop.
            var above = Vector3.Transform(new Vector3(2, 1, offset), frame);
            var down = -Vector3.TransformNormal(Vector3.UnitY, frame);
            Assert.True(PhysicsWorld.Raycast(above, down, 2, LayerMask.OfLayer(GameLayers.Road), out var hit), $"No road at {z} m.");
            // From 1 m up, a hit between 0.9 and 1.1 m means that the solid road lies within 10 cm
            // of the curve it was made from.
            Assert.InRange(hit.Distance, 0.9f, 1.1f);
            Assert.NotNull(hit.Collider!.GetComponent<WheelSurface>()!.SurfaceMaterial);
        }
        var pieces = track.Owner.GetComponentsInChildren<MeshCollider>().FindAll(solid => solid.Owner.Layer == GameLayers.Road);
        // Pairs each piece with the one after it, so the pieces must come in driving order.
        Assert.All(pieces.Zip(pieces.Skip(1)), joint => Assert.False(IsOpen(joint.First, joint.Second)));
        var finish = Scenes.FindComponent<TrackFinish>()!.RacetrackRelative.position.Z;
        // A circuit leads back into its start and needs no run-out. Other levels must go on for
        // 120 to 250 m behind the finish.
        if (!LevelFiles.Load(name).IsCircuit)
            Assert.InRange(track.RacetrackLength - finish, 120, 250);
        Assert.NotEmpty(Scenes.FindComponent<RespawnTrack>()!.segments);
    }

    [Theory]
    [MemberData(nameof(Names))]
    public void No_boost_pad_lies_partly_in_the_road_where_that_leans_or_loops(string name)
    {
        const float signHeight = 3;
        // The constructor leaves this template out, so it has to be registered before the scene is
        // loaded.
        BoostPadTemplate.Register();
        Scenes.Register(name, () => LevelScene.Build(name));
        Scenes.Load(name);

        foreach (var pad in Scenes.FindComponents<SpeedBoosterTrigger>())
        {
            var (mesh, up) = (pad.GetComponent<MeshRenderer>()!.Mesh!, pad.Transform.Up);
            // Keeps the corners of faces that look upwards and lie below 3 m, so what stands
            // higher on the same mesh is not measured against the road.
            foreach (var (corner, normal) in mesh.Vertices.Zip(mesh.Normals).Where(vertex => vertex.First.Y < signHeight && vertex.Second.Y > 0.9f))
            {
                Assert.True(PhysicsWorld.Raycast(pad.Transform.TransformPoint(corner) + up, -up, 2, LayerMask.OfLayer(GameLayers.Road), out var hit));
                // The ray begins one unit above the corner, so a distance over 1 puts the road
                // beneath it. At 0.9 the corner would be sunk by 0.1 m, which is the number in the
                // message.
                Assert.True(hit.Distance > 1, $"{1 - hit.Distance} m below the road at {pad.GetComponent<RacetrackRelative>()!.position}");
            }
        }
    }

    /// <summary>A piece that begins behind the end of the one before it, and not behind a gap, leaves a crack for wheels to fall into.</summary>
    static bool IsOpen(MeshCollider piece, MeshCollider next)
    {
        const float ShortestGap = 5;
        var end = piece.Transform.TransformPoint(piece.Mesh!.Vertices[^1]);
        Vector3[] row = [.. next.Mesh!.Vertices.Take(2).Append(next.Mesh.Vertices[^1]).Select(next.Transform.TransformPoint)];
        var across = Vector3.Normalize(row[1] - row[0]);
        var way = row[0] - end;
        // Removes the sideways part, because the last vertex of one piece and the first of the
        // next may lie on opposite edges. What remains is the distance along the road and in
        // height.
        way -= across * Vector3.Dot(way, across);
        // A next piece that starts 0.2 m further on is open. One that touches gives 0 and one that
        // overlaps gives a negative product, so both are closed. From 5 m on it counts as a real
        // gap.
        return way.Length() < ShortestGap && Vector3.Dot(way, row[2] - row[0]) > 0;
    }

    [Fact]
    public void Nobody_is_set_down_right_before_a_jump()
    {
        Scenes.Register("Test", () => LevelScene.Build(CreatePlan()));
        Scenes.Load("Test");

        var segments = Scenes.FindComponent<RespawnTrack>()!.segments;

        // The ramp from 200 to 230 m and the gap up to 255 m are left out, which splits the road
        // into two segments: one up to the ramp, one from just behind the gap.
        Assert.Equal(2, segments.Length);
        Assert.Equal(200, segments[0].End, 1f);
        Assert.InRange(segments[1].Start, 255, 265);
    }

    [Fact]
    public void A_drift_area_is_put_at_its_place()
    {
        var plan = CreatePlan();
        plan.Drifts = [new Vector2(100, 160)];
        Scenes.Register("Test", () => LevelScene.Build(plan));
        Scenes.Load("Test");

        var area = Scenes.FindComponent<DriftArea>()!;

        // The vector holds start and end, so 100 to 160 becomes a position of 100 and a length of
        // 60.
        Assert.Equal((100, 60), (area.Transform.Position.Z, area.Length));
    }

    [Fact]
    public void Leaning_bends_stay_above_the_ground()
    {
        var plan = CreatePlan();
        // With a lean of 35 degrees, a point 12.5 m from the middle drops by about 7.2 m. A middle
        // left at the starting height of 0.4 m would put it under the ground, so the track has to
        // be lifted in the bends.
        plan.Track = [new() { Length = 100 }, Bend(70), Bend(-70), Bend(70), new() { Length = 200 }];
        Assets.Add("levels/Test/track", plan);
        Scenes.Register("Test", () => LevelScene.Build("Test"));

        Scenes.Load("Test");

        // The road is 21 m wide, so 12.5 m checks a strip 2 m beyond each edge. The upper limit
        // keeps the lift from growing without bounds.
        Assert.All(Racetrack.Instance!.Segments, segment => Assert.All((float[])[-12.5f, 12.5f], edge =>
            Assert.InRange(Vector3.Transform(new Vector3(edge, 0, 0), segment.GetSegmentToTrack(0)).Y, 0.3f, 16)));

        static StretchPlan Bend(float turn) => new() { Length = 100, Turn = turn, Lean = 35, Width = 21 };
    }

    [Fact]
    public void A_free_curve_ends_where_it_says_and_counts_its_length()
    {
        var plan = CreatePlan();
        (plan.Start, plan.Heading) = (Vector3.Zero, 90);
        // End is relative to where the stretch begins and to its heading. At heading 90 the first
        // stretch leads to (100, 0, 0); 80 forward then adds to X and 20 to the right takes from
        // Z, which gives (180, 3, -20).
        plan.Track = [new() { Length = 100 }, new() { End = new Vector3(20, 3, 80), Turn = 30 }, new() { Length = 50 }];

        var track = LevelTrack.Create(plan, (_, surface, isBent) => SolidRoad.Find(surface, isBent));

        var (_, _, end, _) = plan.Walk().ElementAt(1);
        // Accepts a track up to about half a metre longer than the curve's end plus the last 50 m.
        Assert.Equal(end + 50.25f, track.RacetrackLength, 0.26f);
        Assert.InRange(Vector3.Distance(new Vector3(180, 3, -20), track.Path.GetSegmentAtZ(end).Position), 0, 0.26f);
    }

    [Fact]
    public void Who_falls_into_a_gap_is_out_and_nobody_on_the_road_beside_it()
    {
        var plan = CreatePlan();
        // The gap lies from 190 to 215 m. The half circle of 110 m brings the road back 70 m to
        // the side, and the two bends of 28 degrees shift it about 29 m closer, so it passes the
        // gap at roughly 41 m.
        plan.Track =
        [
            new() { Length = 100 }, new() { Length = 60, Rise = 5 }, new() { Length = 30, Rise = 4, Slope = 15 },
            new() { Length = 25, Rise = 0.5f, Slope = -2, IsGap = true }, new() { Length = 150 },
            new() { Length = 110, Turn = 180 }, new() { Length = 60, Turn = 28, Rise = -9 }, new() { Length = 60, Turn = -28 }, new() { Length = 300 },
        ];
        plan.FinishLine = 600;
        Assets.Add("levels/Test/track", plan);
        Scenes.Register("Test", () => LevelScene.Build("Test"));
        Scenes.Load("Test");

        var zone = Scenes.FindComponent<DeathZoneTrigger>()!;
        // Half the size is how far the box reaches from its middle, which suits the absolute local
        // coordinates below.
        var reach = zone.GetComponent<BoxCollider>()!.Size / 2;
        Assert.InRange(reach.X, 12, 40);
        // Segments are moved into the zone's own axes. None may lie within its height and length
        // and less than 10 m beyond its side, a margin for the width of the road.
        Assert.DoesNotContain(Racetrack.Instance!.Segments, segment =>
            Vector3.Abs(zone.Transform.InverseTransformPoint(segment.Position)) is var place
                && place.X < reach.X + 10 && place.Y < reach.Y && place.Z < reach.Z);
    }

    /// <summary>
    /// Each row holds a part of the rule's text, a part of the place and the change that breaks the
    /// rule. Both texts end up in a regular expression, hence the ".*" in one of them, and a
    /// cut-off "at 28" accepts 280 to 289. Stretches and grid places count from 1, indices from 0.
    /// Two traced rows: a finish at 500 m leaves 55 of the 120 m needed, and crates from 80 m with
    /// a step of -2 and 10 put the second at 90 m, in the middle of the road.
    /// </summary>
    public static TheoryData<string, string, Action<LevelPlan>> BrokenRules => new()
    {
        { "has a track", "no stretches", plan => plan.Track = [] },
        { "whole metres", "stretch 2, at 200 m", plan => plan.Track[1].Length = 30.1f },
        { "longer than a segment", "stretch 2, at 200 m", plan => plan.Track[1] = new() { End = new Vector3(0, 0, 0.2f) } },
        { "begin on level road", "stretch 3, at 230 m", plan => plan.Track[2] = new() { IsLoop = true } },
        { "8 to 21 m wide", "stretch 1, at 0 m", plan => plan.Track[0].Width = 30 },
        { "8 to 21 m wide", "stretch 2, at 200 m", plan => plan.Track[1].Width = 7 },
        { "120 m behind the finish", "finish at 500 m", plan => plan.FinishLine = 500 },
        { "at least 6 places", "5", plan => plan.Grid = plan.Grid[..5] },
        { "apart sideways", "places 1 and 2", plan => plan.Grid[1] = new Vector2(1, -11) },
        { "flat, straight road", "0 m", plan => plan.Track[0].Turn = 10 },
        { "10 to 50 m", "place 2, at 52 m", plan => plan.StartLine = 60 },
        { "two pieces of road", "stretch 3, at 230 m", plan => plan.Track[^1].IsGap = true },
        { "cleared at 30 m/s", "stretch 3, at 230 m", plan => plan.Track[2].Length = 50 },
        { "at 44 m/s comes down on straight road", "stretch 3, at 230 m", plan => plan.Track[^1].Turn = 20 },
        { "at 45 m/s", "needs 103 m", plan => Land(plan, VehicleType.Scooter) },
        { "at 45 m/s", "needs 103 m", plan => Land(plan, VehicleType.Bike).Gates = [new() { At = 100, Vehicle = VehicleType.Scooter }] },
        { "numbers are finite", "FinishLine is NaN", plan => plan.FinishLine = float.NaN },
        { "numbers are finite", "Objects 1, Position", plan => plan.Objects = [BarrierAt(float.PositiveInfinity)] },
        { "nothing is null", "Track 2", plan => plan.Track[1] = null! },
        { "at most 10000 m", "stretch 4", plan => plan.Track[3].Length = 100000 },
        { "at most 10000 m", "stretch 1", plan => plan.Track[0] = new() { End = new Vector3(0, 0, 1e9f) } },
        { "at most 180 degrees", "stretch 4, at 255 m", plan => plan.Track[3].Turn = 360 },
        { "a circuit ends as it begins", "it misses by 0.0, 0.5, ", plan => plan.IsCircuit = true },
        { "away from itself", "stretch 6, .* meets the road at", plan => plan.Track = [.. plan.Track, Hairpin, Hairpin] },
        { "above the ground", "stretch 4, at 28", plan => plan.Track[2].Slope = -12 },
        { "half its length", "stretch 2, at 200 m", plan => plan.Track[1].Rise = 25 },
        { "above the ground", "stretch 4, at 255 m", plan => plan.Track[^1].Rise = -20 },
        { "ends of the path", "Sign at 1 m", plan => plan.Objects = [new() { Template = "Sign", Position = new Vector3(0, 0, 1) }] },
        { "objects stand on the road", "Track/Cone at 90 m, 11 m", plan => plan.Objects = [new() { Template = "Track/Cone", Position = new(11, 0, 90) }] },
        { "objects stand on the road", "Track/Cone at 205 m, 9 m", plan => plan.Objects = [new() { Template = "Track/Cone", Position = new(9, 0, 205) }] },
        { "objects stand on the road", "Track/Cone at 240 m", plan => plan.Objects = [new() { Template = "Track/Cone", Position = new(3, 0, 240) }] },
        { "no tighter than a hairpin", "stretch 2, at 2", plan => plan.Track = [plan.Track[0], new() { End = new(40, 0, 20) }, new() { Length = 300 }] },
        { "one half of the road", "90 m",
            plan => plan.Objects = [new() { Template = "Track/Crates", Position = new(3, 0, 80), Count = 2, Step = new(-2, 0, 10) }] },
        { "follow a trick ramp", "150 m", plan => plan.Objects = [new() { Template = "Track/TrickRamp", Position = new(3, 0, 150) }] },
        { "both sides of a trick ramp", "90 m", plan => plan.Objects = [new() { Template = "Track/TrickRamp", Position = new(7, 0, 90) }] },
        { "a lane lies on the road", "lane at 180 m", plan => plan.Lanes = [new() { From = 180, To = 280 }] },
        { "moves across", "lane at 60 m", plan => plan.Lanes = [new() { From = 60, To = 120, Across = [-4, 4, -4] }] },
        { "traffic keeps to one half", "traffic at 260 m", plan => plan.Traffic = [new() { From = 260, To = 500 }] },
        { "before it vanishes", "needs 324 m", plan => plan.Traffic = [new() { From = 260, To = 500, Across = 3 }] },
        { "a mover takes time", "Mover/Boat", plan => plan.Movers = [new() { Template = "Mover/Boat", Route = [new(0, 0, 90)] }] },
        { "longer than 5 m", "100 to 104 m", plan => plan.Drifts = [new Vector2(100, 104)] },
        { "names a vehicle", "gate at 100 m", plan => plan.Gates = [new() { At = 100 }] },
        { "between start and finish", "gate at 30 m", plan => plan.Gates = [new() { At = 30, Vehicle = VehicleType.Scooter }] },
        { "20 m before it ends", "gate at 220 m", plan => Fly(plan, 220, 270) },
        { "finishes on the wing", "gate at 200 m", plan => plan.Gates = [new() { At = 200, Vehicle = VehicleType.Wing }] },
        { "shorter than 300 m", "stretch 3, at 230 m", plan => Fly(plan, 200, 560).Track[2].Length = 300 },
        { "nothing deadly", "stretch 3, at 230 m", plan => Fly(plan, 200, 270).Objects = [BarrierAt(240)] },
        { "straight, clear road", "gate at 270 m", plan => Fly(plan, 200, 270).Objects = [BarrierAt(350)] },
        { "straight, clear road", "gate at 270 m", plan => Fly(plan, 200, 270).Track[^1].Turn = 20 },
        { "its theme is a file", "'moon'", plan => plan.Theme = "moon" },
        { "sights are", "'Castle' at 90 m", plan => plan.Sights = [new() { Template = "Castle", Position = new Vector3(0, 0, 90) }] },
    };

    static StretchPlan Hairpin => new() { Length = 200, Turn = 180 };

    static ObjectPlan BarrierAt(float along) => new() { Template = "Track/Barrier", Position = new Vector3(3, 0, along) };

    /// <summary>Behind the gap the straight road ends where the scooter flies over it.</summary>
    static LevelPlan Land(LevelPlan plan, VehicleType first)
    {
        Assets.Require<LevelConfig>(LevelFiles.RaceOf(plan.Name)).DefaultVehicle = first;
        plan.Track = [.. plan.Track[..3], new() { Length = 75 }, new() { Length = 300, Turn = 20 }];
        return plan;
    }

    /// <summary>
    /// Puts the rider on the wing at the first gate and back on the bike at the second, so the
    /// flight covers what lies between them.
    /// </summary>
    static LevelPlan Fly(LevelPlan plan, float from, float to)
    {
        plan.Gates = [new() { At = from, Vehicle = VehicleType.Wing }, new() { At = to, Vehicle = VehicleType.Bike }];
        return plan;
    }

    [Theory]
    [MemberData(nameof(BrokenRules))]
    public void A_broken_rule_is_named_with_its_place(string rule, string place, Action<LevelPlan> breakIt)
    {
        var plan = CreatePlan();
        breakIt(plan);
        Assets.Add("levels/Test/track", plan);
        Scenes.Register("Test", () => LevelScene.Build("Test"));

        var message = Assert.Throws<LevelRuleException>(() => Scenes.Load("Test")).Message;

        // The rule has to appear inside the quotes and the place behind them, so a message about
        // another rule can't pass by accident.
        Assert.Matches($"^The level 'Test' breaks the rule \".*{rule}.*\": .*{place}", message);
    }

    [Fact]
    public void Overridden_speeds_take_no_level_away()
    {
        // The boosts are changed in the shared configs before the level is built. Loading would
        // throw if a rule judged the jumps by these values instead of fixed speeds.
        Assets.Require<NitroConfig>("configs/cars/NitroConfig").SpeedBoost = 100;
        Assets.Require<CarSpeedBoostConfig>("configs/cars/CarSpeedBoostConfig").DefaultSpeedBoost = 100;
        Assets.Require<VehicleRigConfig>("configs/cars/rigs/BikeRig").NitroConfigOverride = new() { SpeedBoost = 100 };
        Assets.Add("levels/Test/track", CreatePlan());
        Scenes.Register("Test", () => LevelScene.Build("Test"));

        Scenes.Load("Test");

        Assert.NotNull(Racetrack.Instance);
    }

    [Fact]
    public void Several_laps_need_a_circuit()
    {
        var beach = LevelFiles.Load("Beach");
        // Beach is no circuit, so a second lap is enough to break the rule. CheckLaps is called
        // directly, without building a scene.
        Assets.Require<LevelConfig>(LevelFiles.RaceOf("Beach")).Laps = 2;
        Assert.Contains("\"IsCircuit\"", Assert.Throws<LevelRuleException>(() => LevelScene.CheckLaps(beach)).Message);
    }

    [Fact]
    public void A_broken_level_is_reported_and_refused()
    {
        // Alters the loaded asset itself, which LoadSound then judges.
        Assets.Load<LevelPlan>("levels/Beach/track")!.FinishLine = 9000;
        var errors = new List<string>();
        Log.Written += entry => errors.Add(entry.Text);

        // Unlike loading the scene, LoadSound doesn't throw: it returns null and logs exactly one
        // entry.
        Assert.Null(LevelFiles.LoadSound("Beach"));
        Assert.Contains("finish at 9000 m", Assert.Single(errors));
    }
}
