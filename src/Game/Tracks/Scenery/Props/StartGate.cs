using Dova.Engine;
using Dova.Engine.Modelling;

namespace Dova.World;

/// <summary>A rounded arch over the road, with lamps or a chequered banner.</summary>
public static class StartGate
{
    /// <summary>Metres from the start line to its gate.</summary>
    public const float AfterStartLine = 12;

    const float Height = 9.2f;

    /// <summary>The size and the middle of what <see cref="GateLights"/> shows.</summary>
    public static readonly Vector2 Lights = new(9.6f, 1.4f);
    public static readonly Vector3 LightsPlace = new(0, Height - 3.3f, -0.92f);

    /// <summary>The feet stand beside the road, the reach from its middle.</summary>
    public static void Add(Scenery world, Frame frame, float reach, SignArt banner, Color color)
    {
        using var _ = world.At(frame.Matrix);
        Vector3[] corners =
        [
            new(-reach, -0.5f, 0), new(-reach, 3, 0), new(-reach + 0.1f, 6.2f, 0), new(-reach + 2.2f, Height - 0.3f, 0),
            new(-4, Height, 0), new(4, Height, 0),
            new(reach - 2.2f, Height - 0.3f, 0), new(reach - 0.1f, 6.2f, 0), new(reach, 3, 0), new(reach, -0.5f, 0),
        ];
        var arch = Curve.Through(4, corners);
        var path = Frame.Along(arch);
        world.Surface.Sweep(path, Beam(0.75f, 1, 0.2f), color.Coat(0.5f));
        world.Surface.Sweep(path, Beam(0.92f, 0.34f, 0.1f), WorldColors.Yellow.Coat(0.4f));
        foreach (var z in (float[])[-1.04f, 1.04f])
            world.Surface.Sweep(Frame.Along([.. arch.Select(p => p with { Z = z })]), Beam(0.1f, 0.08f, 0), WorldColors.Magenta.Lamp(0.6f));

        world.Surface.Box(new(0, Height - 1.35f, 0), new(11.4f, 2.3f, 2.3f), 0.2f, WorldColors.Navy.Coat(0.5f));
        // Whoever has crossed the line is filmed from the front, with the gate behind him.
        foreach (var heading in (float[])[0, 180])
            using (world.At(new Vector3(0, Height - 1.35f, 0), heading))
                world.Sign.Panel(banner, new(0, 0, -1.17f), 10.8f, 2, 0.32f);
        world.Surface.Box(LightsPlace + Vector3.UnitZ * 0.42f, new(Lights.X + 0.4f, Lights.Y + 0.3f, 0.7f), 0.1f, WorldColors.Navy);
        foreach (var x in (float[])[-reach, reach])
            AddFoot(world, x);
        AddPennants(world);
    }

    static ProfilePoint[] Beam(float halfWidth, float halfDepth, float bevel) => Profile.Bevelled(bevel,
        new(halfDepth, 0), new(halfDepth, halfWidth), new(-halfDepth, halfWidth), new(-halfDepth, -halfWidth), new(halfDepth, -halfWidth),
            new(halfDepth, 0));

    static void AddFoot(Scenery world, float x)
    {
        for (var i = 0; i < 3; i++)
        {
            world.Surface.Box(new(x, 3.2f + i * 1.45f, -1.12f), new(1.42f, 1.42f, 0.16f), 0.04f, WorldColors.OffWhite);
            world.Sign.Panel(i == 1 ? SignCatalogue.Star : SignCatalogue.Wave, new(x, 3.2f + i * 1.45f, -1.21f), 1.24f, 1.24f, 0.3f);
        }
        world.Surface.Box(new(x, 0.9f, 0), new(2.5f, 2.4f, 2.9f), 0.25f, WorldColors.OffWhite.Coat(0.4f));
        world.Surface.Box(new(x, 1.15f, 0), new(2.62f, 0.5f, 3.02f), 0.1f, WorldColors.Orange.Coat(0.4f));
    }

    static void AddPennants(Scenery world)
    {
        Color[] colors = [WorldColors.Yellow, WorldColors.Magenta, WorldColors.Cyan, WorldColors.Orange];
        for (var i = 0; i < 9; i++)
        {
            var x = (i - 4) * 1.9f;
            world.Surface.Box(new(x, Height + 1.5f, 0), new(0.09f, 1.8f, 0.09f), 0, WorldColors.OffWhite);
            world.Thin.Flag(new(x, Height + 1.6f, 0), new(x, Height + 2.4f, 0), new(1.4f, 0, 0), colors[i % 4], taper: 0.1f);
        }
    }
}
