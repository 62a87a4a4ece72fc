/*
 * Turns cross-sections into rows of vertices and joins neighbouring rows with triangles, appending
 * to the given model and returning it for chaining. The footprint loft and the sweep take their
 * normals from the profile and connect rows as they go. The ring loft has only points, so it
 * builds a separate skin, closes its ends with Close and leaves the normals to WithNormals.
 */
namespace Dova.Engine.Modelling;

/// <summary>Skins over sections: around a footprint, along a path, or through free rings.</summary>
public static class Lofts
{
    /// <summary>Carries a profile (outward, up) around a footprint.</summary>
    public static Model Loft(this Model model, Footprint footprint, ProfilePoint[] profile, Paint? paint = null, bool capped = false)
    {
        var length = footprint.Points.Count;
        // No row precedes the first, so a profile of one point adds vertices but no sides.
        var previous = -1;
        foreach (var (offset, slope) in profile)
        {
            var row = model.Vertices.Count;
            for (var i = 0; i < length; i++)
            {
                var (position, normal) = footprint.Points[i];
                var place = position + normal * offset.X;
                // The slope's outward part follows the footprint's normal, its upward part becomes
                // y.
                model.AddVertex(new(place.X, offset.Y, place.Y), new(normal.X * slope.X, slope.Y, normal.Y * slope.X), paint,
                    new(i / (float)length, offset.Y));
            }
            if (previous >= 0)
                model.ConnectRows(previous, row, length, closed: true);
            previous = row;
        }
        // The lid sits at the last profile point, so the profile has to end where the lid belongs.
        return capped ? model.Cap(footprint, profile[^1].Position, paint) : model;
    }

    /// <summary>A level lid over a footprint, at (outward, up).</summary>
    public static Model Cap(this Model model, Footprint footprint, Vector2 offset, Paint? paint = null)
    {
        // The lid gets vertices of its own, because its normals point straight up and would
        // otherwise bend the shading of the sides.
        var first = model.Vertices.Count;
        foreach (var (position, normal) in footprint.Points)
        {
            var place = position + normal * offset.X;
            model.AddVertex(new(place.X, offset.Y, place.Y), Vector3.UnitY, paint, place);
        }
        // A fan from the first point, which fills the outline only because footprints are convex:
        // 6 points give 4 triangles.
        for (var i = 1; i + 1 < footprint.Points.Count; i++)
            model.Triangle(first, first + i, first + i + 1);
        return model;
    }

    /// <summary>Carries a profile (right, up) along frames. Texture coordinates are profile x and path distance.</summary>
    public static Model Sweep(this Model model, IReadOnlyList<Frame> frames, ProfilePoint[] profile, Paint? paint = null)
    {
        var previous = -1;
        foreach (var frame in frames)
        {
            var row = model.Vertices.Count;
            // Right and Up may be scaled, so a taper changes the position and the normal's length
            // alike.
            foreach (var (position, normal) in profile)
                model.AddVertex(frame.Point(position.X, position.Y), frame.Right * normal.X + frame.Up * normal.Y, paint,
                    new(position.X, frame.Distance));
            if (previous >= 0)
                model.ConnectRows(previous, row, profile.Length);
            previous = row;
        }
        return model;
    }

    /// <summary>Skins closed rings that all have the same number of points, counter-clockwise as seen from the last one back.</summary>
    public static Model Loft(this Model model, IReadOnlyList<Vector3[]> rings, bool capped = true, float creaseDegrees = 40,
        Paint? paint = null)
    {
        // Kept apart from the model so that the crease angle works on these triangles alone.
        var skin = new Model();
        // The first ring sets the count for all; a ring of another length would throw off the
        // index arithmetic below.
        var sides = rings[0].Length;
        foreach (var ring in rings)
            foreach (var point in ring)
                skin.AddVertex(point, Vector3.UnitY, paint);
        for (var ring = 0; ring < rings.Count - 1; ring++)
            for (var side = 0; side < sides; side++)
            {
                // The last side wraps to point 0. With 4 sides, ring 1 and side 3, here is 4 and
                // there is 8, giving triangles 7, 4, 8 and 7, 8, 11.
                var next = (side + 1) % sides;
                var here = ring * sides;
                var there = here + sides;
                skin.Indices.AddRange([here + side, here + next, there + next, here + side, there + next, there + side]);
            }
        if (capped)
        {
            // The two ends face opposite ways, so the first lid runs its corners in reverse.
            Close(skin, rings[0], 0, paint, true);
            Close(skin, rings[^1], (rings.Count - 1) * sides, paint, false);
        }
        return model.Add(skin.WithNormals(creaseDegrees));
    }

    static void Close(Model skin, Vector3[] ring, int first, Paint? paint, bool reversed)
    {
        var centre = Vector3.Zero;
        foreach (var point in ring)
            centre += point / ring.Length;
        // Only the hub is new; the lid's rim reuses the ring's vertices from first onwards. Being
        // the average of the points, the hub suits rings that can be fanned from there.
        var hub = skin.AddVertex(centre, Vector3.UnitY, paint);
        for (var side = 0; side < ring.Length; side++)
        {
            var next = (side + 1) % ring.Length;
            skin.Indices.AddRange(reversed ? [hub, first + next, first + side] : [hub, first + side, first + next]);
        }
    }
}
