using Dova.Engine;
using Dova.Engine.Modelling;

namespace Dova.World;

public static class Billboards
{
    /// <summary>A lit board on legs, read by someone looking along +z.</summary>
    public static void Board(Scenery world, SignArt art, float width, float footHeight)
    {
        var height = width / art.Aspect;
        var centre = new Vector3(0f, footHeight + height / 2, 0f);
        world.Surface.Box(centre + new Vector3(0, 0, 0.4f), new(width + 0.9f, height + 0.9f, 0.7f), 0.18f, WorldColors.Navy.Coat(0.4f));
        world.Sign.Panel(art, centre, width, height, 0.30f);
        foreach (var x in (float[])[-width * 0.3f, width * 0.3f])
            world.Surface.LastingPost(new(x, footHeight / 2f, 0.5f), new(0.45f, footHeight, 0.45f), 0.08f, WorldColors.Steel);
        for (var i = -1; i <= 1; i++)
        {
            world.Detail.Box(new(i * width * 0.3f, centre.Y + height / 2 + 0.6f, -0.9f), new(0.12f, 0.12f, 2), 0, WorldColors.Steel);
            world.Detail.Box(new(i * width * 0.3f, centre.Y + height / 2 + 0.55f, -1.9f), new(1.1f, 0.22f, 0.4f), 0.05f,
                Color.Rgb(0xFFE9C0).Lamp(0.55f));
        }
    }

    /// <summary>A shining picture in a frame of neon, read by someone looking along +z.</summary>
    public static void Screen(Scenery world, SignArt art, float width, Color frame)
    {
        var height = width / art.Aspect;
        world.Surface.Box(new(0, 0, 0.3f), new(width + 0.5f, height + 0.5f, 0.4f), 0, frame.Lamp(0.55f));
        world.Sign.Panel(art, Vector3.Zero, width, height, 0.36f);
    }

    /// <summary>A tall sign that sticks out of a wall; both sides carry the word.</summary>
    public static void Blade(Scenery world, SignArt art, float height)
    {
        var width = height * art.Aspect;
        world.Surface.Box(Vector3.Zero, new(width + 0.3f, height + 0.3f, 0.4f), 0.12f, WorldColors.Navy.Coat(0.4f));
        world.Detail.Box(new(-width / 2 - 0.3f, height * 0.3f, 0), new(0.8f, 0.15f, 0.15f), 0, WorldColors.Steel);
        world.Detail.Box(new(-width / 2 - 0.3f, -height * 0.3f, 0), new(0.8f, 0.15f, 0.15f), 0, WorldColors.Steel);
        world.Sign.Panel(art, new(0, 0, -0.21f), width, height, 0.42f);
        using (world.At(Matrix4x4.CreateRotationY(MathF.PI)))
            world.Sign.Panel(art, new(0, 0, -0.21f), width, height, 0.42f);
    }
}
