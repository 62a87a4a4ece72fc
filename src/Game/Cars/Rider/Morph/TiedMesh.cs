/*
 * Reshapes a garment along with the body beneath it. Each vertex is tied to a triangle of the base
 * body through the mesh's fourth texture channel, and takes on the blended movement of its three
 * corners. Of works out these ties and the hard edges once for a vertex array; Morph then applies
 * any deltas to a copy.
 */
using System.Runtime.CompilerServices;
using Dova.Engine;

namespace Dova.CharacterMeta;

/// <summary>The triangle of the base body that a vertex of a garment goes with; all zero for one that stays.</summary>
public readonly record struct ClothBodyMapping(int Index0, int Index1, int Index2, Vector3 Weights, bool IsValid)
{
    /// <summary>
    /// With weights 0.5, 0.25 and 0.25, corner values of 2, 4 and 0 give 1 + 1 + 0 = 2.
    /// </summary>
    public Vector3 Blend(Vector3[] values) => values[Index0] * Weights.X + values[Index1] * Weights.Y + values[Index2] * Weights.Z;
}

/// <summary>What morphing needs to know of a garment's mesh. It is worked out once, however many riders wear it, and goes with its arrays.</summary>
public sealed class TiedMesh
{
    /// <summary>Degrees between two normals at one place from which they are left as they are.</summary>
    const float HardEdgeAngle = 80;

    /// <summary>
    /// Keyed by the array itself, so copies of a mesh that share it share the ties. The table holds
    /// its keys weakly, and an entry doesn't keep its own key alive.
    /// </summary>
    static readonly ConditionalWeakTable<Vector3[], TiedMesh> Known = [];

    readonly Vector3[] vertices, normals;
    readonly Vector4[] tangents;
    readonly Mesh baseBody;
    readonly ClothBodyMapping[] mappings;
    readonly bool[] isHard;

    TiedMesh(Mesh cloth, Mesh baseBody)
    {
        (vertices, normals, tangents, this.baseBody) = (cloth.Vertices, cloth.Normals, cloth.Tangents, baseBody);
        // Without one tie for each vertex, all mappings are default and the garment keeps its
        // shape.
        mappings = cloth.Uv4.Length == vertices.Length ? Array.ConvertAll(cloth.Uv4, Map) : new ClothBodyMapping[vertices.Length];
        isHard = FindHardEdges();
    }

    static TiedMesh Of(Mesh cloth, Mesh baseBody)
    {
        // A mesh may still be waiting to be made; its arrays are needed here as key and source.
        cloth.Complete();
        if (!Known.TryGetValue(cloth.Vertices, out var tied) || tied.baseBody != baseBody)
            Known.AddOrUpdate(cloth.Vertices, tied = new TiedMesh(cloth, baseBody));
        return tied;
    }

    /// <summary>Makes a copy of the garment in its new shape.</summary>
    public static Mesh Morph(Mesh cloth, Mesh baseBody, MorphDeltaData deltas, float weight)
    {
        // Of comes first, as it completes the garment before it is copied.
        var (ties, morphed) = (Of(cloth, baseBody), cloth.ShallowCopy(cloth.Name));
        ties.Morph(morphed, deltas, weight);
        return morphed;
    }

    void Morph(Mesh target, MorphDeltaData deltas, float weight)
    {
        (target.Vertices, target.Normals, target.Tangents) = ([.. vertices], [.. normals], [.. tangents]);
        for (var i = 0; i < vertices.Length; i++)
        {
            var mapping = mappings[i];
            if (!mapping.IsValid)
                continue;
            target.Vertices[i] += mapping.Blend(deltas.PositionDeltas) * weight;
            // A vertex on a hard edge moves but keeps its normal.
            if (isHard[i] || normals.Length == 0)
                continue;
            // The garment's normal may differ from the body's, so it is turned by as much as the
            // body's turns, not replaced. From (0, 0, 1), a change of (1, 0, 0) at full weight
            // leads towards (1, 0, 1), a turn of 45 degrees.
            var before = Vectors.Normalize(mapping.Blend(baseBody.Normals));
            var turn = Rotations.FromTo(before, before + mapping.Blend(deltas.NormalDeltas) * weight);
            target.Normals[i] = Vector3.Transform(normals[i], turn);
            if (tangents.Length > 0)
                target.Tangents[i] = new Vector4(Vector3.Transform(tangents[i].AsVector3(), turn), tangents[i].W);
        }
    }

    ClothBodyMapping Map(Vector4 tie)
    {
        var corners = baseBody.Submeshes[0];
        // X and W both zero mark a vertex without a tie.
        if (tie is { X: 0, W: 0 } || corners.Length == 0)
            return default;
        var (weights, sum) = (tie.AsVector3(), tie.X + tie.Y + tie.Z);
        // Weights of 2, 1 and 1 become 0.5, 0.25 and 0.25. A sum near zero is not divided by.
        if (sum > 1e-4f && MathF.Abs(sum - 1) > 1e-4f)
            weights /= sum;
        // W is the triangle's place as a share of all. Among 100 triangles 0.5 gives number 50,
        // whose corners start at 150; 1 would give 100 and is held to 99.
        var first = 3 * Math.Clamp((int)(tie.W * (corners.Length / 3)), 0, corners.Length / 3 - 1);
        return new(corners[first], corners[first + 1], corners[first + 2], weights, IsValid: true);
    }

    bool[] FindHardEdges()
    {
        var firstAt = new Dictionary<Vector3, int>(vertices.Length);
        var hardPlaces = new HashSet<Vector3>();
        var softest = MathF.Cos(float.DegreesToRadians(HardEdgeAngle));
        // Each normal is compared with the first one found at exactly the same position. A smaller
        // dot product means a wider angle.
        for (var i = 0; i < normals.Length; i++)
            if (!firstAt.TryAdd(vertices[i], i) && Vector3.Dot(normals[firstAt[vertices[i]]], normals[i]) < softest)
                hardPlaces.Add(vertices[i]);
        // Marks all vertices at such a place, the first one included.
        return Array.ConvertAll(vertices, hardPlaces.Contains);
    }
}
