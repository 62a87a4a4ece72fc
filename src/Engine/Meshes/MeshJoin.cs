/*
 * Lays the vertex arrays of several meshes end to end and renumbers their triangle corners to
 * match. Join collects the corners, then has Chain build each channel; both walk the parts in the
 * same order, which keeps corners and vertices together. Uv4 is not carried over, and the bind
 * poses are the first part's own array.
 */
namespace Dova.Engine;

/// <summary>Makes one mesh of several, so that they are drawn in one go.</summary>
public static class MeshJoin
{
    /// <summary>
    /// Meshes with the same drawn channels, the same bones and one material. Later changes to them don't show.
    /// </summary>
    public static Mesh Join(string name, params ReadOnlySpan<Mesh> parts)
    {
        var triangles = new List<int>();
        var first = 0;
        foreach (var part in parts)
        {
            // Submeshes run together into one, and corners move up by the vertices already laid
            // down: after a part with 4 vertices, corner 2 of the next becomes 6.
            foreach (var submesh in part.Submeshes)
                foreach (var corner in submesh)
                    triangles.Add(corner + first);
            first += part.Vertices.Length;
        }
        var joined = new Mesh
        {
            Name = name,
            Vertices = Chain(parts, part => part.Vertices),
            Normals = Chain(parts, part => part.Normals),
            Tangents = Chain(parts, part => part.Tangents),
            Uv = Chain(parts, part => part.Uv),
            Uv2 = Chain(parts, part => part.Uv2),
            Uv3 = Chain(parts, part => part.Uv3),
            Colors = Chain(parts, part => part.Colors),
            Finishes = Chain(parts, part => part.Finishes),
            Light = Chain(parts, part => part.Light),
            BoneWeights = Chain(parts, part => part.BoneWeights),
            BindPoses = parts.Length > 0 ? parts[0].BindPoses : [],
            Submeshes = [[.. triangles]]
        };
        // Measures the bounds, which the initializer leaves unset.
        joined.Changed();
        return joined;
    }

    static T[] Chain<T>(ReadOnlySpan<Mesh> parts, Func<Mesh, T[]> channel)
    {
        var count = 0;
        foreach (var part in parts)
            count += channel(part).Length;
        var (all, filled) = (new T[count], 0);
        foreach (var part in parts)
        {
            var values = channel(part);
            // Either no part has the channel or each has one value per vertex; a gap would shift
            // later values onto the wrong vertices.
            if (values.Length != 0 && values.Length != part.Vertices.Length || values.Length == 0 && count > 0)
                throw new ArgumentException($"{part} lacks a channel that the others have.");
            values.CopyTo(all, filled);
            filled += values.Length;
        }
        return all;
    }
}
