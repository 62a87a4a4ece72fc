/*
 * Builds the airship, planet, halo and windmill in the frame that the caller has set. What moves,
 * which is the airship, the halo's lit blocks and the sails, is first built in a Model around its
 * own origin and then handed to world.Roaming or world.Moving. The rest goes straight into
 * world.Surface.
 */
using Dova.Engine;
using Dova.Engine.Modelling;

namespace Dova.World;

/// <summary>What hangs in the air around the origin, or catches the wind above it.</summary>
public static class SkySights
{
    /// <summary>Lies along x, with a lit board on each flank.</summary>
    public static void Airship(Scenery world, Theme theme)
    {
        var (ship, silver) = (new Model(), Color.Rgb(0xC8D4F8).Coat(0.5f, glow: 0.16f));
        // The hull's profile runs along y, and the quarter turn lays it along x, with its -52 end
        // at x = 52, where the fins sit.
        using (ship.At(Matrix4x4.CreateRotationZ(MathF.PI / 2)))
            ship.Gores(16, Profile.Smooth(new(0, -52), new(7, -42), new(13, -22), new(15, 0), new(14, 22), new(10, 38), new(5, 46),
                new(0, 48)),
                silver, silver.Darker(0.14f));
        for (var fin = 0; fin < 4; fin++)
            using (ship.At(Matrix4x4.CreateRotationX(fin * MathF.PI / 2)))
                ship.Plate([new(30, 9), new(50, 2), new(54, 17), new(44, 17)], 0.8f, 0, theme.Accents[0].Lamp(0.35f));
        ship.Box(new(-6, -16.5f, 0), new(22, 4.5f, 6), 1.2f, silver).Box(new(-6, -16.8f, 0), new(19, 1.4f, 6.2f), 0, Color.Rgb(0xFFD08A)
            .Lamp(0.6f));
        foreach (var x in (float[])[-28, 28])
            using (ship.At(Matrix4x4.CreateRotationY(MathF.PI / 2) * Matrix4x4.CreateTranslation(x, 0, 0)))
                ship.Hoop(Vector3.Zero, 12.4f, 0.7f, theme.Strip.Lamp(0.7f), steps: 16);
        // Five chevrons a side stand 8 apart, from -16 to 16. Adding 2 keeps the colour index from
        // 0 up, since a negative i would leave a negative remainder.
        for (var i = -2; i <= 2; i++)
            foreach (var z in (float[])[-14.9f, 14.9f])
                using (ship.At(Matrix4x4.CreateRotationZ(MathF.PI / 2) * Matrix4x4.CreateTranslation(i * 8, 0, z)))
                    ship.Plate(Outline.Chevron(10, 7, 3), 1, 0, theme.Accents[(i + 2) % theme.Accents.Length].Lamp(0.6f));
        world.Roaming.Travels(ship.Moved(15, 0, 0), Motion.Drift, 0, new(-40, 6, 0));
    }

    /// <summary>A ringed globe of light that the road winds around.</summary>
    public static void Planet(Scenery world, Theme theme)
    {
        const float radius = 42;
        const int bands = 12;
        using var _ = world.At(Matrix4x4.CreateRotationZ(0.4f) * Matrix4x4.CreateRotationX(-0.3f));
        var globe = Profile.HalfCircle(radius, bands);
        // Each slice takes two points and shares one with the next, so the bands meet without a
        // gap. Odd bands get 0.18 more of the second colour, which makes stripes: band 3 mixes at
        // 0.43, band 4 at 0.33.
        for (var band = 0; band < bands; band++)
            world.Surface.Loft(Footprint.Round(32), globe[band..(band + 2)],
                Color.Lerp(Color.Rgb(0x6A3CF0), Color.Rgb(0xFF8AD0), band / (float)bands + band % 2 * 0.18f).Coat(0.3f, glow: 0.22f));
        // The radii are 56.7, 65.1 and 73.5, so 8.4 apart, and a ring 5.5 wide leaves a gap to the
        // next.
        for (var ring = 0; ring < 3; ring++)
            world.Surface.Loft(Footprint.Round(48, radius * (1.35f + ring * 0.2f)), Profile.Bevelled(0, new(0, 0), new(5.5f, 0), new(0, 0.6f)),
                theme.Accents[ring % theme.Accents.Length].Lamp(0.42f));
    }

    /// <summary>A ring of light that turns about the road.</summary>
    public static void Halo(Scenery world, float edge, Color color)
    {
        var (radius, wheel) = (edge + 8, new Model());
        using var _ = world.At(Vector3.UnitY * 4);
        world.Surface.LastingTube(JumpHoop.Ring(radius, 0), _ => 0.35f, 6, color.Lamp(0.65f));
        for (var i = 0; i < 9; i++)
            using (wheel.At(Matrix4x4.CreateRotationZ(i * MathF.Tau / 9)))
                wheel.Box(new(0, radius + 1.8f, 0), new(7, 0.9f, 0.9f), 0, color.Lamp(0.45f).Lighter(0.3f));
        // The colour's red part serves as the phase, so halos whose red differs do not turn in
        // step.
        world.Moving.Turns(wheel, color.R);
    }

    public static void Windmill(Scenery world)
    {
        const float hub = 25;
        world.Surface.Loft(Footprint.Round(12), Profile.Smooth(new(7.5f, -10), new(4.2f, hub - 1)), WorldColors.OffWhite)
            .Loft(Footprint.Round(12), Profile.Smooth(new(5, hub - 1.5f), new(4, hub + 2.5f), new(0, hub + 5.5f)), Color.Rgb(0xE0452F)
            .Coat(0.3f))
            .Cylinder(new(0, 7, 0), 7.4f, 0.6f, 12, 0, WorldColors.Wood).Box(new(0, 14, -5), new(1.6f, 2.6f, 0.8f), 0, WorldColors.Navy);
        var sails = new Model().Ball(Vector3.Zero, new(1.2f, 1.2f, 3), 8, WorldColors.Wood);
        for (var i = 0; i < 4; i++)
            using (sails.At(Matrix4x4.CreateRotationZ(i * MathF.PI / 2)))
                sails.Box(new(0, 9, 0), new(0.6f, 18, 0.6f), 0, WorldColors.Wood)
                    .Box(new(2, 11, 0), new(3.6f, 13, 0.2f), 0, Color.Rgb(0xFFF2DC).Lamp(0.16f));
        // Puts the sails' own origin on the hub, in front of the tower, so that they turn about
        // it. They are 18 long and the hub is 25 up, so the tips pass 7 above the ground.
        using (world.At(new Vector3(0, hub, -7.5f)))
            world.Moving.Turns(sails, phase: 0);
    }
}
