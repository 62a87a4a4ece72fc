/*
 * Builds two port sights around the origin, with the road along z and edge as half its width. Both
 * keep their supports outside that edge and span the road high above it. Fixed parts go into the
 * scenery's Surface, while smoke, light beams and the crane's hanging boat go through helpers of
 * their own. Steelworks draws its smoke from a fixed seed, so it repeats from build to build.
 */
using Dova.Engine;
using Dova.Engine.Modelling;

namespace Dova.World;

/// <summary>The giants of the port.</summary>
public static class HeavyIndustry
{
    static readonly Paint Red = Color.Rgb(0xE8402F).Coat(0.3f, glow: 0.14f), White = WorldColors.OffWhite.Coat(0.3f, glow: 0.12f);

    /// <summary>Glowing halls under smoking chimneys on both sides, with pipes from one to the other.</summary>
    public static void Steelworks(Scenery world, float edge)
    {
        var (mesh, dice) = (world.Surface, new RandomSource(2));
        var rust = Color.Rgb(0x6C4038).Coat(0.2f);
        foreach (var side in (float[])[-1, 1])
        {
            // Undone at the end of each pass, so the pipes after the loop are again measured from
            // the road's middle. The hall is 32 wide and begins 5 beyond the edge.
            using var _ = world.At(new Vector3(side * (edge + 21), 0, 12));
            mesh.Box(new(0, 10, 0), new(32, 22, 36), 0.3f, rust);
            mesh.HipRoof(new(17, 19), 21, 7, WorldColors.Steel);
            // The lit boxes are 0.4 longer than the hall, so just 0.2 shows on each wall, as
            // windows. One set runs through it lengthwise, the other across.
            for (var bay = -2; bay <= 2; bay++)
                mesh.Box(new(bay * 6, 11, 0), new(2.2f, 9, 36.4f), 0, WorldColors.Orange.Lamp(0.42f))
                    .Box(new(0, 11, bay * 6.6f), new(32.4f, 9, 2.2f), 0, WorldColors.Orange.Lamp(0.42f));
            // Multiplying by -side mirrors the pair, which puts the taller chimney nearer the road
            // on both sides.
            foreach (var (x, height) in ((float, float)[])[(-side * 9, 46), (side * 8, 38)])
            {
                for (var band = 0; band < 6; band++)
                    mesh.Cylinder(new(x, 20 + band * (height - 20) / 6, 0), 3.4f - band * 0.16f, (height - 20) / 6, 12, 0, band % 2 == 0
                        ? White : Red);
                using (world.At(new Vector3(x, height, 0)))
                    Smoke.Add(world, 3.5f, Color.Rgb(0xB8C0C8), dice);
            }
        }
        // The pipes end 6 beyond the edge, one inside the walls of the halls, which hides their
        // ends.
        foreach (var (height, color) in ((float, Color)[])[(13, WorldColors.Yellow), (16, WorldColors.Concrete), (19, WorldColors.Cyan)])
            mesh.Tube([new(-edge - 6, height, 0), new(edge + 6, height, 0)], 1.1f, 8, color.Coat(0.5f, glow: 0.12f));
    }

    /// <summary>It carries a whole boat over the road.</summary>
    public static void ShipyardCrane(Scenery world, float edge)
    {
        const float height = 42;
        var yellow = WorldColors.Yellow.Coat(0.4f, glow: 0.2f);
        var (mesh, reach) = (world.Surface, edge + 26);
        // Nine segments, each as wide as the step between them, make an unbroken girder that
        // reaches an eighth of reach past the legs' tops.
        for (var i = -4; i <= 4; i++)
            mesh.Box(new(i * reach / 4, height, 0), new(reach / 4, 7, 5), 0.2f, i % 2 == 0 ? yellow : White)
                .Ball(new(i * reach / 4, height - 3.8f, -2.6f), new(0.8f), 6, Color.Rgb(0xFFE9C0).Lamp(0.9f));
        world.Sign.Panel(SignCatalogue.Cup, new(0, height, -2.7f), 29, 5.4f, 0.4f);
        foreach (var side in (float[])[-1, 1])
        {
            foreach (var z in (float[])[-14, 14])
                mesh.Tube([new(side * (reach + 5), -4, z), new(side * reach, height, z / 10)], t => 1.8f + t, 4, paint: yellow);
            mesh.Box(new(side * (reach + 5), 0, 0), new(6, 7, 34), 0.4f, WorldColors.Navy)
                .Box(new(side * (reach + 3), 20, 0), new(2, 2, 19), 0, White);
            world.Glow.LightBeam(new(side * reach / 2, height - 4, -3), new(side * reach / 2, 2, -3), 12, Color.Rgb(0xFFE9C0), 0.2f);
        }

        // Raises the glow of the boat's dull parts to 0.16 and leaves brighter ones as they are.
        // The cables are added after Placed, so the doubling does not touch their measures.
        var load = Boats.Tug(WorldColors.Cyan).Each((ref v) => v.Finish = v.Finish with { Glow = MathF.Max(v.Finish.Glow, 0.16f) })
            .Placed(Matrix4x4.CreateScale(2) * Matrix4x4.CreateRotationY(MathF.PI / 2) * Matrix4x4.CreateTranslation(0, -24, 0));
        foreach (var x in (float[])[-11, 11])
            load.Tube([new(x, -20, 0), new(x / 4, 0, 0)], 0.25f, 4, WorldColors.Yellow.Lamp(0.2f));
        // The load's origin, where the cables end, goes to height 40, and the boat is placed 24
        // below. Boat and cables are one model, so they move together.
        using (world.At(Vector3.UnitY * (height - 2)))
            world.Moving.Floats(load, phase: 0, roll: 4);
    }
}
