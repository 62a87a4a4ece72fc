/*
 * Builds the tower around the origin in one go: a lofted shaft, two platforms with lit rims, two
 * spiral ribbons and a glowing ball on top. The ribbons get their points from OnShaft, which keeps
 * its own table of radii around the shaft, so a new shape for the shaft in Add needs new numbers
 * there too.
 */
using Dova.Engine;
using Dova.Engine.Modelling;

namespace Dova.World;

/// <summary>A tower of light that the whole city turns around.</summary>
public static class SkyNeedle
{
    const float Height = 250;

    public static void Add(Scenery world, Theme theme)
    {
        var mesh = world.Surface;
        var steel = Color.Rgb(0x3B3F7A).Coat(0.5f);
        mesh.Loft(Footprint.Round(20), Profile.Smooth(new(26, Ground.WaterLevel), new(17, 14), new(10, 50), new(7, 110), new(5.5f, 170),
            new(4, 215), new(0.6f, Height)), steel);
        foreach (var (at, size) in ((float, float)[])[(118, 20), (176, 15)])
        {
            mesh.Loft(Footprint.Round(28), Profile.Bevelled(0.6f, new(6, at - 7), new(size, at), new(size, at + 5), new(6, at + 9)),
                WorldColors.OffWhite.Coat(0.5f));
            // Lies 0.1 outside the platform's rim, so that the wall does not cover the light.
            mesh.Loft(Footprint.Round(28), Profile.Bevelled(0, new(size + 0.1f, at + 1.2f), new(size + 0.1f, at + 3.8f)),
                Color.Rgb(0xFFD08A).Lamp(0.55f));
            mesh.Loft(Footprint.Round(28),
                Profile.Bevelled(0.1f, new(size, at + 5.2f), new(size + 0.9f, at + 5.2f), new(size + 0.9f, at + 6), new(size, at + 6)),
                theme.Strip.Lamp(0.8f));
        }
        // Two ribbons of light wind up the shaft.
        foreach (var start in (float[])[0, MathF.PI])
            mesh.LastingTube([.. Enumerable.Range(0, 90).Select(i => OnShaft(start, i / 89f))], _ => 0.9f, 4,
                (start == 0 ? theme.Strip : WorldColors.Cyan).Lamp(0.85f));
        mesh.Ball(new(0, Height + 2, 0), new(2.2f), 10, WorldColors.Magenta.Lamp(0.95f));
        world.Glow.LightHalo(new(0, Height + 2, -2), 26, WorldColors.Magenta, 0.3f);
    }

    /// <summary>
    /// Takes t from 0 to 1 for five turns around the shaft, rising from 3 to 241. Add asks for 90
    /// points, about 20 degrees apart, and start sets the first angle, so 0 and pi put the two
    /// ribbons on opposite sides.
    /// </summary>
    static Vector3 OnShaft(float start, float t)
    {
        var radius = Curve.Sample(t * Height, (0, 27), (14, 17.6f), (50, 10.6f), (110, 7.6f), (170, 6.1f), (215, 4.6f), (250, 1)) + 0.2f;
        var (sin, cos) = MathF.SinCos(start + t * MathF.Tau * 5);
        return new Vector3(sin * radius, 3 + t * (Height - 12), cos * radius);
    }
}
