using Dova.Engine.Modelling;

namespace Dova.World;

public static class FacadeBuilder
{
    const float WindowSpacing = 3;

    /// <summary>Whole windows on the straight sides, one curved window in each wide corner.</summary>
    public static void Walls(this Scenery world, Footprint footprint, float bottom, float top, int floors, Paint paint, FacadeStyle style,
        float panelWidth = 7, int floorsPerRow = 1)
    {
        var rows = Math.Max(1, floors / floorsPerRow);
        paint = paint with { Pattern = paint.Pattern with { X = (int)style } };
        for (var i = 0; i < footprint.Points.Count; i++)
        {
            var (start, end) = (footprint.Points[i], footprint.Points[(i + 1) % footprint.Points.Count]);
            var length = Vector2.Distance(start.Position, end.Position);
            var panels = Math.Max(1, (int)(length / panelWidth));
            var (firstWindow, lastWindow) = WindowsBetween(start.Normal, end.Normal, length);
            var mesh = lastWindow > firstWindow ? world.Facade : world.Surface;

            var previous = -1;
            for (var step = 0; step <= rows; step++)
            {
                var share = step / (float)rows;
                var tone = paint.Lighter(0.10f * share);
                var row = mesh.Vertices.Count;
                for (var panel = 0; panel <= panels; panel++)
                {
                    var t = panel / (float)panels;
                    var place = Vector2.Lerp(start.Position, end.Position, t);
                    var normal = Vector2.Lerp(start.Normal, end.Normal, t);
                    mesh.AddVertex(new(place.X, float.Lerp(bottom, top, share), place.Y), new(normal.X, 0, normal.Y), tone,
                        new(float.Lerp(firstWindow, lastWindow, t), floors * share));
                }
                if (previous >= 0)
                    mesh.ConnectRows(previous, row, panels + 1, closed: false);
                previous = row;
            }
        }
    }

    static (float First, float Last) WindowsBetween(Vector2 startNormal, Vector2 endNormal, float length)
    {
        var isStraight = Vector2.Dot(startNormal, endNormal) > 0.999f;
        if (isStraight)
            return (0f, length > WindowSpacing * 0.8f ? MathF.Max(1f, MathF.Round(length / WindowSpacing)) : 0f);
        if (length < 0.7f)
            return (0, 0);

        var quarter = MathF.PI / 2;
        var start = MathF.Atan2(startNormal.Y, startNormal.X) / quarter + 4f;
        var first = start - MathF.Floor(start + 0.001f);
        return (first, first + MathF.Acos(Vector2.Dot(startNormal, endNormal)) / quarter);
    }

    public static void Ledge(this Model mesh, Footprint footprint, float height, float reach, float thickness, Paint paint,
        bool bevelled = true) =>
        mesh.Loft(footprint, Profile.Bevelled(bevelled ? thickness * 0.3f : 0f,
            new(0, height), new(reach, height), new(reach, height + thickness), new(0, height + thickness)), paint);

    /// <summary>An overhanging rim around a sunken roof.</summary>
    public static void Roof(this Model mesh, Footprint footprint, float height, float reach, Paint trim, Paint floor, bool bevelled = true)
    {
        mesh.Loft(footprint, Profile.Bevelled(bevelled ? 0.14f : 0f,
            new(0, height), new(reach, height + 0.1f), new(reach, height + 1.1f), new(-0.45f, height + 1.1f), new(-0.45f, height + 0.3f)),
                trim);
        mesh.Cap(footprint, new(-0.45f, height + 0.3f), floor);
    }
}
