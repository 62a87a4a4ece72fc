/*
 * Turns the sights named in a level plan into scenery, by way of two tables from name to builder.
 * A standing sight is built in a frame that Build has set for it, while a spanning one gets a
 * Crossing and finds its own place along the road. Check has to come before Build, which looks up
 * a standing name without testing it and would throw on an unknown one. Claim, Build and Places
 * each repeat a sight Count times, a Step apart, so that rule must stay the same in all three.
 */
using Dova.Core.Levels;
using Dova.Engine;

namespace Dova.World;

/// <summary>The sights that a level file can name.</summary>
public static class Sights
{
    /// <summary>These stand on the ground at the origin.</summary>
    static readonly Dictionary<string, Action<Scenery, Theme>> standing = new()
    {
        [nameof(ContainerShip)] = (world, _) => ContainerShip.Add(world),
        [nameof(FerrisWheel)] = (world, _) => world.SeenFromAfar(() => FerrisWheel.Add(world)),
        [nameof(Lighthouse)] = (world, _) => world.SeenFromAfar(() => Lighthouse.Add(world)),
        [nameof(RubberDuck)] = (world, _) => RubberDuck.Add(world),
        [nameof(SkyNeedle)] = (world, theme) => world.SeenFromAfar(() => SkyNeedle.Add(world, theme)),
        [nameof(SeaSights.Liner)] = (world, theme) => world.SeenFromAfar(() => SeaSights.Liner(world, theme)),
        [nameof(SeaSights.Volcano)] = (world, theme) => world.SeenFromAfar(() => SeaSights.Volcano(world, theme)),
        [nameof(SeaSights.Whale)] = (world, _) => SeaSights.Whale(world),
        [nameof(SkySights.Airship)] = SkySights.Airship,
        [nameof(SkySights.Planet)] = (world, theme) => world.SeenFromAfar(() => SkySights.Planet(world, theme)),
        [nameof(SkySights.Windmill)] = (world, _) => SkySights.Windmill(world),
    };

    /// <summary>These follow the road.</summary>
    static readonly Dictionary<string, Action<Crossing>> spanning = new()
    {
        [nameof(ArchBridge)] = at => ArchBridge.Add(at.World, at.Track, at.Distance),
        [nameof(CableBridge)] = at => at.World.SeenFromAfar(() => CableBridge.Add(at.World, at.Track, at.Distance, at.Color)),
        [nameof(Gantry)] = at => Gantry.Add(at.World, at.Track, at.Distance, at.Color),
        [nameof(LightArch)] = at => LightArch.Add(at.World, at.Track, at.Distance, at.Color),
        [nameof(Railway)] = at => Railway.Add(at.World, at.Track, at.Distance),
        [nameof(RockArch)] = at => RockArch.Add(at.World, at.Track, at.Distance, at.Theme),
        [nameof(SwimRing)] = at => SwimRing.Add(at.World, at.Track, at.Distance, at.Color),
        [nameof(RollerCoaster)] = at => at.Upright(edge => RollerCoaster.Add(at.World, edge)),
        [nameof(SandCastle)] = at => at.Upright(edge => SandCastle.Add(at.World, edge, at.Theme)),
        [nameof(HeavyIndustry.ShipyardCrane)] = at => at.Upright(edge => HeavyIndustry.ShipyardCrane(at.World, edge)),
        [nameof(HeavyIndustry.Steelworks)] = at => at.Upright(edge => HeavyIndustry.Steelworks(at.World, edge)),
        [nameof(Monuments.ClockTower)] = at => at.Upright(edge => Monuments.ClockTower(at.World, edge)),
        [nameof(Monuments.TriumphalArch)] = at => at.Upright(edge => Monuments.TriumphalArch(at.World, edge)),
        [nameof(Monuments.Trophy)] = at => at.Upright(edge => Monuments.Trophy(at.World, edge)),
        [nameof(SkySights.Halo)] = at => at.Upright(edge => SkySights.Halo(at.World, edge, at.Color)),
    };

    /// <summary>Lamps and trees leave what spans the road to itself.</summary>
    public static void Claim(LevelPlan plan, Claims claims)
    {
        // Each copy takes 8 m before and behind its place on both sides of the road: Z 100 with
        // Step.Z 50 and Count 2 claims 92 to 108 and 142 to 158. Standing sights claim nothing
        // here.
        foreach (var sight in plan.Sights.Where(sight => spanning.ContainsKey(sight.Template)))
            for (var i = 0; i < sight.Count; i++)
                foreach (var side in (int[])[-1, 1])
                    claims.Add(sight.Position.Z + i * sight.Step.Z - 8, sight.Position.Z + i * sight.Step.Z + 8, side, Stature.Any);
    }

    /// <summary>
    /// Names must match a key exactly, case included, and the keys come from nameof, so renaming a
    /// builder's class or method also changes the name that levels must use.
    /// </summary>
    public static void Check(LevelPlan plan)
    {
        foreach (var sight in plan.Sights)
            if (!standing.ContainsKey(sight.Template) && !spanning.ContainsKey(sight.Template))
                LevelRules.Refuse(plan, $"sights are {string.Join(", ", standing.Keys.Concat(spanning.Keys).Order())}",
                    $"'{sight.Template}' at {sight.Position.Z} m");
    }

    public static void Build(Scenery world, LevelPlan plan, TrackLine track, Ground ground, Theme theme)
    {
        foreach (var sight in plan.Sights)
            for (var i = 0; i < sight.Count; i++)
            {
                var position = sight.Position + i * sight.Step;
                if (spanning.TryGetValue(sight.Template, out var span))
                {
                    // Only Z counts for a spanning sight; X, Y and Turn are not passed on. Copies
                    // go through the accents in turn, so with three accents the fourth copy has
                    // the first colour again.
                    span(new Crossing(world, track, position.Z, theme, theme.Accents[i % theme.Accents.Length]));
                    continue;
                }
                var frame = track.FrameAt(position.Z);
                var place = frame.Point(position.X, 0).Flat();
                // A hollow counts as height 0: HillAt -5 with Y 3 stands at 3, a hill of 12 at 15.
                // Turn is added to the road's heading, so a sight keeps its angle to the road in a
                // bend.
                using (world.At(place.AtHeight(MathF.Max(0, ground.HillAt(place)) + position.Y), frame.Heading() + sight.Turn))
                    standing[sight.Template](world, theme);
            }
    }

    /// <summary>Where houses, towers and boats make room.</summary>
    public static Vector2[] Places(LevelPlan plan, TrackLine track) =>
        [.. plan.Sights.SelectMany(sight => Enumerable.Range(0, sight.Count).Select(i => sight.Position + i * sight.Step))
            .Select(position => track.FrameAt(position.Z).Point(position.X, 0).Flat())];

    /// <summary>Where something spans the road, and its colour in a row of its like.</summary>
    sealed record Crossing(Scenery World, TrackLine Track, float Distance, Theme Theme, Color Color)
    {
        /// <summary>Builds around the middle of the road, and tells how far its edge is.</summary>
        public void Upright(Action<float> build)
        {
            // Only position and heading are taken from the road's frame, so its slope and banking
            // do not lean the sight. The build action must add its meshes before it returns, as
            // the frame ends with the using.
            var frame = Track.FrameAt(Distance);
            using (World.At(frame.Position, frame.Heading()))
                build(Track.EdgeAt(Distance));
        }
    }
}
