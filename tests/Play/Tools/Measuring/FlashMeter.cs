using SkiaSharp;

namespace Dova.Play.Measuring;

/// <summary>
/// Counts flashes as those do who protect people whom they make ill: each is a change of brightness and the change back, by a tenth of white or
/// more, where the darker picture isn't bright itself. Three a second are allowed.
/// </summary>
sealed class FlashMeter(float framesASecond)
{
    const int Columns = 32, Rows = 18, Allowed = 3;
    const float LeastChange = 0.1f, BrightestDark = 0.8f;

    static readonly float[] Linear = [.. Enumerable.Range(0, 256).Select(value => MathF.Pow(value / 255f, 2.2f))];

    readonly Cell[] cells = [.. Enumerable.Range(0, Columns * Rows).Select(_ => new Cell())];
    int frame;

    /// <summary>The share of the picture that has flashed more than three times within the last second.</summary>
    public float Add(SKBitmap picture)
    {
        frame++;
        var pixels = picture.Pixels;
        var flashing = 0;
        for (var i = 0; i < cells.Length; i++)
        {
            cells[i].Add(Brightness(pixels, picture, i % Columns, i / Columns), frame);
            if (cells[i].ChangesSince(frame - framesASecond) > 2 * Allowed)
                flashing++;
        }
        return (float)flashing / cells.Length;
    }

    static float Brightness(SKColor[] pixels, SKBitmap picture, int column, int row)
    {
        var (sum, count) = (0f, 0);
        for (var y = picture.Height * row / Rows; y < picture.Height * (row + 1) / Rows; y++)
            for (var x = picture.Width * column / Columns; x < picture.Width * (column + 1) / Columns; x++, count++)
            {
                var pixel = pixels[y * picture.Width + x];
                sum += 0.2126f * Linear[pixel.Red] + 0.7152f * Linear[pixel.Green] + 0.0722f * Linear[pixel.Blue];
            }
        return sum / count;
    }

    sealed class Cell
    {
        readonly Queue<int> changes = [];
        float least = float.MaxValue, most = float.MinValue;

        /// <summary>1 while it grows brighter, -1 while it grows darker.</summary>
        int direction;

        public void Add(float brightness, int frame)
        {
            (least, most) = (Math.Min(least, brightness), Math.Max(most, brightness));
            if (direction <= 0 && brightness - least >= LeastChange && least < BrightestDark)
                Turn(1);
            else if (direction >= 0 && most - brightness >= LeastChange && brightness < BrightestDark)
                Turn(-1);

            void Turn(int now)
            {
                direction = now;
                least = most = brightness;
                changes.Enqueue(frame);
            }
        }

        public int ChangesSince(float first)
        {
            while (changes.TryPeek(out var oldest) && oldest <= first)
                changes.Dequeue();
            return changes.Count;
        }
    }
}
