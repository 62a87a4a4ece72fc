/*
 * Draws the course of a track as a small map. Show walks the plan's stretches from the origin,
 * turns the result so that the finish lies to the upper right, and keeps it in route. Paint fits
 * that route to the element's size and draws it in layers.
 */
using Dova.Core.Levels;
using Dova.Engine;
using Dova.Engine.Interface;
using Dova.UI.Style;
using SkiaSharp;
using Vell;
using static Dova.Engine.Interface.Elements;
using static Dova.UI.Style.Kit;

namespace Dova.UI.Rewards;

/// <summary>A track from above, from its start at the lower left to its finish at the upper right.</summary>
public sealed class TrackMap : Graphic
{
    /// <summary>
    /// Margin and RoadWidth are measured on the canvas, Step along the track.
    /// </summary>
    const float Margin = 22, RoadWidth = 12, Step = 15;

    Vector2[] route = [];

    /// <summary>The map with the track's name under it.</summary>
    public static Element Card(Model<NewLevelItemViewModel> level) => Column(Gap.Tight, Anchor.Center).Named("Track").Wants(330, 360)
        .On(PlateStyle.Panel).Sets(level.Get(m => m.Number), (Plate plate, int number) => plate.Style = PlateStyle.Card(ToneOf(number)))
    [
        new Element("Map").Wants(250, 250).With<TrackMap>().Sets(level.Get(m => m.Plan), (TrackMap map, LevelPlan? plan) => map.Show(plan)),
        Text(level.Get(m => m.SettingName), Letters.Label.Outlined(5, 4)).Unfitted().Wants(270, 56).With<RichText>(name => name.SmallestSize = 24)
    ];

    protected override void Paint(SKCanvas canvas, Vector2 size, Color tint)
    {
        // A null plan leaves only the origin, which has no extent to divide by below.
        if (route.Length < 2)
            return;
        var (min, max) = (route.Aggregate(Vector2.Min), route.Aggregate(Vector2.Max));
        // The longer side sets one scale for both axes, so the shape isn't distorted: on 250 by
        // 250, a route of 400 by 300 gets 206 / 400 = 0.515.
        var scale = (Math.Min(size.X, size.Y) - 2 * Margin) / Math.Max(max.X - min.X, max.Y - min.Y);
        // Puts the middle of the route at the middle of the element and flips y, which grows
        // downwards on the canvas.
        var points = Array.ConvertAll(route, point => size / 2 + (point - (min + max) / 2) * new Vector2(scale, -scale));
        SKPoint[] line = [.. points.Select(point => new SKPoint(point.X, point.Y))];
        // The round cap turns single points into discs and closes the gaps at the bends.
        using var pen = new SKPaint { IsAntialias = true, StrokeCap = SKStrokeCap.Round };
        // Later layers cover earlier ones: 22 under 12 leaves a navy rim of 5 on either side of
        // the road.
        Draw(SKPointMode.Polygon, line, RoadWidth + 10, Palette.Navy);
        Draw(SKPointMode.Polygon, line, RoadWidth, Palette.Text);
        Draw(SKPointMode.Points, [line[0], line[^1]], RoadWidth * 3, Palette.Navy);
        Draw(SKPointMode.Points, [line[0]], RoadWidth * 2, Palette.Cyan);
        Draw(SKPointMode.Points, [line[^1]], RoadWidth * 2, Palette.Yellow);

        void Draw(SKPointMode mode, SKPoint[] places, float width, Color color)
        {
            (pen.StrokeWidth, pen.ColorF) = (width, new SKColorF(color.R, color.G, color.B, tint.A));
            canvas.DrawPoints(mode, places, pen);
        }
    }

    /// <summary>
    /// Number 1 gives Sky, 3 gives Mint and 4 wraps round to Violet.
    /// </summary>
    static Tone ToneOf(int number) => ((Tone[])[Tones.Violet, Tones.Sky, Tones.Pink, Tones.Mint])[number % 4];

    /// <summary>Free curves count as even bends: at this size nobody can tell.</summary>
    void Show(LevelPlan? plan)
    {
        List<Vector2> points = [Vector2.Zero];
        var heading = 0f;
        foreach (var stretch in plan?.Track.Where(stretch => !stretch.IsLoop) ?? [])
        {
            // A stretch of 40 that turns by 90 degrees takes 3 steps, each 13.3 long and 30
            // degrees further round.
            var steps = (int)MathF.Ceiling(stretch.Length / Step);
            for (var i = 0; i < steps; i++)
            {
                heading += float.DegreesToRadians(stretch.Turn) / steps;
                points.Add(points[^1] + new Vector2(MathF.Sin(heading), MathF.Cos(heading)) * stretch.Length / steps);
            }
        }
        // Turns the line from start to finish to 45 degrees: a finish straight ahead lies at 90,
        // so the route is rotated by -45.
        var upright = Matrix3x2.CreateRotation(MathF.PI / 4 - MathF.Atan2(points[^1].Y, points[^1].X));
        route = [.. points.Select(point => Vector2.Transform(point, upright))];
        Repaint();
    }
}
