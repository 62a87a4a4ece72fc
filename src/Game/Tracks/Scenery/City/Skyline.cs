using Dova.Engine;
using Dova.Engine.Modelling;

namespace Dova.World;

/// <summary>Rows of plain towers or of mountains beyond the land; the haze turns them into silhouettes.</summary>
public static class Skyline
{
    static readonly (float Away, float Spacing, float Lowest, float Highest)[] rows =
        [(520, 44, 24, 90), (820, 50, 40, 160), (1250, 64, 80, 290)];

    public static void Build(Scenery world, TrackLine track, Ground ground, Theme theme)
    {
        var (low, high) = track.Area;
        for (var row = 0; row < rows.Length; row++)
        {
            var (away, spacing, lowest, highest) = rows[row];
            var color = theme.Skyline[Math.Min(row, theme.Skyline.Length - 1)];
            var dice = new RandomSource(5 + row);
            if (theme.Town == Town.Resort)
            {
                AddIslands(world, track, away, color, theme.Summits, dice);
                continue;
            }
            foreach (var (place, bearing) in Around(low, high, away, spacing, dice))
            {
                if (track.DistanceTo(place) < away * 0.8f || ground.Land(place) > -30)
                    continue;
                var hump = 0.55f + 0.45f * MathF.Sin((place.X + place.Y) * 0.006f + row);
                var height = float.Lerp(lowest, highest, hump * dice.Range(0.3f, 1f));
                using (world.At(new Vector3(place.X, 0, place.Y), bearing + dice.Range(-20f, 20f)))
                    AddSilhouette(world, away * dice.Range(0.026f, 0.046f), height, color, dice);
            }
        }
    }

    /// <summary>With open sea between them.</summary>
    static void AddIslands(Scenery world, TrackLine track, float away, Color color, Color summits, RandomSource dice)
    {
        var (low, high) = track.Area;
        foreach (var (place, _) in Around(low, high, away, away * 1.15f, dice))
        {
            var radius = away * dice.Range(0.2f, 0.32f);
            if (track.DistanceTo(place) < radius * 2.3f)
                continue;
            for (var peak = 0; peak < 3; peak++)
            {
                var size = radius * (peak == 0 ? 1 : dice.Range(0.5f, 0.8f));
                var aside = peak == 0 ? Vector2.Zero : new Vector2(peak == 1 ? -1 : 1, dice.Range(-1f, 1f)) * radius * 0.6f;
                using (world.At((place + aside).AtHeight(0)))
                    Terrain.Hill(world.Surface, size, size * dice.Range(0.45f, 0.8f), dice.Range(1f, 2f), color, summits, dice);
            }
        }
    }

    /// <summary>All around the track's ground plan: roads head every way.</summary>
    static IEnumerable<(Vector2 Place, float Bearing)> Around(Vector2 low, Vector2 high, float away, float spacing, RandomSource dice)
    {
        var radii = (high - low) * 0.62f + new Vector2(away);
        for (var angle = 0f; angle < MathF.Tau; angle += spacing * 1.7f / radii.Length() * dice.Range(0.6f, 1.2f))
        {
            var (sin, cos) = MathF.SinCos(angle);
            yield return ((low + high) / 2 + new Vector2(sin, cos) * (radii + new Vector2(dice.Range(-40f, 40f))),
                float.RadiansToDegrees(angle));
        }
    }

    static void AddSilhouette(Scenery world, float width, float height, Color color, RandomSource dice)
    {
        var wall = color.Coat(0.2f, seed: dice.Range(0, 251));
        var footprint = Footprint.Rectangle(width, width * 0.8f, 0.3f);
        world.Surface.Box(new(0, -2, 0), new(width * 2.4f, 7, width * 2), 0, Color.Lerp(color, WorldColors.Navy, 0.2f));
        world.Walls(footprint, -3, height, (int)(height / 5), wall, FacadeStyle.Tall, panelWidth: 200, floorsPerRow: 100);
        if (dice.Chance(0.5))
            world.Surface.Box(new(0, height * 1.06f, 0), new(width * 0.55f, height * 0.16f, width * 0.5f), 0, wall);
        if (dice.Chance(0.35))
            world.Surface.Box(new(0, height * 1.2f, 0), new(width * 0.06f, height * 0.3f, width * 0.06f), 0, wall);
    }
}
