using Dova.Engine.Modelling;

namespace Dova.Art.Liveries;

public static class Printing
{
    /// <summary>
    /// Lays a drawn graphic onto the part of a model that lies in a window of the given view (x across, y up, z towards the viewer).
    /// </summary>
    public static Model Printed(this Model model, Func<Vector3, Vector3> view, SheetArea area, Vector2 centre, Vector2 size)
    {
        var rest = new Model();
        var window = model;
        void Keep(Func<Vector3, float> measure)
        {
            var (inside, outside) = window.Split(measure);
            rest.Add(outside);
            window = inside;
        }
        Keep(p => view(p).Z);
        Keep(p => size.X / 2 - (view(p).X - centre.X));
        Keep(p => size.X / 2 + (view(p).X - centre.X));
        Keep(p => size.Y / 2 - (view(p).Y - centre.Y));
        Keep(p => size.Y / 2 + (view(p).Y - centre.Y));
        window.Each((ref v) =>
        {
            var seen = view(v.Position);
            v.Uv = area.At((seen.X - centre.X) / size.X + 0.5f, 0.5f - (seen.Y - centre.Y) / size.Y);
        });
        return rest.Add(window);
    }
}
