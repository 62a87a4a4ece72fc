using Dova.Engine;
using Dova.Engine.Modelling;

namespace Dova.World;

/// <summary>A gate that the sea has washed into a cliff, with palms on top.</summary>
public static class RockArch
{
    const float Height = 18, Stone = 5;

    public static void Add(Scenery world, TrackLine track, float distance)
    {
        var dice = new RandomSource((int)distance);
        var frame = track.FrameAt(distance);
        var reach = track.EdgeAt(distance) + Stone * 2.2f;
        using var _ = world.At(frame.Position with { Y = 0 }, frame.Heading());
        foreach (var place in Shapes.Bow(reach, Height, 9, fullness: 0.8f))
        {
            var size = Stone * dice.Range(0.85f, 1.1f) * (1.3f - 0.45f * place.Y / Height);
            Terrain.Rock(world.Surface, place, new Vector3(size * 1.35f, size * 0.85f, size * 1.3f), dice);
            Planting.Bush(world, place + new Vector3(dice.Range(-2f, 2f), size * 0.35f, -size), dice.Range(3f, 4.6f), Palette.Magenta);
            if (place.Y > Height * 0.7f && dice.Chance(0.75))
                Planting.Palm(world, place + Vector3.UnitY * size * 0.7f, dice.Range(5f, 8f), dice.Range(0, 999), new(place.X * 0.15f, 0, 0));
        }
        foreach (var side in (float[])[-1, 1])
            for (var i = 1; i <= 3; i++)
                Terrain.Rock(world.Surface, new(side * (reach + i * 6), 0, dice.Range(-5f, 5f)), new Vector3(7, 17 - i * 4, 8), dice);
    }
}
