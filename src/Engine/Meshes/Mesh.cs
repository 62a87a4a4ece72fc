using System.Runtime.CompilerServices;

namespace Dova.Engine;

/// <summary>Up to four bones that move a vertex; the weights add up to 1.</summary>
public record struct BoneWeight(byte Bone0, byte Bone1, byte Bone2, byte Bone3, float Weight0, float Weight1, float Weight2, float Weight3);

/// <summary>
/// Triangles in main memory, which drawing, physics and track building share. Each channel is empty or as long as
/// <see cref="Vertices"/>. A triangle's outside is (b-a) x (c-a). Call <see cref="Changed"/> after writing into the arrays.
/// </summary>
public sealed class Mesh : Asset, IDisposable
{
    /// <summary>Those that have their arrays now and could make them again.</summary>
    static readonly ConditionalWeakTable<Mesh, Func<Mesh>> Renewable = [];

    static Task ahead = Task.CompletedTask;

    /// <summary>Makes the arrays whenever they are needed and away.</summary>
    Func<Mesh>? make;
    volatile bool isAway;
    bool isNew, isComing;

    public Vector3[] Vertices = [];
    public Vector3[] Normals = [];

    /// <summary>Along the first texture coordinate; w is the sign of the second.</summary>
    public Vector4[] Tangents = [];
    public Vector2[] Uv = [];

    /// <summary>Models of the modelling kit keep their paint's pattern here.</summary>
    public Vector2[] Uv2 = [];
    public Vector2[] Uv3 = [];

    /// <summary>Four numbers a vertex, which are never drawn; clothes keep their ties to the body here.</summary>
    public Vector4[] Uv4 = [];

    /// <summary>Paint with its baked shade. Where nothing is see-through, A says how open the place is to the sky.</summary>
    public Color[] Colors = [];

    /// <summary>How each place answers light: roughness, metal, softness (cloth 1, skin 0.5) and glow. Empty: the material's own.</summary>
    public Vector4[] Finishes = [];

    /// <summary>
    /// Baked light: the colour that other surfaces throw back, and in A how much of the sun arrives. Empty: none, and all of it.
    /// </summary>
    public Color[] Light = [];

    /// <summary>Empty for a mesh that no skeleton moves.</summary>
    public BoneWeight[] BoneWeights = [];

    /// <summary>From the mesh's space into each bone's, in the modelled pose.</summary>
    public Matrix4x4[] BindPoses = [];

    /// <summary>The corners of each part's triangles; each part has its own material.</summary>
    public int[][] Submeshes = [[]];

    /// <summary>In the mesh's own space, as of the last <see cref="Changed"/>.</summary>
    public Bounds Bounds;

    /// <summary>Nothing but drawing needs it, and it never changes: it lets go of its arrays once graphics memory has them.</summary>
    public bool IsOnlyDrawn { get; set; }

    /// <summary>It has no coarser forms: they would lose its spokes, or press paint and what lies below it into one plane.</summary>
    public bool StaysWhole { get; set; }

    /// <summary>Of a mesh that was read for drawing alone: these instead of the arrays for each vertex.</summary>
    internal Rendering.PackedVertices? Packed { get; set; }

    /// <summary>Of a mesh that holds several forms of itself: which triangles are drawn from how far.</summary>
    internal Rendering.MeshRun[]? Runs { get; set; }

    /// <summary>The version that graphics memory holds; 0 for none.</summary>
    internal int VersionInGpu { get; set; }

    /// <summary>Whether it can be drawn without its arrays being made first.</summary>
    internal bool IsReady => !isAway || VersionInGpu == Version;

    /// <summary>Counts up with each change, so that whoever keeps a derived form sees that it is old.</summary>
    public int Version { get; private set; } = 1;

    public bool IsDisposed { get; private set; }

    /// <summary>Lets the graphics memory and other derived forms go with the mesh.</summary>
    public event Action? Disposed;

    /// <summary>Of all parts together.</summary>
    public int TriangleCount
    {
        get
        {
            var count = 0;
            foreach (var triangles in Submeshes)
                count += triangles.Length / 3;
            return count;
        }
    }

    /// <summary>A mesh whose arrays come when it is first drawn, and never if it isn't. Others ask for them with <see cref="Complete"/>.</summary>
    public static Mesh Later(string name, Matrix4x4[] bindPoses, Func<Mesh> make)
    {
        var mesh = new Mesh { Name = name, BindPoses = bindPoses };
        mesh.MakeLater(make);
        return mesh;
    }

    /// <summary>A mesh that another thread makes meanwhile.</summary>
    public static Mesh Soon(string name, Func<Mesh> make)
    {
        var mesh = Later(name, [], make);
        mesh.CompleteAhead();
        return mesh;
    }

    /// <summary>Gives it other arrays, which come when they are needed.</summary>
    public void MakeLater(Func<Mesh> make)
    {
        ForgetArrays();
        (this.make, isAway, isNew) = (make, true, true);
    }

    /// <summary>From now on it lets go of its arrays whenever memory is given back. This makes the very same again.</summary>
    public void MakeAgainBy(Func<Mesh> make)
    {
        this.make = make;
        Renewable.AddOrUpdate(this, make);
    }

    /// <summary>Makes the arrays now if they are still to come, or have gone. Any thread may ask.</summary>
    public void Complete()
    {
        if (make == null || !isAway)
            return;
        lock (make)
        {
            if (!isAway)
                return;
            var made = make();
            made.Complete();
            (Vertices, Normals, Tangents, Uv, Uv2, Uv3, Uv4) = (made.Vertices, made.Normals, made.Tangents, made.Uv, made.Uv2, made.Uv3, made.Uv4);
            (Colors, Finishes, Light, BoneWeights, Submeshes) = (made.Colors, made.Finishes, made.Light, made.BoneWeights, made.Submeshes);
            if (isNew)
                Changed();
            isNew = isAway = false;
            Renewable.AddOrUpdate(this, make);
        }
    }

    /// <summary>Begins to make the arrays on another thread.</summary>
    public void CompleteAhead()
    {
        if (isComing)
            return;
        isComing = true;
        ahead = ahead.ContinueWith(_ =>
        {
            // It may have been drawn meanwhile, and then needs its arrays no more.
            if (isNew || !IsReady)
                Log.Guard(Complete);
            isComing = false;
        }, TaskScheduler.Default);
    }

    /// <summary>Makes the arrays of all of these on other threads.</summary>
    public static Task CompleteAsync(Mesh[] meshes)
    {
        var work = Task.Run(() => Parallel.ForEach(meshes, mesh => mesh.Complete()));
        // Its fault is for whoever awaits it.
        ahead = Task.WhenAll(ahead, work.ContinueWith(_ => { }, TaskScheduler.Default));
        return work;
    }

    /// <summary>Whether other threads still make arrays that were asked for ahead.</summary>
    internal static bool IsAnyComing => !ahead.IsCompleted;

    /// <summary>Makes arrays again that have been there before.</summary>
    internal void Recall()
    {
        if (!isNew)
            Complete();
    }

    /// <summary>All arrays that can be made again go.</summary>
    internal static void ForgetRenewable()
    {
        // What is in the making reads others' arrays.
        ahead.Wait();
        foreach (var (mesh, _) in Renewable)
            mesh.ForgetArrays();
        Renewable.Clear();
    }

    /// <summary>Says that the arrays were written to, and measures the bounds again.</summary>
    public void Changed()
    {
        Bounds = Bounds.Around(Vertices);
        Version++;
    }

    /// <summary>Another mesh with the very same arrays: replace those that are to differ.</summary>
    public Mesh ShallowCopy(string name)
    {
        var copy = (Mesh)MemberwiseClone();
        (copy.Name, copy.Disposed, copy.IsDisposed, copy.VersionInGpu) = (name, null, false, 0);
        return copy;
    }

    /// <summary>Smooth normals from the triangles, weighted by their area.</summary>
    public void RecalculateNormals()
    {
        Normals = new Vector3[Vertices.Length];
        foreach (var triangles in Submeshes)
            for (var i = 0; i + 2 < triangles.Length; i += 3)
            {
                int a = triangles[i], b = triangles[i + 1], c = triangles[i + 2];
                var normal = Vector3.Cross(Vertices[b] - Vertices[a], Vertices[c] - Vertices[a]);
                Normals[a] += normal;
                Normals[b] += normal;
                Normals[c] += normal;
            }
        for (var i = 0; i < Normals.Length; i++)
            Normals[i] = Normals[i].LengthSquared() > 1e-20f ? Vector3.Normalize(Normals[i]) : Vector3.UnitY;
        Version++;
    }

    /// <summary>False when only graphics memory has its arrays.</summary>
    internal bool CanComeBack => make != null || Vertices.Length > 0;

    internal void ForgetArrays()
    {
        (Vertices, Normals, Tangents, Uv, Uv2, Uv3, Uv4) = ([], [], [], [], [], [], []);
        (Colors, Finishes, Light, BoneWeights, Submeshes, Packed) = ([], [], [], [], [], null);
        isAway = make != null;
    }

    public void Dispose()
    {
        if (IsDisposed)
            return;
        IsDisposed = true;
        Disposed?.Invoke();
        Disposed = null;
    }
}
