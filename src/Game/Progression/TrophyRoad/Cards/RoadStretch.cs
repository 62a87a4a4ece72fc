using Dova.Engine;
using Dova.Engine.Interface;
using Dova.UI.Style;
using SkiaSharp;

namespace Dova.TrophyRoad;

/// <summary>A piece of the road from above, with kerbs in its colour and a line across its middle.</summary>
public sealed class RoadStretch : Graphic
{
    /// <summary>Pieces are a whole number of these long, so that kerbs and dashes run on from one to the next.</summary>
    public const float Period = 80;

    const float Kerb = 20, Square = 20;

    static readonly Color Asphalt = Color.Rgb(0x151A3A);

    /// <summary>The line is a chequered one.</summary>
    public bool isStart;

    protected override bool LooksLike(Graphic other) => other is RoadStretch road && (road.isStart, road.Color) == (isStart, Color);

    protected override void Paint(SKCanvas canvas, Vector2 size, Color tint)
    {
        Patch(0, 0, size.X, size.Y, Asphalt);
        for (var y = 0f; y < size.Y; y += Period)
        {
            foreach (var x in (ReadOnlySpan<float>)[0, size.X - Kerb])
            {
                Patch(x, y, Kerb, Period / 2, tint);
                Patch(x, y + Period / 2, Kerb, Period / 2, Palette.Text);
            }
            Patch(size.X / 2 - 4, y + Period / 4, 8, Period / 2, Palette.Line);
        }
        if (!isStart)
        {
            Patch(Kerb, size.Y / 2 - 4, size.X - Kerb * 2, 8, Palette.QuietText);
            return;
        }
        for (var row = 0; row < 4; row++)
            for (var column = 0; column < (size.X - Kerb * 2) / Square; column++)
                Patch(Kerb + column * Square, size.Y / 2 + (row - 2) * Square, Square, Square, (row + column) % 2 == 0 ? Palette.Text : Palette.Well);

        void Patch(float x, float y, float width, float height, Color color)
        {
            using var shape = Brush.Stripe(x, width, y, y + height, slant: 0);
            canvas.Fill(shape, color);
        }
    }
}
