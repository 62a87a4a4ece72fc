/*
 * Turns corners, given in drawing order, into a closed path that the caller must dispose; at least
 * one corner is required.
 */
using SkiaSharp;

namespace Dova.Art.Liveries;

public static class Shape
{
    public static SKPath Polygon(params ReadOnlySpan<(float X, float Y)> corners)
    {
        using var builder = new SKPathBuilder();
        builder.MoveTo(corners[0].X, corners[0].Y);
        foreach (var (x, y) in corners[1..])
            builder.LineTo(x, y);
        builder.Close();
        return builder.Detach();
    }
}
