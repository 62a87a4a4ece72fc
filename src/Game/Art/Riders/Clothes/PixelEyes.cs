using Dova.Engine;
using Dova.Engine.Modelling;
using Dova.Engine.Rendering;

namespace Dova.Art.Riders;

/// <summary>What a display shows until it is given something else: a face that blinks.</summary>
public static class PixelEyes
{
    public const int Frames = 16;
    const int Width = 16, Height = 10;

    static readonly string[] Open =
        ["........", "..###...", "..###...", "..###...", "..###...", "........", "...#....", "....#...", ".....###", "........"];
    static readonly string[] Shut = ["........", "........", "........", "........", ".#####..", .. Open[5..]];
    static readonly Color Lit = Color.Rgb(0x2BD9FF), Unlit = Color.Rgb(0x0A0C14);

    /// <summary>The frames side by side.</summary>
    public static PixelTexture Sheet()
    {
        var sheet = new PixelTexture(Width * Frames, Height) { Filter = TextureFilter.Nearest, HasLevels = false };
        for (var i = 0; i < sheet.Width * Height; i++)
        {
            var (x, y) = (i % sheet.Width, i / sheet.Width);
            var colour = At(x / Width == Frames - 1 ? Shut : Open, x % Width, y).ToVector() * 255;
            for (var part = 0; part < 4; part++)
                sheet.Pixels[i * 4 + part] = (byte)colour[part];
        }
        return sheet;
    }

    /// <summary>The open face as coloured squares on a <see cref="DisplayMesh"/>, for pictures that know no textures.</summary>
    public static Mesh PaintedOn(Mesh display)
    {
        var face = new Model();
        for (var x = 0; x < Width; x++)
            for (var y = 0; y < Height; y++)
                face.Quad(Corner(x, y), Corner(x + 1, y), Corner(x + 1, y + 1), Corner(x, y + 1),
                    display.Normals[display.Normals.Length / 2],
                    new Paint(At(Open, x, y), Finish.Lamp));
        return face.OnBone((int)Bone.Head).ToMesh();

        Vector3 Corner(int x, int y) => DisplayMesh.PointOf(display, new Vector2((float)x / Width, (float)y / Height));
    }

    /// <summary>The rows above are the left half, from the top down.</summary>
    static Color At(string[] half, int x, int y) => half[Height - 1 - y][Math.Min(x, Width - 1 - x)] == '#' ? Lit : Unlit;
}
