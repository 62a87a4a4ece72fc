namespace Dova.Engine.Rendering;

/// <summary>
/// Draws a mesh that bones bend. Joints keep their volume, because rotations are blended, not matrices; so a bone may be scaled
/// evenly only.
/// </summary>
public sealed class SkinnedMeshRenderer : Renderer
{
    public Mesh? Mesh;

    /// <summary>In the order of the mesh's bind poses.</summary>
    public Transform?[] Bones = [];

    /// <summary>Carries <see cref="LocalBounds"/>; the object itself when missing.</summary>
    public Transform? RootBone;

    /// <summary>A box, around the root bone, that no pose leaves. Empty: the mesh's own box.</summary>
    public Bounds LocalBounds;

    Matrix4x4[]? bindPoses;
    Quaternion[] bindTurns = [];
    float[] bindScales = [];

    internal override Mesh? DrawnMesh => Mesh;

    /// <summary>The mesh as the bones bend it now, in the space of this object.</summary>
    public void Bake(Mesh target)
    {
        if (Mesh == null)
            return;
        Mesh.Complete();
        target.Vertices = [.. Mesh.Vertices];
        target.Normals = [.. Mesh.Normals];
        target.Uv = Mesh.Uv;
        target.Colors = Mesh.Colors;
        target.Finishes = Mesh.Finishes;
        target.Submeshes = Mesh.Submeshes;
        Span<Vector4> places = new Vector4[Bones.Length * 2];
        var toLocal = Transform.WorldToLocal;
        var origin = Transform.Position;
        WriteBones(places, origin);
        for (var i = 0; i < Mesh.BoneWeights.Length; i++)
        {
            var (turn, shift, scale) = BonePlacement.Blend(places, Mesh.BoneWeights[i]);
            target.Vertices[i] = Vector3.Transform(Vector3.Transform(Mesh.Vertices[i] * scale, turn) + shift + origin, toLocal);
            if (i < target.Normals.Length)
                target.Normals[i] = Vector3.Normalize(Vector3.TransformNormal(Vector3.Transform(Mesh.Normals[i], turn), toLocal));
        }
        target.Changed();
    }

    internal override void RefreshBounds()
    {
        if (Mesh == null)
            return;
        var local = LocalBounds == default ? Mesh.Bounds : LocalBounds;
        worldBounds = local.Transformed((RootBone ?? Transform).LocalToWorld);
    }

    /// <summary>How each bone has moved since the mesh was modelled, around an origin near it: two vectors a bone.</summary>
    internal void WriteBones(Span<Vector4> places, Vector3 origin)
    {
        MeasureBindPoses();
        for (var i = 0; i < Bones.Length; i++)
        {
            if (Bones[i] is not { } bone || i >= bindPoses!.Length)
            {
                places[i * 2] = new Vector4(0, 0, 0, 1);
                places[i * 2 + 1] = new Vector4(Transform.Position - origin, 1);
                continue;
            }
            ref readonly var world = ref bone.LocalToWorld;
            var scale = new Vector3(world.M11, world.M12, world.M13).Length() * bindScales[i];
            var shift = Vector3.Transform(bindPoses[i].Translation, world) - origin;
            BonePlacement.Write(places[(i * 2)..], bone.Rotation * bindTurns[i], shift, scale);
        }
    }

    internal void MeasureBindPoses()
    {
        if (bindPoses == Mesh!.BindPoses)
            return;
        bindPoses = Mesh.BindPoses;
        bindTurns = new Quaternion[bindPoses.Length];
        bindScales = new float[bindPoses.Length];
        for (var i = 0; i < bindPoses.Length; i++)
        {
            var scale = new Vector3(bindPoses[i].M11, bindPoses[i].M12, bindPoses[i].M13).Length();
            bindScales[i] = scale;
            bindTurns[i] = Quaternion.Normalize(Quaternion.CreateFromRotationMatrix(bindPoses[i] * Matrix4x4.CreateScale(1 / Math.Max(scale, 1e-6f))));
        }
    }
}

/// <summary>A bone's movement as the vertex shader blends it: a rotation, and a shift with an even scale.</summary>
static class BonePlacement
{
    public static void Write(Span<Vector4> target, Quaternion turn, Vector3 shift, float scale)
    {
        target[0] = new Vector4(turn.X, turn.Y, turn.Z, turn.W);
        target[1] = new Vector4(shift, scale);
    }

    /// <summary>The same sum as in the shader.</summary>
    public static (Quaternion Turn, Vector3 Shift, float Scale) Blend(ReadOnlySpan<Vector4> places, in BoneWeight weight)
    {
        var pivot = places[weight.Bone0 * 2];
        Vector4 real = default, dual = default;
        var scale = 0f;
        Add(places, weight.Bone0, weight.Weight0);
        Add(places, weight.Bone1, weight.Weight1);
        Add(places, weight.Bone2, weight.Weight2);
        Add(places, weight.Bone3, weight.Weight3);
        var size = real.Length();
        var turn = new Quaternion(real.X, real.Y, real.Z, real.W) * (1 / size);
        var moved = new Quaternion(dual.X, dual.Y, dual.Z, dual.W) * (2 / size) * Quaternion.Conjugate(turn);
        return (turn, new Vector3(moved.X, moved.Y, moved.Z), scale);

        void Add(ReadOnlySpan<Vector4> from, int bone, float share)
        {
            var turned = from[bone * 2];
            var shift = from[bone * 2 + 1];
            var half = new Quaternion(new Vector3(shift.X, shift.Y, shift.Z) * 0.5f, 0) * new Quaternion(turned.X, turned.Y, turned.Z, turned.W);
            var side = Vector4.Dot(turned, pivot) < 0 ? -share : share;
            real += turned * side;
            dual += new Vector4(half.X, half.Y, half.Z, half.W) * side;
            scale += shift.W * share;
        }
    }
}
