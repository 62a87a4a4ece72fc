using Dova.Engine;
using Dova.Engine.Modelling;

namespace Dova.World;

public static class Spectators
{
    /// <summary>Crowds stand under roofs and in each other's shade, where they would be one dark mass.</summary>
    const float Cheer = 0.17f;

    static readonly Color[] Shirts = [Palette.Yellow, Palette.Orange, Palette.Cyan, Palette.Magenta, Palette.OffWhite,
        Color.Rgb(0x8C5BFF), Color.Rgb(0x4BD66B)];
    static readonly Color[] Skins = [Color.Rgb(0xF2C09A), Color.Rgb(0xC98A5E), Color.Rgb(0x8A5636)];

    /// <summary>A loose row of people behind the barrier.</summary>
    public static void Line(Scenery world, TrackLine track, float from, float to, float sideways, int seed)
    {
        var dice = new RandomSource(seed);
        for (var distance = from; distance < to; distance += dice.Range(1.1f, 2.8f))
            Add(world.Detail, track.FrameAt(distance).Point(sideways + dice.Range(-0.7f, 0.7f), 0f) with { Y = 0.9f }, dice, roundness: 6);
    }

    public static void Add(Model mesh, Vector3 foot, RandomSource dice, int roundness = 4)
    {
        var shirt = dice.Pick(Shirts).Lamp(Cheer);
        var height = dice.Range(0.75f, 1.05f);
        using (mesh.At(foot))
        {
            mesh.Loft(Footprint.Round(roundness), Profile.Smooth(new(0.2f, 0), new(0.27f, height * 0.6f), new(0.14f, height),
                new(0, height)), shirt);
            mesh.Ball(new(0, height + 0.2f, 0), new(0.2f), roundness + 1, dice.Pick(Skins).Lamp(Cheer));
            if (!dice.Chance(0.35f))
                return;
            foreach (var side in (float[])[-0.27f, 0.27f])
                mesh.Box(new(side * 0.4f, height + 0.25f, side), new(0.12f, 0.7f, 0.12f), 0, shirt);
        }
    }
}
