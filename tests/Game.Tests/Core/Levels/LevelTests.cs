/*
 * Checks the level files by building them and probing their road with rays, and checks the rules
 * for level plans by breaking them one at a time. CreatePlan supplies a small sound plan, which
 * the respawn test builds as a scene and the rule tests change before they hand it to LevelRules.
 * Scenes have to be registered under a name before they can be loaded, and the constructor
 * registers layers and road first.
 */
using Dova.Core;
using Dova.Core.Levels;
using Dova.Engine;
using Dova.Engine.Physics;
using Weftline;

namespace Dova.Game.Tests.Core.Levels;

public sealed class LevelTests
{
    /// <summary>
    /// xUnit makes a new instance for each case, so the registrations are renewed before each level
    /// and each rule.
    /// </summary>
    public LevelTests()
    {
        App.Reset();
        GameLayers.Register();
        SolidRoad.Register();
    }

    /// <summary>
    /// Each level file becomes a case of its own, so a new level is tested without a change here.
    /// </summary>
    public static TheoryData<string> Names => [.. Directory.EnumerateFiles(Path.Combine(Assets.ContentPath, "levels"), "*.json")
        .Select(file => Path.GetFileNameWithoutExtension(file))];

    /// <summary>
    /// The pieces add up to 555 m, with the gap from 230 to 255. The finish at 400 leaves 155 m
    /// behind it, more than the 120 m that the rules ask for.
    /// </summary>
    static LevelPlan CreatePlan() => new()
    {
        Name = "Test",
        FinishLine = 400,
        Track =
        [
            new() { Length = 200, Width = 21 },
            new() { Length = 30, Rise = 4, Slope = 15 },
            new() { Length = 25, Rise = 0.5f, Slope = -12, IsGap = true },
            new() { Length = 300, Rise = -4 },
        ],
    };

    [Theory]
    [MemberData(nameof(Names))]
    public void EveryLevelHasRoadFromItsGridToBehindItsFinish(string name)
    {
        Scenes.Register(name, () => LevelScene.Build(LevelScene.Load(name)));
        Scenes.Load(name);

        var track = Racetrack.Instance!;
        for (var z = 1f; z < track.RacetrackLength - 2; z += 3)
        {
            var segment = track.Path.GetSegmentAndOffset(z, out var offset);
            // A segment without a curve has no road to hit, as over a gap.
            if (segment.Curve.IsEmpty)
                continue;
            var frame = segment.GetSegmentToTrack(offset);
            var above = Vector3.Transform(new Vector3(2, 1, offset), frame);
            // The ray follows the tilt of the road, not the world's vertical. It starts 1 m above
            // the surface, hence a hit between 0.9 and 1.1.
            var down = -Vector3.TransformNormal(Vector3.UnitY, frame);
            Assert.True(PhysicsWorld.Raycast(above, down, 2, LayerMask.OfLayer(GameLayers.Road), out var hit), $"No road at {z} m.");
            Assert.InRange(hit.Distance, 0.9f, 1.1f);
        }
        var finish = Scenes.FindComponent<TrackFinish>()!.RacetrackRelative.position.Z;
        Assert.InRange(track.RacetrackLength - finish, 120, 250);
        Assert.NotEmpty(Scenes.FindComponent<RespawnTrack>()!.segments);
    }

    [Fact]
    public void NobodyIsSetDownRightBeforeAJump()
    {
        Scenes.Register("Test", () => LevelScene.Build(CreatePlan()));
        Scenes.Load("Test");

        var segments = Scenes.FindComponent<RespawnTrack>()!.segments;

        Assert.Equal(2, segments.Length);
        // The first stretch ends where the ramp begins at 200, and the second begins only after
        // the gap has ended at 255.
        Assert.Equal(200, segments[0].End, 1f);
        Assert.InRange(segments[1].Start, 255, 265);
    }

    /// <summary>
    /// Check throws on a broken rule, so returning is the whole proof.
    /// </summary>
    [Fact]
    public void ASoundPlanIsAccepted() => LevelRules.Check(CreatePlan(), 0);

    /// <summary>
    /// Pairs words of the expected message with a change that breaks that rule. A finish at 500,
    /// for example, leaves only 55 of the 555 m behind it.
    /// </summary>
    public static TheoryData<string, Action<LevelPlan>> BrokenRules => new()
    {
        { "whole metres", plan => plan.Track[1].Length = 30.1f },
        { "120 m behind the finish", plan => plan.FinishLine = 500 },
        { "at least 6 places", plan => plan.Grid = plan.Grid[..5] },
        { "apart sideways", plan => plan.Grid[1] = new Vector2(1, -11) },
        { "flat, straight road", plan => plan.Track[0].Turn = 10 },
        { "10 to 50 m", plan => plan.StartLine = 60 },
        { "two pieces of road", plan => plan.Track[^1].IsGap = true },
        { "degrees of the sun", plan => plan.Heading = 100 },
        { "above the ground", plan => plan.Track[^1].Rise = -20 },
        { "ends of the path", plan => plan.Objects = [new ObjectPlan { Template = "Sign", Position = new Vector3(0, 0, 1) }] },
    };

    [Theory]
    [MemberData(nameof(BrokenRules))]
    public void ABrokenRuleIsNamed(string rule, Action<LevelPlan> breakIt)
    {
        var plan = CreatePlan();
        breakIt(plan);

        Assert.Contains(rule, Assert.Throws<LevelRuleException>(() => LevelRules.Check(plan, 0)).Message);
    }
}
