using Dova.Engine.Audio.Synthesis;
using SkiaSharp;

namespace Dova.Play;

/// <summary>A recording as a picture: its waveform above, its pitches over time below.</summary>
static class SoundSheet
{
    public const int Width = 1600, Height = Shape + Pitches;
    const int Shape = 60, Pitches = 420;

    static readonly SKColor Line = SKColor.Parse("#2BD9FF");
    static readonly SKColor[] Heat =
        [.. new[] { "#070B22", "#1A2460", "#7A2A8C", "#FF3D81", "#FF7A1A", "#FFC531", "#FFFFFF" }.Select(SKColor.Parse)];

    public static void Save(Wave wave, string path)
    {
        using var bitmap = Draw(wave);
        using var file = File.Create(path);
        bitmap.Encode(file, SKEncodedImageFormat.Png, 100);
    }

    public static SKBitmap Draw(Wave wave)
    {
        var bitmap = new SKBitmap(Width, Height);
        bitmap.Erase(Heat[0]);
        Parallel.For(0, Width, x =>
        {
            DrawShape(bitmap, wave, x);
            DrawPitches(bitmap, wave, x);
        });
        return bitmap;
    }

    static void DrawShape(SKBitmap bitmap, Wave wave, int x)
    {
        var (low, high) = (0f, 0f);
        for (var i = (int)((long)x * wave.Length / Width); i < (int)((long)(x + 1) * wave.Length / Width); i++)
            (low, high) = (Math.Min(low, wave.Left[i]), Math.Max(high, wave.Left[i]));
        for (var y = (int)((1 - high) * Shape / 2); y <= (int)((1 - low) * Shape / 2) && y < Shape; y++)
            bitmap.SetPixel(x, Math.Max(0, y), Line);
    }

    static void DrawPitches(SKBitmap bitmap, Wave wave, int x)
    {
        const int size = 4096;
        var spectrum = Spectrum.Of(wave.Left, (int)((long)x * wave.Length / Width) - size / 2, size);
        for (var y = 0; y < Pitches; y++)
        {
            var strength = 0f;
            for (var bin = (int)Bin(y + 1); bin <= (int)Bin(y) && bin < size / 2; bin++)
                strength = Math.Max(strength, spectrum[bin]);
            var place = Math.Clamp((Units.Decibels(strength) + 90) / 75, 0, 0.999f) * (Heat.Length - 1);
            var (cold, hot, share) = (Heat[(int)place], Heat[(int)place + 1], place - (int)place);
            bitmap.SetPixel(x, Shape + y, new SKColor(Mix(cold.Red, hot.Red), Mix(cold.Green, hot.Green), Mix(cold.Blue, hot.Blue)));

            byte Mix(byte from, byte to) => (byte)Shapes.Mix(from, to, share);
        }

        static float Bin(int y) => 30 * MathF.Pow(20000f / 30, 1 - (float)y / Pitches) * size / Units.Rate;
    }
}
