/*
 * Tests a ray against a box, and finds the nearest triangle of a mesh that a ray meets. Cast moves
 * the vertices into world space and hands each triangle to Pierce, so its ray must be in world
 * space too. Distances count in lengths of the direction, which makes them true distances only for
 * a unit vector.
 */
using Dova.Engine;
using Dova.Engine.Physics;

namespace Dova.Helpers;

/// <summary>A few rays at meshes that have no collider, tried triangle by triangle from both sides.</summary>
static class MeshRays
{
    public static bool Meets(Bounds box, Vector3 origin, Vector3 direction, float reach)
    {
        // The stretch of the ray inside the box, narrowed axis by axis. Starting at 0 rules out
        // boxes behind the origin.
        var (enters, leaves) = (0f, reach);
        for (var axis = 0; axis < 3; axis++)
        {
            var (toMin, toMax) = (box.Min[axis] - origin[axis], box.Max[axis] - origin[axis]);
            // A ray parallel to these faces can't be divided by its direction: 0 / 0 would spread
            // NaN through Min and Max. It only has to start between them.
            if (direction[axis] == 0)
            {
                if (toMin > 0 || toMax < 0)
                    return false;
                continue;
            }
            enters = Math.Max(enters, Math.Min(toMin / direction[axis], toMax / direction[axis]));
            leaves = Math.Min(leaves, Math.Max(toMin / direction[axis], toMax / direction[axis]));
        }
        return enters <= leaves;
    }

    public static RaycastHit? Cast(Mesh mesh, Transform place, Vector3 origin, Vector3 direction, float reach)
    {
        RaycastHit? nearest = null;
        if (mesh.Vertices.Length == 0)
            return nearest;

        var matrix = place.LocalToWorld;
        foreach (var indices in mesh.Submeshes)
            for (var i = 0; i < indices.Length; i += 3)
            {
                var a = Vector3.Transform(mesh.Vertices[indices[i]], matrix);
                var ab = Vector3.Transform(mesh.Vertices[indices[i + 1]], matrix) - a;
                var ac = Vector3.Transform(mesh.Vertices[indices[i + 2]], matrix) - a;
                // While nothing has been found the comparison with null is false, so the first hit
                // passes.
                if (Pierce(origin - a, direction, ab, ac) is not var (t, u, v) || t > reach || nearest?.Distance <= t)
                    continue;
                var normals = mesh.Normals;
                // Without a normal for each vertex, the face's own is used, whose side follows the
                // order of the corners.
                var normal = normals.Length == mesh.Vertices.Length
                    ? place.TransformDirection(normals[indices[i]] * (1 - u - v) + normals[indices[i + 1]] * u + normals[indices[i + 2]] * v)
                    : Vector3.Cross(ab, ac);
                nearest = new RaycastHit(null, origin + direction * t, Vectors.Normalize(normal), t);
            }
        return nearest;
    }

    /// <summary>How far along the ray and along two edges a triangle is met; all is seen from the corner between them.</summary>
    static (float T, float U, float V)? Pierce(Vector3 origin, Vector3 direction, Vector3 ab, Vector3 ac)
    {
        var (p, q) = (Vector3.Cross(direction, ac), Vector3.Cross(origin, ab));
        var determinant = Vector3.Dot(ab, p);
        // The ray runs almost parallel to the triangle, or the triangle has next to no area.
        // Taking the absolute value lets both sides count.
        if (Math.Abs(determinant) < 1e-8f)
            return null;
        var (t, u, v) = (Vector3.Dot(ac, q) / determinant, Vector3.Dot(origin, p) / determinant, Vector3.Dot(direction, q) / determinant);
        return u >= 0 && v >= 0 && u + v <= 1 && t >= 0 ? (t, u, v) : null;
    }
}
