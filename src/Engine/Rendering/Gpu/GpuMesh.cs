/*
 * Keeps one mesh's vertices and indices and, where it has them, second texture coordinates and
 * bone weights in OpenGL buffers under one vertex array. Refresh comes first: it compares
 * versions, uploads a changed mesh and fills Parts, which the draw methods and RunsOf read. Bind
 * must precede a draw, since draws use whatever vertex array is bound. Packing goes through static
 * arrays that the meshes share. Dispose, which the finalizer also reaches, calls no OpenGL but
 * queues the names in GpuMemory, whose Collect deletes them.
 */
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Dova.Engine.Rendering;

/// <summary>A mesh in graphics memory. It follows the mesh's changes and goes with it.</summary>
sealed unsafe class GpuMesh : IDisposable
{
    /// <summary>
    /// Scratch room shared between meshes. What lies in it matters only until BufferData or
    /// BufferSubData has copied it.
    /// </summary>
    static PackedVertex[] packing = [];
    static PackedSkin[] skinPacking = [];
    static ushort[] indexPacking = [];
    static int lastId;

    readonly GL gl;
    readonly GpuMemory memory;
    readonly uint vertexArray, vertices, indices;
    /// <summary>
    /// A null entry hasn't been searched yet; an empty array was searched and has no runs.
    /// </summary>
    MeshRun[]?[] runs = [];
    uint skin, patterns;
    DrawElementsType indexType;
    /// <summary>
    /// Both are 0 until the first upload. No real stride is 0, so that upload describes the
    /// attributes.
    /// </summary>
    int version, stride;
    bool isFreed;

    /// <summary>
    /// Only makes names, so it needs the OpenGL thread. The three that are counted here are matched
    /// by the three that Dispose frees without a condition.
    /// </summary>
    public GpuMesh(GL gl, GpuMemory memory)
    {
        this.gl = gl;
        this.memory = memory;
        vertexArray = gl.GenVertexArray();
        vertices = gl.GenBuffer();
        indices = gl.GenBuffer();
        for (var i = 0; i < 3; i++)
            memory.Took();
    }

    ~GpuMesh() => Dispose();

    /// <summary>
    /// Stays within 16 bits: after 65535 comes 0, so ids repeat after 65536 meshes.
    /// </summary>
    public int Id { get; } = ++lastId & 0xFFFF;

    /// <summary>When it was last drawn, as <see cref="GpuAssets.LookAnew"/> counts.</summary>
    public int LastLook { get; set; }

    public bool IsSkinned => skin != 0;

    /// <summary>First index and count of each submesh.</summary>
    public (int First, int Count)[] Parts { get; private set; } = [];

    /// <summary>The runs of a submesh, found when they are first asked for.</summary>
    public MeshRun[] RunsOf(Mesh mesh, int part) => runs[part] ??= FindRuns(mesh, part);

    // Apart from the above, which every picture asks: what a lambda remembers takes memory even where it isn't reached.
    MeshRun[] FindRuns(Mesh mesh, int part)
    {
        // Runs that the mesh brings count from the start of the whole index buffer. For a part
        // with first 300 and count 600, those that begin at 300 to 899 are kept; with a single
        // part no filter is needed.
        var (first, count) = Parts[part];
        mesh.Complete();
        return mesh.Runs == null ? MeshRun.Of(mesh.Vertices, mesh.Submeshes[part], first)
            : Parts.Length == 1 ? mesh.Runs
            : Array.FindAll(mesh.Runs, run => run.First >= first && run.First < first + count);
    }

    /// <summary>The room in which vertices are packed grows to the largest mesh; what changes in a race is small.</summary>
    public static void ForgetPacking() =>
        (packing, skinPacking, indexPacking) = (new PackedVertex[Math.Min(packing.Length, 4096)], [], new ushort[Math.Min(indexPacking.Length, 8192)]);

    public void Bind() => gl.BindVertexArray(vertexArray);

    /// <summary>Where an index stands in its buffer, in bytes.</summary>
    public nint OffsetOf(int index) => index * (indexType == DrawElementsType.UnsignedShort ? sizeof(ushort) : sizeof(int));

    /// <summary>
    /// The count is in indices but the start in bytes: a part (300, 600) with short indices begins
    /// at byte 600.
    /// </summary>
    public void Draw(int part, int instances) => gl.DrawElementsInstanced(PrimitiveType.Triangles, (uint)Parts[part].Count,
        indexType, (void*)OffsetOf(Parts[part].First), (uint)instances);

    /// <summary>The first one, into a single pixel.</summary>
    public void DrawOneTriangle(int part)
    {
        // Limits drawing to one pixel. Afterwards the test is off, whatever it was before.
        gl.Enable(EnableCap.ScissorTest);
        gl.Scissor(0, 0, 1, 1);
        gl.DrawElementsInstanced(PrimitiveType.Triangles, 3, indexType, (void*)OffsetOf(Parts[part].First), 1);
        gl.Disable(EnableCap.ScissorTest);
    }

    /// <summary>Several stretches of the index buffer in one call.</summary>
    public void Draw(ReadOnlySpan<nint> offsets, ReadOnlySpan<uint> counts)
    {
        // Offsets are in bytes, as OffsetOf gives them. Only the length of counts is passed on, so
        // offsets must have at least as many entries.
        fixed (nint* offset = offsets)
        fixed (uint* count = counts)
            gl.MultiDrawElements(PrimitiveType.Triangles, count, indexType, (void**)offset, (uint)counts.Length);
    }

    public void Dispose()
    {
        // A second call would queue the same names again, and OpenGL may have given them to
        // something else by then.
        if (isFreed)
            return;
        isFreed = true;
        memory.Free(GpuMemory.Kind.VertexArray, vertexArray);
        memory.Free(GpuMemory.Kind.Buffer, vertices);
        memory.Free(GpuMemory.Kind.Buffer, indices);
        foreach (var extra in (ReadOnlySpan<uint>)[skin, patterns])
            if (extra != 0)
                memory.Free(GpuMemory.Kind.Buffer, extra);
        GC.SuppressFinalize(this);
    }

    /// <summary>
    /// Does nothing while the versions agree. Otherwise it uploads the whole mesh again, on the
    /// OpenGL thread, and leaves no vertex array bound.
    /// </summary>
    public void Refresh(Mesh mesh)
    {
        if (version == mesh.Version)
            return;
        mesh.Complete();
        // The first upload is expected to last; a mesh that changes after it is taken for one that
        // will change again.
        var usage = version == 0 ? BufferUsageARB.StaticDraw : BufferUsageARB.StreamDraw;
        version = mesh.VersionInGpu = mesh.Version;
        // A mesh that comes with packed vertices skips the packing. The count is kept apart,
        // because the shared array is usually longer than the mesh.
        var packed = mesh.Packed?.All ?? Pack(mesh);
        var count = mesh.Packed?.All.Length ?? mesh.Vertices.Length;

        gl.BindVertexArray(vertexArray);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, vertices);
        // Reads as (HaveUv ?? Uv.Length > 0) ? 36 : 28 bytes, so the packed form decides if there
        // is one.
        var needed = mesh.Packed?.HaveUv ?? mesh.Uv.Length > 0 ? sizeof(PackedVertex) : PackedVertex.SizeWithoutUv;
        gl.BufferData(BufferTargetARB.ArrayBuffer, PackedVertex.Tight(packed.AsSpan(0, count), needed), usage);
        // Attribute pointers remember the buffer that is bound when they are set. This must happen
        // while the vertex buffer is bound, before patterns or skin bind theirs.
        if (needed != stride)
            Describe(needed);
        // Coordinates that are all zero are not uploaded, since a switched-off attribute reads the
        // same. One left on from an earlier version has to be switched off.
        if (mesh.Uv2.Length == count && mesh.Uv2.AsSpan().ContainsAnyExcept(default(Vector2)))
            FillPatterns(mesh, usage);
        else if (patterns != 0)
            gl.DisableVertexAttribArray(3);
        if (mesh.BoneWeights.Length == count && count > 0)
            FillSkin(mesh, usage);
        FillIndices(mesh, count, usage);
        gl.BindVertexArray(0);
        if (!mesh.IsOnlyDrawn)
            return;
        // Finding runs can read the mesh's vertices and submeshes, so it can't wait for the first
        // request once the arrays are forgotten.
        for (var part = 0; part < Parts.Length; part++)
            RunsOf(mesh, part);
        mesh.ForgetArrays();
    }

    static PackedVertex[] Pack(Mesh mesh)
    {
        var count = mesh.Vertices.Length;
        // Grows with a quarter to spare: 1000 vertices make room for 1250, so slightly larger
        // meshes don't allocate again.
        if (packing.Length < count)
            packing = new PackedVertex[count + count / 4];
        PackedVertex.Pack(mesh, packing);
        return packing;
    }

    void Describe(int bytesAVertex)
    {
        stride = bytesAVertex;
        Attribute(0, 3, VertexAttribPointerType.Float, false, nameof(PackedVertex.Position));
        // Three signed parts of 10 bits, where 511 reads as 1. OpenGL wants size 4 for this type,
        // though the last two bits stay unused.
        Attribute(1, 4, VertexAttribPointerType.Int2101010Rev, true, nameof(PackedVertex.Normal));
        Attribute(4, 4, VertexAttribPointerType.UnsignedByte, true, nameof(PackedVertex.Colour));
        Attribute(5, 4, VertexAttribPointerType.UnsignedByte, true, nameof(PackedVertex.Finish));
        Attribute(6, 4, VertexAttribPointerType.UnsignedByte, true, nameof(PackedVertex.Light));
        if (stride == sizeof(PackedVertex))
            Attribute(2, 2, VertexAttribPointerType.Float, false, nameof(PackedVertex.Uv));
        else
            gl.DisableVertexAttribArray(2);
    }

    /// <summary>Where there are none, shaders read zeros.</summary>
    void FillPatterns(Mesh mesh, BufferUsageARB usage)
    {
        BindExtra(ref patterns);
        gl.BufferData<Vector2>(BufferTargetARB.ArrayBuffer, mesh.Uv2, usage);
        gl.EnableVertexAttribArray(3);
        gl.VertexAttribPointer(3, 2, VertexAttribPointerType.Float, false, (uint)sizeof(Vector2), (void*)0);
    }

    /// <summary>
    /// Makes the buffer on first use and counts it once; Dispose frees it because its name is no
    /// longer 0.
    /// </summary>
    void BindExtra(ref uint buffer)
    {
        if (buffer == 0)
        {
            buffer = gl.GenBuffer();
            memory.Took();
        }
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, buffer);
    }

    void FillSkin(Mesh mesh, BufferUsageARB usage)
    {
        var count = mesh.BoneWeights.Length;
        if (skinPacking.Length < count)
            skinPacking = new PackedSkin[count + count / 4];
        PackedSkin.Pack(mesh, skinPacking);
        BindExtra(ref skin);
        gl.BufferData<PackedSkin>(BufferTargetARB.ArrayBuffer, skinPacking.AsSpan(0, count), usage);
        gl.EnableVertexAttribArray(7);
        gl.VertexAttribIPointer(7, 4, VertexAttribIType.UnsignedByte, (uint)sizeof(PackedSkin), (void*)0);
        gl.EnableVertexAttribArray(8);
        gl.VertexAttribPointer(8, 4, VertexAttribPointerType.UnsignedByte, true, (uint)sizeof(PackedSkin), (void*)4);
    }

    void FillIndices(Mesh mesh, int vertexCount, BufferUsageARB usage)
    {
        var total = 0;
        if (Parts.Length != mesh.Submeshes.Length)
            (Parts, runs) = (new (int, int)[mesh.Submeshes.Length], new MeshRun[mesh.Submeshes.Length][]);
        // Runs found for the earlier shape would have wrong bounds or places.
        Array.Clear(runs);
        for (var i = 0; i < Parts.Length; i++)
        {
            // Submeshes lie one after the other: lengths 300 and 600 give (0, 300) and (300, 600),
            // with a total of 900.
            Parts[i] = (total, mesh.Submeshes[i].Length);
            total += mesh.Submeshes[i].Length;
        }
        // Most meshes are small enough for the short form.
        indexType = vertexCount <= ushort.MaxValue ? DrawElementsType.UnsignedShort : DrawElementsType.UnsignedInt;
        // The vertex array remembers this binding, so it must be bound here. OffsetOf depends on
        // indexType, which therefore has to be set first.
        gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, indices);
        gl.BufferData(BufferTargetARB.ElementArrayBuffer, (nuint)OffsetOf(total), null, usage);
        for (var i = 0; i < Parts.Length; i++)
            if (Parts[i].Count == 0)
                continue;
            else if (indexType == DrawElementsType.UnsignedInt)
                gl.BufferSubData<int>(BufferTargetARB.ElementArrayBuffer, OffsetOf(Parts[i].First), mesh.Submeshes[i]);
            else
                gl.BufferSubData<ushort>(BufferTargetARB.ElementArrayBuffer, OffsetOf(Parts[i].First), Shorten(mesh.Submeshes[i]));
    }

    /// <summary>
    /// The result points into the shared array and holds only until the next call. The cast loses
    /// nothing, since short indices are chosen only for up to 65535 vertices.
    /// </summary>
    static ReadOnlySpan<ushort> Shorten(int[] corners)
    {
        if (indexPacking.Length < corners.Length)
            indexPacking = new ushort[corners.Length + corners.Length / 4];
        for (var i = 0; i < corners.Length; i++)
            indexPacking[i] = (ushort)corners[i];
        return indexPacking.AsSpan(0, corners.Length);
    }

    /// <summary>
    /// Reads stride, so Describe sets that first.
    /// </summary>
    void Attribute(uint slot, int size, VertexAttribPointerType type, bool normalized, string field)
    {
        gl.EnableVertexAttribArray(slot);
        gl.VertexAttribPointer(slot, size, type, normalized, (uint)stride, (void*)Marshal.OffsetOf<PackedVertex>(field));
    }
}
