using System.Runtime.InteropServices;

namespace Dova.Engine.Modelling;

/// <summary>
/// A thing in the making. Shapes are added to it (<see cref="Solids"/>, <see cref="Lofts"/>, <see cref="Tubes"/>, <see cref="Plates"/>,
/// <see cref="Sculpt"/>); a part is a model of its own that is moved, painted, mirrored and added to the whole.
/// The same steps always give the same model.
/// </summary>
public sealed class Model
{
    Matrix4x4 placement = Matrix4x4.Identity;

    public List<Vertex> Vertices { get; } = [];

    /// <summary>Three corners a triangle, whose outside is (b-a) x (c-a).</summary>
    public List<int> Indices { get; } = [];

    public int TriangleCount => Indices.Count / 3;

    /// <summary>The vertices, to be changed in place; no longer valid once one is added.</summary>
    public Span<Vertex> Span => CollectionsMarshal.AsSpan(Vertices);

    /// <summary>Joins parts into a new model.</summary>
    public static Model Of(params ReadOnlySpan<Model> parts) => new Model().Add(parts);

    /// <summary>Copies the parts in, at the current place.</summary>
    public Model Add(params ReadOnlySpan<Model> parts)
    {
        foreach (var part in parts)
        {
            var (firstVertex, firstIndex) = (Vertices.Count, Indices.Count);
            Vertices.AddRange(part.Vertices);
            foreach (var index in part.Indices)
                Indices.Add(index + firstVertex);
            if (!placement.IsIdentity)
                Place(placement, firstVertex, firstIndex);
        }
        return this;
    }

    /// <summary>At the current place; gives its index.</summary>
    public int AddVertex(Vector3 position, Vector3 normal, Paint? paint = null, Vector2 uv = default)
    {
        Vertices.Add(new Vertex(position, normal, paint ?? Paint.Plain, uv));
        if (!placement.IsIdentity)
            Place(placement, Vertices.Count - 1, Indices.Count);
        return Vertices.Count - 1;
    }

    /// <summary>Adds a triangle that faces the way its normals point.</summary>
    public Model Triangle(int a, int b, int c)
    {
        var (va, vb, vc) = (Vertices[a], Vertices[b], Vertices[c]);
        var face = Vector3.Cross(vb.Position - va.Position, vc.Position - va.Position);
        if (face.LengthSquared() < 1e-20f)
            return this;
        Indices.Add(a);
        var outward = Vector3.Dot(face, va.Normal + vb.Normal + vc.Normal) >= 0;
        Indices.Add(outward ? b : c);
        Indices.Add(outward ? c : b);
        return this;
    }

    /// <summary>The corners go round, either way.</summary>
    public Model Quad(int a, int b, int c, int d) => Triangle(a, b, c).Triangle(a, c, d);

    /// <summary>With corners of its own, which span the whole texture.</summary>
    public Model Quad(Vector3 a, Vector3 b, Vector3 c, Vector3 d, Vector3 normal, Paint? paint = null) => Quad(
        AddVertex(a, normal, paint, new(0, 0)), AddVertex(b, normal, paint, new(1, 0)),
        AddVertex(c, normal, paint, new(1, 1)), AddVertex(d, normal, paint, new(0, 1)));

    /// <summary>Spans quads between two rows of vertices.</summary>
    public void ConnectRows(int firstRow, int secondRow, int length, bool closed = false)
    {
        for (var i = 0; i < (closed ? length : length - 1); i++)
        {
            var next = (i + 1) % length;
            Quad(firstRow + i, firstRow + next, secondRow + next, secondRow + i);
        }
    }

    /// <summary>Everything added until the result is disposed lands at this place; places nest.</summary>
    public Placement At(Matrix4x4 place) => new(this, place);

    public Placement At(Vector3 position) => At(Matrix4x4.CreateTranslation(position));

    public Placement At(float x, float y, float z) => At(new Vector3(x, y, z));

    public Model Copy() => Of(this);

    /// <summary>Changes this very model and gives it back.</summary>
    public Model Each(VertexEdit edit)
    {
        foreach (ref var vertex in Span)
            edit(ref vertex);
        return this;
    }

    /// <summary>Transforms what is there already; a mirroring keeps the outsides out.</summary>
    public Model Placed(Matrix4x4 place)
    {
        Place(place, 0, 0);
        return this;
    }

    public Model Moved(Vector3 offset) => Placed(Matrix4x4.CreateTranslation(offset));

    public Model Moved(float x, float y, float z) => Moved(new Vector3(x, y, z));

    /// <summary>A copy seen in a mirror across x = 0.</summary>
    public Model Mirrored() => Copy().Placed(Matrix4x4.CreateScale(-1, 1, 1));

    /// <summary>A new model of this one and its mirror image across x = 0.</summary>
    public Model WithMirror() => Of(this, Mirrored());

    /// <summary>Replaces colour, finish and pattern everywhere.</summary>
    public Model Painted(Paint paint) => Each((ref v) =>
    {
        v.Color = new Vector3(paint.Color.R, paint.Color.G, paint.Color.B);
        v.Finish = paint.Finish;
        v.Pattern = paint.Pattern;
    });

    /// <summary>Takes the colours from one point of a texture.</summary>
    public Model Painted(Vector2 uv, Finish finish) => Painted(_ => uv, finish);

    /// <summary>Takes the colours from a texture, at a point for each position.</summary>
    public Model Painted(Func<Vector3, Vector2> uv, Finish finish) => Each((ref v) =>
    {
        v.Uv = uv(v.Position);
        v.Finish = finish;
    });

    /// <summary>Multiplies the light that comes back, place by place.</summary>
    public Model Tinted(Func<Vector3, Vector3> tint) => Each((ref v) =>
    {
        var factor = tint(v.Position);
        v.Color *= new Vector3(MathF.Pow(factor.X, 1 / 2.2f), MathF.Pow(factor.Y, 1 / 2.2f), MathF.Pow(factor.Z, 1 / 2.2f));
    });

    /// <summary>All of it follows this bone alone.</summary>
    public Model OnBone(int bone) => Each((ref v) => v.Skin = BoneWeights.Rigid(bone));

    /// <summary>The finished mesh. This model is its first submesh, further models are the next ones, each with its own material.</summary>
    public Mesh ToMesh(params ReadOnlySpan<Model> further)
    {
        var all = Of([this, .. further]);
        var vertices = all.Span;
        var mesh = new Mesh
        {
            Vertices = new Vector3[vertices.Length],
            Normals = new Vector3[vertices.Length],
            Uv = new Vector2[vertices.Length],
            Colors = new Color[vertices.Length],
            Finishes = new Vector4[vertices.Length],
            Submeshes = new int[further.Length + 1][]
        };
        var (isSkinned, hasPattern) = (false, false);
        for (var i = 0; i < vertices.Length; i++)
        {
            ref var vertex = ref vertices[i];
            mesh.Vertices[i] = vertex.Position;
            mesh.Normals[i] = vertex.Normal;
            mesh.Uv[i] = vertex.Uv;
            mesh.Colors[i] = new Color(vertex.Color.X, vertex.Color.Y, vertex.Color.Z, vertex.Openness);
            mesh.Finishes[i] = new Vector4(vertex.Finish.Roughness, vertex.Finish.Metal, vertex.Finish.Softness, vertex.Finish.Glow);
            isSkinned |= vertex.Skin.Bone0 != 0 || vertex.Skin.Weight0 < 1;
            hasPattern |= vertex.Pattern != Vector2.Zero;
        }
        if (hasPattern)
            mesh.Uv2 = [.. all.Vertices.Select(v => v.Pattern)];
        if (isSkinned)
            mesh.BoneWeights = [.. all.Vertices.Select(v => v.Skin)];

        var first = 0;
        for (var part = 0; part < mesh.Submeshes.Length; part++)
        {
            var count = (part == 0 ? this : further[part - 1]).Indices.Count;
            mesh.Submeshes[part] = [.. all.Indices[first..(first + count)]];
            first += count;
        }
        mesh.Changed();
        return mesh;
    }

    void Place(Matrix4x4 place, int firstVertex, int firstIndex)
    {
        Matrix4x4.Invert(place, out var inverse);
        var normalPlace = Matrix4x4.Transpose(inverse);
        foreach (ref var vertex in Span[firstVertex..])
        {
            vertex.Position = Vector3.Transform(vertex.Position, place);
            vertex.Normal = Vector3.Normalize(Vector3.TransformNormal(vertex.Normal, normalPlace));
        }
        if (place.GetDeterminant() >= 0)
            return;
        for (var i = firstIndex; i < Indices.Count; i += 3)
            (Indices[i], Indices[i + 1]) = (Indices[i + 1], Indices[i]);
    }

    /// <summary>Ends a place begun with <see cref="At(Matrix4x4)"/>.</summary>
    public readonly struct Placement : IDisposable
    {
        readonly Model model;
        readonly Matrix4x4 outer;

        internal Placement(Model model, Matrix4x4 place)
        {
            this.model = model;
            outer = model.placement;
            model.placement = place * outer;
        }

        public void Dispose() => model.placement = outer;
    }
}
