using Dova.Animation.PixelAnimationTool.PixelAnimationPrograms;
using Dova.Engine;
using Dova.Engine.Baking;

namespace Dova.Animation.PixelAnimationTool;

/// <summary>One loop of a program, its frames side by side and a pixel a cell.</summary>
/// <param name="Tint">The one colour that it is shown in; 0 for its own.</param>
/// <param name="Message">Scrolls by in place of the program's picture.</param>
public sealed record PixelSheet(string Program, uint Tint = 0, string Message = "")
    : BakeRecipe<byte[]>($"pixels/{Program}{string.Concat(Message.Where(char.IsLetterOrDigit))}-{Tint:X6}")
{
    /// <summary>The same for all, so that sheets can be played one after the other. pixels.frag knows them too.</summary>
    public const int Grid = 32, Frames = 64, FramesPerSecond = 12;

    public const int Width = Grid * Frames;

    /// <summary>Nine letters pass at exactly a cell a frame.</summary>
    public static PixelSheet Saying(string message, uint tint) => new(nameof(ScrollingTextProgram), tint, message);

    protected override byte[] Make()
    {
        var program = Message.Length > 0 ? new ScrollingTextProgram { message = Message, leadingBlank = 3 } : PixelPrograms.Find(Program);
        var sheet = new byte[Width * Grid * 4];
        for (var i = 0; i < Width * Grid; i++)
        {
            var (cell, t01) = ((i % Grid, i / Width), (float)(i % Width / Grid) / Frames);
            program.SampleRGB(cell, Grid, t01, speed: 1, duty: 0, seed: 1, out var r, out var g, out var b);
            var color = Tint == 0 ? new Color(r, g, b) : Color.Rgb(Tint) * Math.Max(r, Math.Max(g, b));
            for (var channel = 0; channel < 4; channel++)
                sheet[i * 4 + channel] = (byte)MathF.Round(color.WithAlpha(1).ToVector()[channel] * 255);
        }
        return sheet;
    }

    protected override void Write(byte[] sheet, BinaryWriter writer) => writer.WriteArray<byte>(sheet);

    protected override byte[] Read(BinaryReader reader) => reader.ReadArray<byte>();
}
