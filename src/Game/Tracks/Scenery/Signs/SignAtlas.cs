/*
 * Paints the catalogue's signs into one bitmap and puts pieces of it on meshes. Texture sets up
 * one recipe on first use and keeps the result for later calls, and Make lets each sign in
 * SignCatalogue.All paint its own area. Panel only reads where a sign lies, so the picture is
 * there just when the catalogue lists it.
 */
using Dova.Engine;
using Dova.Engine.Baking;
using Dova.Engine.Modelling;
using Dova.Engine.Rendering;
using SkiaSharp;

namespace Dova.World;

/// <summary>All signs of the city on one picture, so that they draw together.</summary>
public sealed record SignAtlas() : TextureRecipe("signs", SignArt.AtlasSize)
{
    static PixelTexture? texture;

    /// <summary>One for all levels.</summary>
    public static PixelTexture Texture => texture ??= new SignAtlas().LoadLater();

    protected override PixelTexture Make()
    {
        using var bitmap = new SKBitmap(SignArt.AtlasSize, SignArt.AtlasSize, SKColorType.Rgba8888, SKAlphaType.Premul);
        using var canvas = new SKCanvas(bitmap);
        using var typeface = SKTypeface.FromFile(Path.Combine(AppContext.BaseDirectory, "fonts", "Display.ttf"));
        var brush = new SignBrush(canvas, typeface);
        foreach (var art in SignCatalogue.All)
        {
            canvas.Save();
            // The clip is set before the move and scale, because Area counts in atlas pixels;
            // after them the sign paints from its own corner at (0, 0). Restore undoes all three
            // for the next sign.
            canvas.ClipRect(art.Area);
            canvas.Translate(art.Area.Left, art.Area.Top);
            canvas.Scale(art.Scale);
            art.Paint(brush);
            canvas.Restore();
        }
        canvas.Flush();
        return PixelTexture.FromBitmap(bitmap);
    }
}

public static class SignPanels
{
    /// <summary>An upright picture in the xy plane, read by someone looking along +z.</summary>
    public static void Panel(this Model mesh, SignArt art, Vector3 centre, float width, float height, float glow)
    {
        var paint = Color.White.Coat(0.35f, glow);
        var (a, b) = (art.LowerLeft, art.UpperRight);
        var half = new Vector3(width / 2, height / 2, 0);
        int Corner(float x, float y, float u, float v) => mesh.AddVertex(centre + half * new Vector3(x, y, 0), -Vector3.UnitZ, paint,
            new(u, v));
        // Here v grows with y, as LowerLeft and UpperRight already count rows from below.
        mesh.Quad(Corner(-1, -1, a.X, a.Y), Corner(1, -1, b.X, a.Y), Corner(1, 1, b.X, b.Y), Corner(-1, 1, a.X, b.Y));
    }
}
