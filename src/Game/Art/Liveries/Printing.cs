using Dova.Engine.Modelling;

namespace Dova.Art.Liveries;

public static class Printing
{
    /// <summary>
    /// Lays a drawn graphic onto the part of a model that lies in a window of the given view (x across, y up, z towards the viewer).
    /// </summary>
    public static Model Printed(this Model model, Func<Vector3, Vector3> view, SheetArea area, Vector2 centre, Vector2 size)
    {
        Func<Vector3, float>[] sides =
        [
            p => view(p).Z,
            p => size.X / 2 - (view(p).X - centre.X), p => size.X / 2 + (view(p).X - centre.X),
            p => size.Y / 2 - (view(p).Y - centre.Y), p => size.Y / 2 + (view(p).Y - centre.Y),
        ];
        var rest = new Model();
        var window = model;
        foreach (var side in sides)
        {
            (window, var outside) = window.Split(side);
            rest.Add(outside);
        }
        window.Each((ref v) =>
        {
            var seen = view(v.Position);
            v.Uv = area.At((seen.X - centre.X) / size.X + 0.5f, 0.5f - (seen.Y - centre.Y) / size.Y);
        });
        rest.Add(window);
        // What the first cuts have left outside knows nothing of the later ones.
        return rest.MeetingAt([.. rest.Vertices.Select(v => v.Position).Distinct().Where(p => sides.Count(side => MathF.Abs(side(p)) < 3e-4f) > 1)]);
    }
}
