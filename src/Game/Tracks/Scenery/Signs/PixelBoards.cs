using Dova.Animation.PixelAnimationTool;
using Dova.Engine;
using Dova.Engine.Modelling;

namespace Dova.World;

/// <summary>Boards of small lamps, which pixels.frag lights from a <see cref="PixelReel"/>.</summary>
public static class PixelBoards
{
    /// <summary>A square one in a frame of neon, read by someone looking along +z. The number picks its first sheet and moment.</summary>
    public static void Wall(Scenery world, float size, int number, Color frame)
    {
        world.Surface.Box(new(0, 0, 0.3f), new(size + 0.5f, size + 0.5f, 0.4f), 0, frame.Lamp(0.4f));
        world[SceneryKind.Pixels].Board(Vector3.Zero, new(size), sheet: number % 64, lead: number * 23 % PixelSheet.Frames);
    }

    /// <summary>Upright in the xy plane. One that is wider than high shows the middle rows of its frames.</summary>
    public static Model Board(this Model mesh, Vector3 centre, Vector2 size, int sheet, int lead = 0)
    {
        var paint = Color.White.Coat(glow: 0.42f) with { Pattern = new Vector2(sheet, lead) };
        return mesh.Quad(Corner(-1, -1), Corner(1, -1), Corner(1, 1), Corner(-1, 1));

        int Corner(float x, float y) => mesh.AddVertex(centre + new Vector3(size * new Vector2(x, y) / 2, 0), -Vector3.UnitZ, paint,
            new Vector2(1 + x, 1 + y * size.Y / size.X) / 2);
    }
}
