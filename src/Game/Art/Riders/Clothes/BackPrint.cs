using Dova.Art.Liveries;
using Dova.Engine.Modelling;
using Dova.Engine.Rendering;
using SkiaSharp;

namespace Dova.Art.Riders;

/// <summary>What stands on the back of a top: the part of a rider that is on the screen all race.</summary>
/// <param name="Word">Across the shoulders, over the number.</param>
public sealed record BackPrint(string Word, string Number, uint Ink)
{
    const int Pixels = 256;

    /// <summary>Painted on another thread, and again whenever it comes back into graphics memory.</summary>
    public PixelTexture PaintAhead() => new PixelTexture(Pixels, Pixels, Paint) { Wrap = TextureWrap.Clamp }.MakeAhead();

    PixelTexture Paint()
    {
        var ink = new SKColor(Ink).WithAlpha(255);
        using var bitmap = new SKBitmap(Pixels, Pixels, SKColorType.Rgba8888, SKAlphaType.Premul);
        using (var canvas = new SKCanvas(bitmap))
        {
            canvas.Clear();
            canvas.Scale(Pixels);
            canvas.Write(Word, 0.5f, 0.17f, 0.17f, 0.9f, ink);
            canvas.Write(Number, 0.5f, 0.62f, 0.60f, 0.85f, ink);
        }
        var texture = PixelTexture.FromBitmap(bitmap);
        // Clear pixels get the ink's colour too, or the letters would have dark edges from afar.
        for (var i = 0; i < texture.Pixels.Length; i += 4)
            (texture.Pixels[i], texture.Pixels[i + 1], texture.Pixels[i + 2]) = (ink.Red, ink.Green, ink.Blue);
        texture.Wrap = TextureWrap.Clamp;
        return texture;
    }
}

static class BackPrinting
{
    static readonly Func<Vector3, Vector3> FromSpine = Figure.SeenFrom(Bone.Spine);

    /// <summary>Gives the back the coordinates of the print; everything else shows its empty corner.</summary>
    public static Model WithBackPrint(this Model top) =>
        top.Printed(point => FromSpine(point) * new Vector3(1, 1, -1), new SheetArea(0, 0, 1, 1), new(0, 0.105f), new(0.235f, 0.235f));
}
