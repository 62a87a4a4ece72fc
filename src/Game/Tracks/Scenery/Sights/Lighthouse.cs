/*
 * Stacks a striped tower on two boulders at water level, with a gallery, a lit lantern, a roof and
 * a halo. Heights are chained by hand: the bands end at 35, the gallery at 35.8 and the lantern at
 * 39.2, just inside the roof, so moving one means moving those above.
 */
using Dova.Engine;
using Dova.Engine.Modelling;

namespace Dova.World;

/// <summary>Stands on a rock in the water.</summary>
public static class Lighthouse
{
    public static void Add(Scenery world)
    {
        var mesh = world.Surface;
        mesh.Ball(new(0, Ground.WaterLevel, 0), new(17, 5, 14), 12, Color.Rgb(0x9A8C92));
        mesh.Ball(new(8, Ground.WaterLevel, 7), new(8, 3, 9), 9, Color.Rgb(0x8A7C86));
        for (var band = 0; band < 6; band++)
        {
            // Bands meet without a step because both take their radius from RadiusAt: band 0 runs
            // from 2 to 7.5 and band 1 goes on from 7.5.
            var (low, high) = (2 + band * 5.5f, 7.5f + band * 5.5f);
            mesh.Loft(Footprint.Round(20), Profile.Smooth(new(RadiusAt(low), low), new(RadiusAt(high), high)),
                (band % 2 == 0 ? Color.Rgb(0xE8402F) : WorldColors.OffWhite).Coat(0.3f));
        }
        mesh.Cylinder(new(0, 35, 0), 4.4f, 0.8f, 18, 0.2f, WorldColors.OffWhite);
        mesh.Cylinder(new(0, 35.8f, 0), 2.3f, 3.4f, 14, 0, Color.Rgb(0xFFE9A8).Lamp(0.8f));
        mesh.Loft(Footprint.Round(18), Profile.Bevelled(0.1f, new(2.4f, 39), new(3.2f, 39.2f), new(0, 42.6f)),
            Color.Rgb(0xE8402F).Coat(0.4f));
        world.Glow.LightHalo(new(0, 37.5f, -4), 9, WorldColors.Yellow, 0.3f);
    }

    static float RadiusAt(float height) => 4.6f - height * 0.055f;
}
