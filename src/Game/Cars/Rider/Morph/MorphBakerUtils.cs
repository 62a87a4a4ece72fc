using Dova.Engine;
using Dova.Engine.Rendering;

namespace Dova.CharacterMeta;

/// <summary>One baked morph, as authoring tools keep it.</summary>
public sealed class BodyMorphData : Asset
{
    public enum MorphSpace { Object, Tangent }

    public string morphId = "Default";
    public int lod;
    public MorphSpace space = MorphSpace.Tangent;
    public int vertexCount;
    public uint sourceHash;
    public List<Vector3> deltas = [];
}

/// <summary>For whoever bakes morphs.</summary>
public static class MorphBakerUtils
{
    public static uint Fnv1a(string s) => (uint)Engine.Animation.Animator.Hash(s);

    public static void ObjectToTangent(Vector3[] baseNormals, Vector4[] baseTangents, IReadOnlyList<Vector3> deltaOS,
        List<Vector3> outDeltaTan)
    {
        outDeltaTan.Clear();
        for (var i = 0; i < deltaOS.Count; i++)
            outDeltaTan.Add(Vector3.TransformNormal(deltaOS[i], Matrix4x4.Transpose(MorphFile.Axes(baseNormals[i], baseTangents[i]))));
    }

    /// <summary>Each vertex gets the mean of those of the source with its texture coordinates, to the tolerance; or zero.</summary>
    public static List<Vector3> TransferDeltasByUV(Mesh srcMesh, IReadOnlyList<Vector3> srcDeltaOS, Mesh dstMesh, float uvTol)
    {
        var byPlace = srcMesh.Uv.Zip(srcDeltaOS).ToLookup(pair => Key(pair.First), pair => pair.Second);
        return [.. dstMesh.Uv.Select(uv => byPlace[Key(uv)])
            .Select(same => same.Aggregate(Vector3.Zero, Vector3.Add) / Math.Max(same.Count(), 1))];

        (int, int) Key(Vector2 uv) => ((int)MathF.Round(uv.X / uvTol), (int)MathF.Round(uv.Y / uvTol));
    }

    /// <summary>A mesh that holds nothing but the deltas, in its fourth channel; null when they aren't one a vertex.</summary>
    public static Mesh? ApplyUV3Stream(SkinnedMeshRenderer smr, IReadOnlyList<Vector3> deltaTanOrOS)
    {
        if (smr.Mesh?.Vertices.Length == deltaTanOrOS.Count)
            return new Mesh { Name = $"{smr.Mesh.Name}_UV3Stream", Uv4 = [.. deltaTanOrOS.Select(delta => new Vector4(delta, 1))] };
        Log.Warning($"[Morph] VertexCount mismatch: base={smr.Mesh?.Vertices.Length} delta={deltaTanOrOS.Count}");
        return null;
    }
}
