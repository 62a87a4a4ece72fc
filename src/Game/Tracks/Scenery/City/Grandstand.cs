using Dova.Engine;
using Dova.Engine.Modelling;

namespace Dova.World;

/// <summary>Stepped seats full of people. The crowd faces +x; z runs along the road.</summary>
public static class Grandstand
{
    const int Rows = 5;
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
            for (var z = -length / 2 + 0.6f; z < length / 2 - 0.4f; z += dice.Range(1.1f, 1.8f))
                new Spectator(dice).Add(world.Crowd, new(x, top, z), isNear: false);
        }
        mesh.Box(new(0.75f, 1.05f, 0), new(0.25f, 2.1f, length), 0.06f, WorldColors.OffWhite);
        for (var i = 0; i < 3; i++)
            using (world.At(Matrix4x4.CreateRotationY(-MathF.PI / 2) * Matrix4x4.CreateTranslation(0.9f, 1.05f, (i - 1) * length / 3f)))
                world.Sign.Panel(SignCatalogue.Cup, Vector3.Zero, length / 3f - 0.2f, 1.7f, 0.2f);
        AddRoof(mesh, length);
    }

    /// <summary>A step right behind the barrier, from which people look over it.</summary>
    public static void Terrace(Scenery world, TrackLine track, float from, float to, int side, float gate)
    {
        const float height = 0.85f, gateRoom = 1.9f;
        var dice = new RandomSource((int)from + side);
        world.Trim.Sweep([.. track.Frames(from, to, 6).Select(frame => track.FrameAt(frame.Distance, MiddleAt(frame.Distance)))],
            Profile.Bevelled(0, new(1.3f, -1), new(1.3f, height), new(-1.3f, height), new(-1.3f, -1)), Color.Rgb(0x4F5FBE));
        for (var (distance, row) = (from + 0.5f, 1); distance < to; distance += dice.Range(0.8f, 1.7f), row = -row)
        {
            var frame = track.FrameAt(distance, MiddleAt(distance) + row * dice.Range(0.3f, 0.8f), height);
            if (MathF.Abs(gate - distance) < gateRoom)
                continue;
            using (world.At(frame.Position, frame.Heading() + (side > 0 ? 165 : 15)))
                new Spectator(dice).Add(world.Crowd, Vector3.Zero, isNear: true);
        }

        float MiddleAt(float distance) => side * (track.EdgeAt(distance) + 1.5f);
    }

    static void AddRoof(Model mesh, float length)
    {
        var back = -Rows * RowDepth;
        for (var z = -length / 2 + 0.5f; z <= length / 2; z += (length - 1f) / 4f)
            mesh.LastingTube([new(back, 0, z), new(back, 8, z), new(back + 1, 10, z), new(0.6f, 10.8f, z)], _ => 0.22f, 6, WorldColors.OffWhite);
        var stripe = length / 14f;
        for (var i = 0; i < 14; i++)
            using (mesh.At(Matrix4x4.CreateRotationZ(0.12f)
                * Matrix4x4.CreateTranslation(back / 2 + 0.4f, 10.7f, -length / 2 + (i + 0.5f) * stripe)))
                mesh.Box(Vector3.Zero, new(9.6f, 0.3f, stripe), 0.1f, i % 2 == 0 ? WorldColors.Orange : WorldColors.OffWhite);
    }
}
