/*
 * Adds a morph's position offsets to the vertices of a copy of the renderer's mesh. Init checks
 * the inputs, makes the copy and loads the offsets; ApplyMorph does nothing until that has
 * succeeded. A body takes the offset of the same index, while a garment's vertex blends those of
 * the body triangle that its Uv4 entry names. Each ApplyMorph starts from baseVertices, so a new
 * morphWeight replaces the old result instead of adding to it.
 */
using Dova.Engine;
using Dova.Engine.Rendering;

namespace Dova.CharacterMeta;

/// <summary>For trying out a morph file of version 1 on one mesh: the base body itself, or a garment that is tied to it.</summary>
public sealed class RuntimeMorphFromBinary : Component
{
    public SkinnedMeshRenderer? targetRenderer;
    public Mesh? baseMesh;
    public byte[]? binaryMorph;
    public bool applyAsBaseMesh;
    public float morphWeight = 1;

    Mesh? runtimeMesh;
    Vector3[] baseVertices = [];
    Vector3[]? baseDeltaObject;

    /// <summary>Starts from the mesh that the renderer has now; the file isn't read again.</summary>
    public void ContextApplyMorphEditor()
    {
        // If Init then fails, ApplyMorph finds no mesh and leaves everything alone.
        runtimeMesh = null;
        Init();
        ApplyMorph();
    }

    public void Init()
    {
        if (targetRenderer?.Mesh is not { } mesh || baseMesh == null || binaryMorph == null)
        {
            var missing = targetRenderer == null ? "targetRenderer"
                : baseMesh == null ? "baseMesh"
                : binaryMorph == null ? "binaryMorph (.bytes)" : "targetRenderer.sharedMesh";
            Log.Error($"{Owner.Name}: {missing} is null.", this);
            return;
        }
        targetRenderer.Mesh = runtimeMesh = mesh.ShallowCopy($"{mesh.Name}_RuntimeMorph");
        baseVertices = mesh.Vertices;
        if (!applyAsBaseMesh && mesh.Uv4.Length != baseVertices.Length)
            Log.Warning($"{Owner.Name}: cloth mode: UV3 count = {mesh.Uv4.Length}, vertexCount = {baseVertices.Length}. "
                + "Mapping will be ignored.", this);
        // A failed load leaves this null, so the next Init tries again.
        baseDeltaObject ??= LoadBaseDeltasFromBinary(binaryMorph, baseMesh);
        if (!applyAsBaseMesh || baseDeltaObject == null || baseDeltaObject.Length == baseVertices.Length)
            return;
        Log.Warning($"{Owner.Name}: BODY mode, but target vertexCount = {baseVertices.Length}, baseMesh = {baseDeltaObject.Length}. "
            + "This looks like cloth. Switching to cloth mode.", this);
        // Offsets by index fit only a mesh with the body's vertex count.
        applyAsBaseMesh = false;
    }

    public void ApplyMorph()
    {
        if (runtimeMesh is not { } mesh || baseDeltaObject is not { } deltas)
            return;
        // Without one tie per vertex a garment keeps its shape.
        var isTied = mesh.Uv4.Length == baseVertices.Length && baseMesh!.TriangleCount > 0;
        mesh.Vertices = [.. baseVertices.Select((vertex, i) =>
            vertex + morphWeight * (applyAsBaseMesh ? deltas.ElementAtOrDefault(i) : isTied ? DeltaAt(mesh.Uv4[i], deltas) : default))];
        mesh.Changed();
        mesh.RecalculateNormals();
    }

    Vector3 DeltaAt(Vector4 tie, Vector3[] deltas)
    {
        var (corners, sum) = (baseMesh!.Submeshes[0], tie.X + tie.Y + tie.Z);
        // All zeros mean an untied vertex, which stays where it is.
        if (sum <= 1e-6f && tie.W == 0)
            return default;
        // Weights 0.5, 0.5 and 1 add up to 2 and become 0.25, 0.25 and 0.5, so the offset isn't
        // doubled.
        var weights = sum > 1e-6f && MathF.Abs(sum - 1) > 0.001f ? tie.AsVector3() / sum : tie.AsVector3();
        // W runs from 0 to 1 over the triangles: of 100, 0.505 picks number 50, whose corners
        // start at 150; 1 would give 100 and is held at 99.
        var first = 3 * Math.Min((int)(Numbers.Clamp01(tie.W) * (corners.Length / 3)), corners.Length / 3 - 1);
        return new ClothBodyMapping(Corner(0), Corner(1), Corner(2), weights, IsValid: true).Blend(deltas);

        int Corner(int i) => Math.Clamp(corners[first + i], 0, deltas.Length - 1);
    }

    Vector3[]? LoadBaseDeltasFromBinary(byte[] file, Mesh body)
    {
        var (version, count) = MorphFile.Header(file);
        // Only the first fault found is reported, and the offsets are read only if there is none.
        var fault = version != 1 ? $"Unsupported binary morph version: {version}"
            : count != body.Vertices.Length ? $"binaryMorph vertexCount ({count}) != baseMesh.vertexCount ({body.Vertices.Length}). "
                + "Check that .bytes was baked for this baseMesh."
            : body.Normals.Length != count ? $"baseMesh must have normals (count={body.Normals.Length}, expected={count})."
            : body.Tangents.Length != count ? $"baseMesh must have tangents (count={body.Tangents.Length}, expected={count})."
            : null;
        if (fault != null)
            Log.Error($"{Owner.Name}: {fault}", this);
        if (fault != null || MorphFile.Read(file, body) is not { } deltas)
            return null;
        Log.Info($"{Owner.Name}: Binary morph loaded OK. baseVertexCount = {count}", this);
        return deltas.PositionDeltas;
    }
}
