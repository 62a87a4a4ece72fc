/*
 * Renders gradient settings into a square texture by asking GradientSettings.ColorAt for the
 * colour at each pixel's centre.
 */
using Dova.Engine.Rendering;

namespace Dova.Tools.GradientTool;

public static class GradientPicture
{
    /// <summary>Soft gradients need few pixels, however large they are shown.</summary>
    public static PixelTexture Paint(this GradientSettings settings, int size = 64)
    {
        var picture = new PixelTexture(size, size) { Wrap = TextureWrap.Clamp, HasLevels = false };
        for (var i = 0; i < size * size; i++)
        {
            // ColorAt counts percent from the top, while i counts rows from the bottom: at size
            // 64, pixel 0 samples about (0.8, 99.2).
            var color = settings.ColorAt(new Vector2(i % size + 0.5f, size - i / size - 0.5f) * 100 / size).ToVector();
            // Blends may leave 0 to 1, and the byte cast needs the clamp.
            for (var channel = 0; channel < 4; channel++)
                picture.Pixels[i * 4 + channel] = (byte)MathF.Round(Math.Clamp(color[channel], 0, 1) * 255);
        }
        return picture;
    }
}
