using Dova.Engine.Modelling;

namespace Dova.Art.Rooms;

/// <summary>
/// Takes out of floors and walls the corners between which baked light runs evenly anyway. They are divided finely only for the places
/// where a lamp's light ends.
/// </summary>
sealed class EvenLight
{
    /// <summary>How far the light may be off, where 1 is a lamp at its brightest.</summary>
    const float Tolerance = 0.012f;

    /// <summary>The least height of a triangle, as a share of its longest side.</summary>
    const float LeastHeight = 0.1f;

    /// <summary>Each round takes every other corner at most.</summary>
    const int Rounds = 24;

    readonly Model model;
    readonly Vector4[] light;
    readonly List<int>[] facesOf;
    readonly List<int> corners;

    /// <summary>By how much the light may be off already around each corner.</summary>
    readonly float[] error;
    readonly List<int> ring = [], faces = [];

    EvenLight(Model model, Vector3[] light)
    {
        (this.model, corners) = (model, model.Indices);
        this.light = [.. light.Select((colour, i) => new Vector4(colour, model.Vertices[i].Openness * 0.1f))];
        error = new float[light.Length];
        facesOf = [.. light.Select(_ => new List<int>(6))];
        for (var i = 0; i < corners.Count; i++)
            facesOf[corners[i]].Add(i / 3);
    }

    /// <summary>Thins the model, and gives the old numbers of the corners that are left.</summary>
    public static int[] Thin(Model model, Vector3[] light)
    {
        var thinner = new EvenLight(model, light);
        var touched = new int[light.Length];
        for (var round = 1; round <= Rounds; round++)
        {
            var hasChanged = false;
            for (var corner = 0; corner < light.Length; corner++)
                if (touched[corner] < round && thinner.TryRemove(corner))
                {
                    hasChanged = true;
                    foreach (var neighbour in thinner.ring)
                        touched[neighbour] = round;
                }
            if (!hasChanged)
                break;
        }
        return thinner.Pack();
    }

    /// <summary>Joins a corner with the neighbour that changes the light least.</summary>
    bool TryRemove(int corner)
    {
        if (!FindRing(corner))
            return false;
        var (best, least) = (-1, Tolerance);
        foreach (var target in ring)
            if (ErrorWithout(corner, target) + error[corner] is var off && off < least)
                (best, least) = (target, off);
        if (best < 0)
            return false;
        foreach (var face in faces)
        {
            var isGone = Holds(face, best);
            for (var i = face * 3; i < face * 3 + 3; i++)
                if (isGone && corners[i] != corner)
                    facesOf[corners[i]].Remove(face);
                else if (!isGone && corners[i] == corner)
                    corners[i] = best;
            if (isGone)
                corners[face * 3] = corners[face * 3 + 1] = corners[face * 3 + 2] = corner;
            else
                facesOf[best].Add(face);
        }
        facesOf[corner].Clear();
        foreach (var neighbour in ring)
            error[neighbour] = Math.Max(error[neighbour], least);
        return true;
    }

    /// <summary>The corners around one that lies within a flat surface of one paint; false for any other.</summary>
    bool FindRing(int corner)
    {
        ring.Clear();
        faces.Clear();
        faces.AddRange(facesOf[corner]);
        foreach (var face in faces)
            for (var i = face * 3; i < face * 3 + 3; i++)
                if (corners[i] != corner && !ring.Contains(corners[i]))
                    ring.Add(corners[i]);
        if (faces.Count < 3 || ring.Count != faces.Count)
            return false;
        var own = model.Vertices[corner];
        foreach (var neighbour in ring)
        {
            var other = model.Vertices[neighbour];
            if (other.Normal != own.Normal || other.Color != own.Color || other.Finish != own.Finish || other.Pattern != own.Pattern
                || MathF.Abs(Vector3.Dot(other.Position - own.Position, own.Normal)) > 1e-4f)
                return false;
        }
        return true;
    }

    /// <summary>How far the light is off once its neighbour replaces a corner; infinite where triangles would turn over or become slivers.</summary>
    float ErrorWithout(int corner, int target)
    {
        var off = 0f;
        foreach (var face in faces)
        {
            if (Holds(face, target))
                continue;
            var at = corners[face * 3] == corner ? 0 : corners[face * 3 + 1] == corner ? 1 : 2;
            var (second, third) = (corners[face * 3 + (at + 1) % 3], corners[face * 3 + (at + 2) % 3]);
            var (a, b, c) = (model.Vertices[target].Position, model.Vertices[second].Position, model.Vertices[third].Position);
            var area = Vector3.Dot(Vector3.Cross(b - a, c - a), model.Vertices[corner].Normal);
            var longest = Math.Max((b - a).LengthSquared(), Math.Max((c - b).LengthSquared(), (a - c).LengthSquared()));
            if (area < longest * LeastHeight)
                return float.PositiveInfinity;
            if (LightAt(target, second, third, model.Vertices[corner].Position) is { } between)
                off = Math.Max(off, Difference(between, light[corner]));
            // The light bends along the old edges, and the new ones cross them.
            for (var along = 0.25f; along < 1 && off < Tolerance; along += 0.25f)
                off = Math.Max(off, Difference(Vector4.Lerp(light[target], light[second], along), LightBefore(Vector3.Lerp(a, b, along))));
        }
        return off;
    }

    /// <summary>The light at a place around the corner that is looked at, as it still is.</summary>
    Vector4 LightBefore(Vector3 place)
    {
        foreach (var face in faces)
            if (LightAt(corners[face * 3], corners[face * 3 + 1], corners[face * 3 + 2], place) is { } there)
                return there;
        return Vector4.PositiveInfinity;
    }

    /// <summary>Null outside of the triangle.</summary>
    Vector4? LightAt(int first, int second, int third, Vector3 place)
    {
        const float rim = 1e-3f;
        var (a, b, c) = (model.Vertices[first].Position, model.Vertices[second].Position, model.Vertices[third].Position);
        var normal = Vector3.Cross(b - a, c - a);
        var size = normal.LengthSquared();
        var (u, v) = (Vector3.Dot(Vector3.Cross(place - a, c - a), normal) / size, Vector3.Dot(Vector3.Cross(b - a, place - a), normal) / size);
        return u < -rim || v < -rim || u + v > 1 + rim ? null : light[first] * (1 - u - v) + light[second] * u + light[third] * v;
    }

    static float Difference(Vector4 a, Vector4 b)
    {
        var apart = Vector4.Abs(a - b);
        return Math.Max(Math.Max(apart.X, apart.Y), Math.Max(apart.Z, apart.W));
    }

    bool Holds(int face, int corner) => corners[face * 3] == corner || corners[face * 3 + 1] == corner || corners[face * 3 + 2] == corner;

    int[] Pack()
    {
        var (left, names) = (new List<int>(), new int[light.Length]);
        Array.Fill(names, -1);
        var packed = new List<int>(corners.Count);
        for (var i = 0; i < corners.Count; i += 3)
        {
            if (corners[i] == corners[i + 1] && corners[i] == corners[i + 2])
                continue;
            for (var j = i; j < i + 3; j++)
            {
                if (names[corners[j]] < 0)
                {
                    names[corners[j]] = left.Count;
                    left.Add(corners[j]);
                }
                packed.Add(names[corners[j]]);
            }
        }
        var vertices = left.ConvertAll(i => model.Vertices[i]);
        model.Vertices.Clear();
        model.Vertices.AddRange(vertices);
        model.Indices.Clear();
        model.Indices.AddRange(packed);
        return [.. left];
    }
}
