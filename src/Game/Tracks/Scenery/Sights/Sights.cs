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
        [nameof(Railway)] = (world, _) => Railway.Add(world),
        [nameof(RubberDuck)] = (world, _) => RubberDuck.Add(world),
        [nameof(SkyNeedle)] = (world, theme) => world.SeenFromAfar(() => SkyNeedle.Add(world, theme)),
    };

    /// <summary>These follow the road.</summary>
    static readonly Dictionary<string, Spanning> spanning = new()
    {
        [nameof(ArchBridge)] = (world, track, distance, _) => ArchBridge.Add(world, track, distance),
        [nameof(CableBridge)] = (world, track, distance, color) => world.SeenFromAfar(() => CableBridge.Add(world, track, distance, color)),
        [nameof(Gantry)] = Gantry.Add,
        [nameof(LightArch)] = LightArch.Add,
        [nameof(RockArch)] = (world, track, distance, _) => RockArch.Add(world, track, distance),
        [nameof(SwimRing)] = SwimRing.Add,
    };

    delegate void Spanning(Scenery world, TrackLine track, float distance, Color color);

    public static void Check(LevelPlan plan)
    {
        foreach (var sight in plan.Sights)
            if (!standing.ContainsKey(sight.Template) && !spanning.ContainsKey(sight.Template))
                LevelRules.Refuse(plan, $"sights are {string.Join(", ", standing.Keys.Concat(spanning.Keys).Order())}",
                    $"'{sight.Template}' at {sight.Position.Z} m");
    }

    public static void Build(Scenery world, LevelPlan plan, TrackLine track, Theme theme)
    {
        foreach (var sight in plan.Sights)
            for (var i = 0; i < sight.Count; i++)
            {
                var position = sight.Position + i * sight.Step;
                if (spanning.TryGetValue(sight.Template, out var span))
                {
                    span(world, track, position.Z, theme.Accents[i % theme.Accents.Length]);
                    continue;
                }
                var frame = track.FrameAt(position.Z);
                using (world.At(frame.Point(position.X, 0) with { Y = position.Y }, frame.Heading() + sight.Turn))
                    standing[sight.Template](world, theme);
            }
    }

    /// <summary>Where houses, towers and boats make room.</summary>
    public static Vector2[] Places(LevelPlan plan, TrackLine track) =>
        [.. plan.Sights.SelectMany(sight => Enumerable.Range(0, sight.Count).Select(i => sight.Position + i * sight.Step))
            .Select(position => track.FrameAt(position.Z).Point(position.X, 0).Flat())];
}
