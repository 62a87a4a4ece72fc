/*
 * Piles rocks along a bow over the track, plants bushes and palms on them, and props both feet
 * with shrinking rocks. The random source is seeded with the whole part of the distance, so an
 * arch looks the same at each build. Draws are taken in order, so adding one changes what follows.
 */
using Dova.Engine;

namespace Dova.World;

/// <summary>A gate that the sea has washed into a cliff, with palms on top. It grows with the height at which riders pass.</summary>
public static class RockArch
{
    public static void Add(Scenery world, TrackLine track, float distance, Theme theme)
    {
        var dice = new RandomSource((int)distance);
        var frame = track.FrameAt(distance);
        var isFlown = track.IsInGap(distance, 0);
        var stone = isFlown ? 7.5f : 5;
        // Height is measured from y = 0, where the arch is placed, so the clearance is added to
        // the road's own height: a road at 10 gets an arch of 28, or 39 over a gap.
        var (reach, height) = (track.EdgeAt(distance) + stone * 2.3f, frame.Position.Y + (isFlown ? 29 : 18));
        using var _ = world.At(frame.Position with { Y = 0 }, frame.Heading());
        foreach (var place in Shapes.Bow(reach, height, (int)((reach + height) * 1.25f / stone) + 1, fullness: 0.75f))
        {
            // Stones shrink from 1.3 at the foot to 0.85 at the top, before the random part.
            var size = stone * dice.Range(0.85f, 1.1f) * (1.3f - 0.45f * place.Y / height);
            Terrain.Rock(world.Surface, place, new Vector3(size * 1.35f, size * 1.05f, size * 1.3f), theme, dice);
            Planting.Bush(world, place + new Vector3(dice.Range(-2f, 2f), size * 0.45f, -size), dice.Range(3f, 4.6f), WorldColors.Magenta);
            if (place.Y > height * 0.7f && dice.Chance(0.75))
                Planting.Palm(world, place + Vector3.UnitY * size * 0.9f, dice.Range(5f, 8f), dice.Range(0, 999), new(place.X * 0.15f, 0, 0));
        }
        foreach (var side in (float[])[-1, 1])
            for (var i = 1; i <= 3; i++)
                Terrain.Rock(world.Surface, new(side * (reach + i * stone * 1.2f), 0, dice.Range(-5f, 5f)),
                    new Vector3(stone * 1.4f, height * (0.95f - i * 0.22f), stone * 1.6f), theme, dice);
    }
}
