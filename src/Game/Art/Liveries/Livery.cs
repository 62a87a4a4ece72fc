/*
 * Paints one side of the bodywork in layers, each over the last: primary ground, the team's
 * pattern, the secondary panel, the accent stripe and the name. The order matters, because the
 * panel covers the lower ends of the patterns. The canvas must already be set up for metres with y
 * upwards.
 */
using SkiaSharp;

namespace Dova.Art.Liveries;

public enum Pattern { Sash, Dots, Bolt, Hazard, Chequers }

/// <summary>Bodywork graphics, drawn in metres in the side view of the bike with y upwards.</summary>
public static class Livery
{
    public static void Paint(SKCanvas canvas, Team team, bool facesLeft)
    {
        using var paint = new SKPaint { IsAntialias = true };
        void Fill(SKColor colour, params ReadOnlySpan<(float, float)> corners)
        {
            paint.Color = colour;
            using var shape = Shape.Polygon(corners);
            canvas.DrawPath(shape, paint);
        }

        Fill(team.Primary, (-2, 0), (2, 0), (2, 2), (-2, 2));
        switch (team.Pattern)
        {
            case Pattern.Sash:
                Fill(team.Accent, (-0.02f, 0.80f), (0.05f, 0.80f), (0.21f, 1.08f), (0.14f, 1.08f));
                Fill(Team.Hex("F4F6FF"), (-0.055f, 0.80f), (-0.038f, 0.80f), (0.122f, 1.08f), (0.105f, 1.08f));
                break;
            case Pattern.Dots:
                paint.Color = team.Secondary;
                // Odd rows shift by half the spacing and dots shrink from 0.0125 to 0.003 going
                // up. Behind z = -0.25 the rows climb with the tail, by 0.147 at z = -0.95.
                for (var row = 0; row < 6; row++)
                    for (var z = -0.95f; z < 0.75f; z += 0.034f)
                        canvas.DrawCircle(z + row % 2 * 0.017f, 0.868f + row * 0.020f + MathF.Max(0, -z - 0.25f) * 0.21f,
                            0.0125f - row * 0.0019f, paint);
                break;
            case Pattern.Bolt:
                Fill(team.Accent, (0.34f, 1.08f), (0.14f, 0.93f), (0.22f, 0.93f), (0.02f, 0.80f), (0.10f, 0.915f), (0.02f, 0.915f),
                    (0.20f, 1.08f));
                break;
            case Pattern.Hazard:
                for (var z = -0.9f; z < 0.7f; z += 0.16f)
                    Fill(team.Accent, (z, 0.8f), (z + 0.045f, 0.8f), (z + 0.245f, 1.08f), (z + 0.2f, 1.08f));
                break;
            case Pattern.Chequers:
                paint.Color = team.Secondary;
                // Squares of 0.04 stand 0.08 apart, and the middle row shifts by one square to
                // make the chequers.
                for (var row = 0; row < 3; row++)
                    for (var z = -0.95f + row % 2 * 0.04f; z < 0.75f; z += 0.08f)
                        canvas.DrawRect(z, 0.88f + row * 0.04f + MathF.Max(0, -z - 0.25f) * 0.21f, 0.04f, 0.04f, paint);
                break;
        }

        Fill(team.Secondary, (0.80f, 0.50f), (0.80f, 0.77f), (0.30f, 0.80f), (0.05f, 0.845f), (-0.25f, 0.835f), (-0.95f, 0.985f),
            (-0.95f, 0.5f));
        // The stripe's lower edge repeats the panel's upper edge, 0.015 below its own top; move
        // both together or a gap opens.
        Fill(team.Accent, (0.80f, 0.785f), (0.30f, 0.815f), (0.05f, 0.86f), (-0.25f, 0.85f), (-0.95f, 1.00f), (-0.95f, 0.985f),
            (-0.25f, 0.835f), (0.05f, 0.845f), (0.30f, 0.80f), (0.80f, 0.77f));
        WriteName(canvas, team, facesLeft);
    }

    static void WriteName(SKCanvas canvas, Team team, bool facesLeft)
    {
        // Judges brightness by red and green alone, out of 510. F4E6C8 gives 474 and takes the
        // accent colour; 1B2A6B gives 69 and takes the pale one.
        var isLightPanel = team.Secondary.Red + team.Secondary.Green > 300;
        canvas.Save();
        canvas.Translate(0.27f, 0.70f);
        // Text is drawn with y downwards, so y is flipped back here. The flip in x keeps the name
        // readable on a side that is shown mirrored.
        canvas.Scale(facesLeft ? -1 : 1, -1);
        canvas.Write(team.Name, 0, 0, 0.088f, 0.26f, isLightPanel ? team.Accent : Team.Hex("F4F6FF"));
        canvas.Restore();
    }
}
