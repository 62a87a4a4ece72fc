using Dova.Engine;
using Dova.Engine.Modelling;

namespace Dova.World;

/// <summary>Stepped seats full of people. The crowd faces +x; z runs along the road.</summary>
public static class Grandstand
{
    const int Rows = 6;
    const float RowDepth = 1.25f;
    const float RowHeight = 0.8f;

    public const float Length = 34;

    public static void Add(Scenery world)
    {
        const float length = Length;
        var dice = new RandomSource(11);
        var mesh = world.Surface;
        for (var row = 0; row < Rows; row++)
        {
            var (x, top) = (-row * RowDepth, 1.6f + row * RowHeight);
            mesh.Box(new(x, top / 2f, 0f), new(RowDepth, top, length), 0.06f, row % 2 == 0 ? Color.Rgb(0x3C4A9E) : Color.Rgb(0x4F5FBE));
            for (var z = -length / 2 + 0.6f; z < length / 2 - 0.4f; z += dice.Range(1f, 1.4f))
                Spectators.Add(world.Detail, new(x, top, z), dice);
        }
        mesh.Box(new(0.75f, 1.05f, 0), new(0.25f, 2.1f, length), 0.06f, Palette.OffWhite);
        for (var i = 0; i < 3; i++)
            using (world.At(Matrix4x4.CreateRotationY(-MathF.PI / 2) * Matrix4x4.CreateTranslation(0.9f, 1.05f, (i - 1) * length / 3f)))
                world.Sign.Panel(SignCatalogue.Cup, Vector3.Zero, length / 3f - 0.2f, 1.7f, 0.2f);
        AddRoof(mesh, length);
    }

    static void AddRoof(Model mesh, float length)
    {
        var back = -Rows * RowDepth;
        for (var z = -length / 2 + 0.5f; z <= length / 2; z += (length - 1f) / 4f)
            mesh.Tube([new(back, 0, z), new(back, 8, z), new(back + 1, 10, z), new(0.6f, 10.8f, z)], 0.22f, 6, Palette.OffWhite);
        var stripe = length / 14f;
        for (var i = 0; i < 14; i++)
            using (mesh.At(Matrix4x4.CreateRotationZ(0.12f)
                * Matrix4x4.CreateTranslation(back / 2 + 0.4f, 10.7f, -length / 2 + (i + 0.5f) * stripe)))
                mesh.Box(Vector3.Zero, new(9.6f, 0.3f, stripe), 0.1f, i % 2 == 0 ? Palette.Orange : Palette.OffWhite);
    }
}
