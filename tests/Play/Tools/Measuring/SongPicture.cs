using Dova.Engine.Audio.Synthesis;
using Dova.Music.Compositions;
using SkiaSharp;

namespace Dova.Play;

/// <summary>A song over its form: its notes by stem, and its sound below.</summary>
static class SongPicture
{
    const int Width = SoundSheet.Width, Roll = 420, Lowest = 26, Highest = 100;
    static readonly string[] Colors = ["#FFC531", "#FF3D81", "#2BD9FF", "#8CFF5A", "#B98CFF"];

    public static void Save(SongSheet sheet, Wave wave, string path)
    {
        using var bitmap = new SKBitmap(Width, Roll + SoundSheet.Height);
        using (var canvas = new SKCanvas(bitmap))
        {
            canvas.Clear(SKColor.Parse("#070B22"));
            using var sound = SoundSheet.Draw(wave);
            canvas.DrawBitmap(sound, 0, Roll, new SKSamplingOptions());
            DrawNotes(canvas, sheet);
            DrawForm(canvas, sheet);
        }
        using var file = File.Create(path);
        bitmap.Encode(file, SKEncodedImageFormat.Png, 100);
    }

    static void DrawNotes(SKCanvas canvas, SongSheet sheet)
    {
        var score = new Score(sheet);
        var (scale, stems) = ((float)Width / (sheet.Bars * Harmony.Bar), sheet.Band.Values.Select(player => player.Stem).Distinct().ToList());
        using var paint = new SKPaint();
        var beat = 0;
        foreach (var (name, player) in sheet.Band)
        {
            var isBeat = player.Reads == Reading.Beat;
            beat += isBeat ? 1 : 0;
            foreach (var note in score.Read(name).Notes)
            {
                var color = SKColor.Parse(Colors[stems.IndexOf(player.Stem) % Colors.Length]);
                paint.Color = color.WithAlpha((byte)(60 + 195 * Math.Clamp(note.Force, 0, 1)));
                var y = isBeat ? Roll - 4 * beat : (Roll - 80) * (1 - (note.Pitch - Lowest) / (Highest - Lowest));
                canvas.DrawRect(note.Start * scale, y, Math.Max(1, (isBeat ? 1 : note.Length) * scale - 0.5f), 3, paint);
            }
        }
    }

    static void DrawForm(SKCanvas canvas, SongSheet sheet)
    {
        using var line = new SKPaint { Color = SKColors.White.WithAlpha(120) };
        using var text = new SKPaint { Color = SKColors.White };
        using var font = new SKFont(SKTypeface.Default, 15);
        var at = 0f;
        foreach (var section in sheet.Form)
        {
            canvas.DrawLine(at, 0, at, Roll + SoundSheet.Height, line);
            canvas.DrawText(section.Name, at + 4, 16, SKTextAlign.Left, font, text);
            at += (float)Width * sheet.ChordsOf(section).Length / (sheet.Bars * Harmony.Bar);
        }
    }
}
