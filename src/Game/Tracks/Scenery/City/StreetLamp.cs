using Dova.Engine;
using Dova.Engine.Modelling;

namespace Dova.World;

/// <summary>What beats the time along the road. The road lies at +x.</summary>
public static class StreetLamp
{
    public const float Strength = 2.8f;

    /// <summary>Where the light comes from.</summary>
    public static readonly Vector3 Head = new(3, 7.4f, 0);

    static readonly Color Warm = Color.Rgb(0xFFD9A0), Metal = Color.Rgb(0x2E3766);

    public static Color LightOf(Theme theme, int side) =>
        theme.Town == Town.Nightlife ? Color.Lerp(AccentOf(theme, side), Color.White, 0.35f) : Warm;

    public static void Add(Scenery world, Theme theme, int side)
    {
        if (theme.Town == Town.Resort)
            AddBeachFlag(world, AccentOf(theme, side));
        else if (theme.Town == Town.Nightlife)
            AddNeon(world.Trim, AccentOf(theme, side), theme.LampGlow);
        else
            AddArm(world, theme.LampGlow);
    }

    static Color AccentOf(Theme theme, int side) => theme.Accents[side < 0 ? 0 : 1 % theme.Accents.Length];

    static void AddArm(Scenery world, float glow)
    {
        var metal = Metal.Coat(0.5f);
        world.Trim.Cylinder(Vector3.Zero, 0.34f, 0.9f, 7, 0, metal);
        Vector3[] bend = [new(0, 0.5f, 0), new(0, 4.5f, 0), new(0.15f, 6.6f, 0), new(1.2f, 7.7f, 0), new(2.7f, 7.8f, 0)];
        world.Trim.LastingTube(Curve.Through(3, bend), _ => 0.13f, 5, metal);
        world.Trim.Box(new(3, 7.78f, 0), new(1.7f, 0.26f, 0.62f), 0, metal);
        world.Trim.Box(new(3, 7.62f, 0), new(1.4f, 0.12f, 0.44f), 0, Warm.Lamp(0.75f * glow));
        world.Trim.Box(new(-1.05f, 5.9f, 0), new(2.1f, 0.14f, 0.14f), 0, metal);
        foreach (var (x, color) in ((float, Color)[])[(-0.65f, WorldColors.Magenta), (-1.6f, WorldColors.Cyan)])
            world.Thin.Flag(new(x - 0.41f, 5.85f, 0), new(x + 0.41f, 5.85f, 0), new(0, -2, 0), color, taper: 0.7f);
    }

    static void AddBeachFlag(Scenery world, Color color)
    {
        world.Trim.LastingTube([new(0, 0, 0), new(0, 5.2f, 0), new(-0.25f, 6.2f, 0), new(-1.2f, 6.8f, 0)], _ => 0.06f, 4, WorldColors.OffWhite);
        Sheet(color, new(-0.05f, 2.9f), new(-0.05f, 5.2f), new(-0.3f, 6.15f), new(-1.2f, 6.7f), new(-1.35f, 5.2f), new(-1.25f, 3.3f));
        Sheet(WorldColors.OffWhite, new(-1.1f, 2.2f), new(-0.05f, 1.8f), new(-0.05f, 2.9f), new(-1.25f, 3.3f));

        void Sheet(Color cloth, params Vector2[] corners)
        {
            int[] added = [.. corners.Select(corner =>
                world.Thin.AddVertex(new Vector3(corner, 0), Vector3.UnitZ, cloth.Cloth().Loose(corner is { X: < -1, Y: < 6 } ? 0.5f : 0)))];
            for (var i = 2; i < added.Length; i++)
                world.Thin.Triangle(added[0], added[i - 1], added[i]);
        }
    }

    static void AddNeon(Model mesh, Color color, float glow)
    {
        Vector3[] pole = [new(0, 0, 0), new(-0.5f, 5.4f, 0), new(0.4f, 7.4f, 0), new(3.6f, 8.2f, 0)];
        mesh.LastingTube(pole, _ => 0.17f, 4, Metal.Coat(0.5f));
        Vector3[] light = [new(0.02f, 2.4f, 0), .. pole[1..].Select(point => point + new Vector3(0.22f, -0.2f, 0))];
        mesh.LastingTube(light, _ => 0.11f, 4, color.Lamp(0.62f * glow));
    }
}
