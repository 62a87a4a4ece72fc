/*
 * Bakes the submeshes of enabled mesh renderers on and below a root into one mesh for each
 * combination of material, layer and shadow mode. Combine collects the groups, has Join copy each
 * one that has a material into the root's space, hangs the result on a new child of the root, and
 * switches the sources off last. Because vertices are copied, a source that moves later leaves the
 * joined mesh as it is.
 */
using System.Runtime.InteropServices;

namespace Dova.Engine.Rendering;

/// <summary>Joins still things that share a material into few meshes, so that they are drawn in few calls.</summary>
public static class StaticBatch
{
    /// <summary>
    /// Joins the mesh renderers on and below an object. They are switched off; the joined ones stand below the object and move with it.
    /// </summary>
    public static void Combine(SceneObject root)
    {
        var groups = new Dictionary<(Material?, int Layer, ShadowCasting), List<(MeshRenderer Renderer, int Part)>>();
        // A renderer with properties of its own stays out and stays enabled, since the joined
        // renderer takes over only mesh, material and shadow mode.
        foreach (var renderer in root.GetComponentsInChildren<MeshRenderer>())
            if (renderer is { Enabled: true, OwnProperties: null, Mesh: { } mesh, Materials.Length: > 0 })
            {
                for (var part = 0; part < mesh.Submeshes.Length; part++)
                {
                    // Submeshes beyond the last material share it: with 2 materials, submesh 2
                    // takes Materials[1].
                    var material = renderer.Materials[Math.Min(part, renderer.Materials.Length - 1)];
                    ref var group = ref CollectionsMarshal.GetValueRefOrAddDefault(groups, (material, renderer.Owner.Layer, renderer.Shadows), out _);
                    (group ??= []).Add((renderer, part));
                }
            }

        foreach (var ((material, layer, shadows), parts) in groups)
        {
            if (material == null)
                continue;
            var joined = new SceneObject($"Joined {material.Name}", root) { Layer = layer, IsStatic = root.IsStatic };
            var mesh = Join(parts, root.Transform.WorldToLocal);
            joined.AddComponent<MeshRenderer>(renderer => (renderer.Mesh, renderer.Materials, renderer.Shadows) = (mesh, [material], shadows));
        }
        foreach (var parts in groups.Values)
            foreach (var (renderer, _) in parts)
                renderer.Enabled = false;
    }

    static Mesh Join(List<(MeshRenderer Renderer, int Part)> parts, in Matrix4x4 toRoot)
    {
        // Each part brings all the vertices of its mesh, whichever its triangles use, so a mesh
        // with two submeshes in one group is counted and copied twice.
        var total = parts.Sum(part => part.Renderer.Mesh!.Vertices.Length);
        var joined = new Mesh { Name = "Joined", Vertices = new Vector3[total], Normals = new Vector3[total] };
        var corners = new List<int>();
        var first = 0;
        foreach (var (renderer, part) in parts)
        {
            var source = renderer.Mesh!;
            var place = renderer.Transform.LocalToWorld * toRoot;
            // Normals go through the transposed inverse, which keeps them perpendicular to the
            // surface under uneven scale, where the plain matrix would tilt them.
            Matrix4x4.Invert(place, out var inverse);
            var normals = Matrix4x4.Transpose(inverse);
            for (var i = 0; i < source.Vertices.Length; i++)
            {
                joined.Vertices[first + i] = Vector3.Transform(source.Vertices[i], place);
                joined.Normals[first + i] = source.Normals.Length > i ? Vector3.Normalize(Vector3.TransformNormal(source.Normals[i], normals)) : Vector3.UnitY;
            }
            joined.Uv = Append(joined.Uv, source.Uv, first, source, default);
            joined.Uv2 = Append(joined.Uv2, source.Uv2, first, source, default);
            joined.Colors = Append(joined.Colors, source.Colors, first, source, Color.White);
            joined.Finishes = Append(joined.Finishes, source.Finishes, first, source, PackedVertex.FinishOfMaterial);
            joined.Light = Append(joined.Light, source.Light, first, source, Color.Black);

            // A negative determinant means the placement mirrors the mesh and turns its winding
            // round; swapping the last two corners, (0, 1, 2) to (0, 2, 1), turns it back.
            var isMirrored = place.GetDeterminant() < 0;
            var triangles = source.Submeshes[part];
            for (var i = 0; i + 2 < triangles.Length; i += 3)
            {
                // Corners count from the start of their own mesh: after a first source of 4
                // vertices, corner 2 of the next becomes 6.
                corners.Add(first + triangles[i]);
                corners.Add(first + triangles[isMirrored ? i + 2 : i + 1]);
                corners.Add(first + triangles[isMirrored ? i + 1 : i + 2]);
            }
            first += source.Vertices.Length;
        }
        joined.Submeshes = [[.. corners]];
        joined.Changed();
        return joined;

        // A channel exists once any source has it; the others get what its absence means.
        T[] Append<T>(T[] channel, T[] from, int at, Mesh source, T missing)
        {
            if (from.Length == 0 && channel.Length == 0)
                return channel;
            // Filling the whole array also covers sources already passed: if 4 vertices without
            // colours come before 3 with them, 0 to 3 stay white and 4 to 6 are copied.
            if (channel.Length == 0)
            {
                channel = new T[total];
                Array.Fill(channel, missing);
            }
            from.AsSpan(0, Math.Min(from.Length, source.Vertices.Length)).CopyTo(channel.AsSpan(at));
            return channel;
        }
    }
}
