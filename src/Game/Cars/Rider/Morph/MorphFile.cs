using Dova.Engine;

namespace Dova.CharacterMeta;

/// <summary>
/// Version and number of vertices as 32-bit numbers; then for each vertex of the base body how far it moves and, from version 2
/// on, how its normal changes: three half floats each, along its tangent, bitangent and normal.
/// </summary>
public static class MorphFile
{
    const int HeaderBytes = 8, VectorBytes = 6;

    /// <summary>Zeros for what isn't even that long.</summary>
    public static (int Version, int VertexCount) Header(byte[] file) =>
        file.Length < HeaderBytes ? default : (BitConverter.ToInt32(file, 0), BitConverter.ToInt32(file, 4));

    /// <summary>Null when it was made for another mesh or is cut off; only the latter is reported.</summary>
    public static MorphDeltaData? Read(byte[] file, Mesh baseBody)
    {
        var (version, count) = Header(file);
        if (file.Length >= HeaderBytes && count != baseBody.Vertices.Length)
            return null;
        if (file.Length < HeaderBytes + count * VectorBytes * (version > 1 ? 2 : 1))
        {
            Log.Error($"[Morph] A morph file for {baseBody.Name} is cut off: clothes keep their shape.");
            return null;
        }
        using var reader = new BinaryReader(new MemoryStream(file[HeaderBytes..]));
        var deltas = new MorphDeltaData(count);
        for (var i = 0; i < count; i++)
        {
            var axes = Axes(baseBody.Normals[i], baseBody.Tangents[i]);
            deltas.PositionDeltas[i] = Vector3.TransformNormal(Next(), axes);
            if (version > 1)
                deltas.NormalDeltas[i] = Vector3.TransformNormal(Next(), axes);
        }
        return deltas;

        Vector3 Next() => new((float)reader.ReadHalf(), (float)reader.ReadHalf(), (float)reader.ReadHalf());
    }

    /// <summary>Version 1 without changes of the normals, else 2.</summary>
    public static byte[] Write(Mesh baseBody, Vector3[] positionDeltas, Vector3[]? normalDeltas = null)
    {
        List<Vector3> positions = [], normals = [];
        MorphBakerUtils.ObjectToTangent(baseBody.Normals, baseBody.Tangents, positionDeltas, positions);
        MorphBakerUtils.ObjectToTangent(baseBody.Normals, baseBody.Tangents, normalDeltas ?? [], normals);
        using var file = new MemoryStream();
        using var writer = new BinaryWriter(file);
        writer.Write(normalDeltas == null ? 1 : 2);
        writer.Write(positions.Count);
        for (var i = 0; i < positions.Count; i++)
        {
            Put(positions[i]);
            if (normalDeltas != null)
                Put(normals[i]);
        }
        return file.ToArray();

        void Put(Vector3 delta)
        {
            for (var axis = 0; axis < 3; axis++)
                writer.Write((Half)delta[axis]);
        }
    }

    /// <summary>Its rows are tangent, bitangent and normal.</summary>
    public static Matrix4x4 Axes(Vector3 normal, Vector4 tangent)
    {
        var (n, t) = (Vectors.Normalize(normal), Vectors.Normalize(tangent.AsVector3()));
        var b = Vector3.Cross(n, t) * (tangent.W >= 0 ? 1 : -1);
        return new Matrix4x4(t.X, t.Y, t.Z, 0, b.X, b.Y, b.Z, 0, n.X, n.Y, n.Z, 0, 0, 0, 0, 1);
    }
}
