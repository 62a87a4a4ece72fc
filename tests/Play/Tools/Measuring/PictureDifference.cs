using SkiaSharp;

namespace Dova.Play.Measuring;

/// <summary>How two pictures of the same size differ for somebody who looks at them.</summary>
static class PictureDifference
{
    const int SquaresAcross = 32, SquaresDown = 18;

    /// <summary>Of 255, in the colour that differs most.</summary>
    const int LeastSeen = 20;

    /// <summary>Pixels that have another colour.</summary>
    public static int Pixels(string file, string other)
    {
        using var picture = SKBitmap.Decode(file);
        using var second = SKBitmap.Decode(other);
        return picture.Pixels.Zip(second.Pixels).Count(pair => IsSeen(pair.First, pair.Second));
    }

    /// <summary>Share of the picture whose colour is another one on the whole: edges and single sparks don't count.</summary>
    public static double Share(string file, string other) =>
        Squares(file).Zip(Squares(other)).Count(pair => IsSeen(pair.First, pair.Second)) / (double)(SquaresAcross * SquaresDown);

    /// <summary>Whether a pixel has another colour.</summary>
    public static bool IsSeen(SKColor a, SKColor b) =>
        Math.Max(Math.Abs(a.Red - b.Red), Math.Max(Math.Abs(a.Green - b.Green), Math.Abs(a.Blue - b.Blue))) > LeastSeen;

    static SKColor[] Squares(string file)
    {
        using var picture = SKBitmap.Decode(file);
        var (width, height) = (picture.Width / SquaresAcross, picture.Height / SquaresDown);
        var pixels = picture.Pixels;
        return [.. Enumerable.Range(0, SquaresAcross * SquaresDown).Select(square => Mean(square % SquaresAcross * width, square / SquaresAcross * height))];

        SKColor Mean(int left, int top)
        {
            var (red, green, blue) = (0, 0, 0);
            for (var y = top; y < top + height; y++)
                foreach (var pixel in pixels.AsSpan(y * picture.Width + left, width))
                    (red, green, blue) = (red + pixel.Red, green + pixel.Green, blue + pixel.Blue);
            var count = width * height;
            return new SKColor((byte)(red / count), (byte)(green / count), (byte)(blue / count));
        }
    }
}
