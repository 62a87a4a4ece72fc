using System.Runtime.InteropServices;

namespace Dova.Engine.Rendering;

/// <summary>
/// Parts of meshes to be drawn in one pass. They are sorted so that equal ones come together and become one draw, and see-through
/// ones go from far to near.
/// </summary>
sealed class DrawList(GpuAssets assets, ObjectStream objects, bool isShadow)
{
    readonly Shader shadowShader = Shader.Find("shadow");

    // What is left of large meshes: stretches of their index buffers, in bytes and in corners.
    readonly List<nint> stretchOffsets = new(4096);
    readonly List<uint> stretchCounts = new(4096);

    Item[] items = new Item[512];
    ulong[] keys = new ulong[512];
    int[] order = new int[512];
    Batch[] batches = new Batch[512];
    Sight sight;
    Vector3 eye;
    float remoteness;
    int count, batchCount, firstSeeThrough, firstFaded;

    public DrawCount Count { get; private set; }

    /// <param name="remoteness">Multiplies the distances by which the forms of coarse meshes are chosen.</param>
    public void Begin(in Sight sight, Vector3 eye, float remoteness = 1)
    {
        this.remoteness = remoteness;
        (this.sight, this.eye, count, batchCount, Count) = (sight, eye, 0, 0, default);
        stretchOffsets.Clear();
        stretchCounts.Clear();
    }

    /// <summary>Takes what is in sight of it; false when its bounds aren't.</summary>
    /// <param name="replacement">Takes the place of all its materials.</param>
    public bool Add(Renderer renderer, Mesh mesh, float distance, Material? replacement = null)
    {
        // Those without a material only hold a mesh, which nobody needs in graphics memory.
        if (renderer.Materials is [null] || !sight.Includes(renderer.BoundsNow))
            return false;
        var gpuMesh = assets.Find(mesh);
        var skinned = gpuMesh.IsSkinned ? renderer as SkinnedMeshRenderer : null;
        var block = renderer.OwnProperties;
        for (var part = 0; part < gpuMesh.Parts.Length; part++)
        {
            if (MaterialOf(renderer.Materials, gpuMesh, part) is not { } material)
                continue;
            material = replacement ?? material;
            var canFade = !isShadow && material.Shader.Blend == BlendMode.Off;
            if (canFade && renderer.Opacity <= 0)
                continue;
            var firstStretch = stretchCounts.Count;
            var isStill = renderer is MeshRenderer { Owner.IsStatic: true };
            if ((isStill || mesh.Runs != null) && gpuMesh.RunsOf(mesh, part) is { Length: > 0 } runs
                && !AddStretches(gpuMesh, runs, renderer.Transform.LocalToWorld, isStill))
                continue;
            if (count == items.Length)
                Grow();
            var isPlainShadow = isShadow && !material.ShapesItself;
            items[count] = new Item
            {
                Renderer = renderer,
                Skinned = skinned,
                Mesh = gpuMesh,
                Part = part,
                Stretches = firstStretch..stretchCounts.Count,
                Material = isPlainShadow ? null : material,
                Block = isPlainShadow ? null : block,
                IsMirrored = renderer is MeshRenderer { IsMirrored: true },
            };
            keys[count] = Key(isPlainShadow ? null : material, isPlainShadow ? null : block, gpuMesh, part, distance);
            if (canFade)
                keys[count] = renderer.Opacity < 1 ? FadedBits | FarFirst(distance)
                    : keys[count] | Ring(renderer.BoundsNow, distance) << RingShift;
            order[count] = count;
            count++;
        }
        return true;
    }

    /// <summary>Sorts, joins what can be drawn at once, and writes where everything stands.</summary>
    public void Prepare()
    {
        Array.Sort(keys, order, 0, count);
        GatherFaded();
        firstSeeThrough = firstFaded = -1;
        for (var i = 0; i < count; i++)
        {
            ref var item = ref items[order[i]];
            if (firstSeeThrough < 0 && keys[i] >= SeeThroughBit)
                firstSeeThrough = batchCount;
            if (firstFaded < 0 && keys[i] >= FadedBits)
                firstFaded = batchCount;
            if (batchCount > 0 && firstSeeThrough != batchCount && CanJoin(ref items[batches[batchCount - 1].Item], ref item))
            {
                batches[batchCount - 1].Instances++;
                item.Renderer.WriteInstances(objects);
                continue;
            }
            batches[batchCount++] = new Batch { Item = order[i], FirstObject = objects.Count, Instances = 1 };
            if (item.Skinned is { } skinned)
                WriteBones(skinned);
            else
                batches[batchCount - 1].Instances = item.Renderer.WriteInstances(objects);
        }
        if (firstSeeThrough < 0)
            firstSeeThrough = batchCount;
        if (firstFaded < 0)
            firstFaded = batchCount;
    }

    public void DrawSolid(GpuState state) => Draw(0, firstSeeThrough, state);

    public void DrawSeeThrough(GpuState state)
    {
        Draw(firstSeeThrough, firstFaded, state);
        for (int from = firstFaded, to = from; from < batchCount; from = to)
        {
            while (to < batchCount && items[batches[to].Item].FadesAs == items[batches[from].Item].FadesAs)
                to++;
            // Unseen at first: it only covers itself, so that nobody looks into it.
            Draw(from, to, state, visibility: 0);
            Draw(from, to, state);
        }
    }

    /// <summary>Draws a pixel of each at most: drivers finish a shader only when something is drawn with it.</summary>
    public void WarmUp(Appearance[] things, GpuState state)
    {
        // Each change of material takes 64 KB of a software driver.
        const int PartsAPass = 16;

        var parts = 0;
        var weights = Quality.SkinWeights;
        foreach (var (renderer, materials, isNear) in things)
        {
            if (renderer.ExpectedMesh is not { IsDisposed: false } mesh || renderer.Materials is [null]
                || (!isShadow && renderer.Shadows == ShadowCasting.ShadowsOnly)
                || (isShadow && renderer.Shadows == ShadowCasting.Off))
                continue;
            if (Quality.Current.Coarseness > 0 && !isNear && !renderer.Owner.IsStatic)
                foreach (var form in CoarseMeshes.Prepare(mesh, Quality.Current.Coarseness))
                    assets.Find(form);
            var gpuMesh = assets.Find(mesh);
            var skinned = gpuMesh.IsSkinned ? renderer as SkinnedMeshRenderer : null;
            skinned?.MeasureBindPoses();
            gpuMesh.Bind();
            Quality.SkinWeights = isNear ? Quality.MostSkinWeights : weights;
            for (var part = 0; part < gpuMesh.Parts.Length; part++)
            {
                if (MaterialOf(materials ?? renderer.Materials, gpuMesh, part) is not { } material)
                    continue;
                if (renderer is MeshRenderer { Owner.IsStatic: true })
                    gpuMesh.RunsOf(mesh, part);
                var isPlainShadow = isShadow && !material.ShapesItself;
                var program = ProgramOf(isPlainShadow ? null : material, skinned != null);
                program.Use();
                program.Apply(material.Properties, renderer.OwnProperties, assets);
                program.SetFirstObject(0);
                if (!isShadow)
                    state.Set(material.Shader, mirrored: false);
                gpuMesh.DrawOneTriangle(part);
                // What hides the player fades: riders, vehicles and what he ran into.
                if (!isShadow && !isNear && materials == null && !renderer.Owner.IsStatic)
                {
                    state.Set(material.Shader, mirrored: false, opacity: 0);
                    gpuMesh.DrawOneTriangle(part);
                    state.Set(material.Shader, mirrored: false, opacity: 0.5f);
                    gpuMesh.DrawOneTriangle(part);
                }
                if (++parts % PartsAPass == 0)
                    state.MakeRoom();
            }
        }
        Quality.SkinWeights = weights;
        state.MakeRoom();
    }

    /// <summary>Lets go of what was drawn, so that nothing is kept alive.</summary>
    public void Forget() => Array.Clear(items, 0, count);

    const ulong SeeThroughBit = 1ul << 63;

    /// <summary>Solid things that have faded come after all that is always see-through.</summary>
    const ulong FadedBits = SeeThroughBit | 1ul << 62;

    /// <summary>The first ring ends at 16 m; each further one is twice as wide.</summary>
    const int FirstRing = 3, LastRing = 7;

    const int RingShift = 60;

    /// <summary>
    /// Solid things are drawn ring by ring from near to far, so that graphics cards needn't paint what is then covered. What is much larger
    /// than its distance, such as the land, lies behind most.
    /// </summary>
    static ulong Ring(in Bounds bounds, float distance) =>
        (ulong)Math.Clamp(MathF.ILogB(Math.Max(distance, bounds.Extents.Length() / 2)) - FirstRing, 0, LastRing);

    static ulong Key(Material? material, PropertyBlock? block, GpuMesh mesh, int part, float distance)
    {
        if (material is { Shader.Blend: not BlendMode.Off })
            return SeeThroughBit | (ulong)(byte)(material.Order + 128) << 48 | FarFirst(distance);
        var look = material == null ? 0ul : (ulong)(material.Shader.Id & 0xFF) << 16 | (uint)(material.Id & 0xFFFF);
        // Things with values of their own come after the rest, so that they don't part it into several draws.
        var own = block == null ? 0ul : 1;
        return look << 36 | (ulong)(uint)mesh.Id << 20 | own << 19 | (ulong)(uint)(part & 0x7F) << 12 | DepthOf(distance) >> 19;
    }

    static uint FarFirst(float distance) => ~DepthOf(distance);

    static uint DepthOf(float distance) => BitConverter.SingleToUInt32Bits(Math.Max(0, distance));

    /// <summary>Brings together what fades as one, in the place of its farthest part: then it can be drawn over what has faded behind it.</summary>
    void GatherFaded()
    {
        var first = count;
        while (first > 0 && keys[first - 1] >= FadedBits)
            first--;
        for (var i = first; i < count; i++)
        {
            var farthest = first;
            while (items[order[farthest]].FadesAs != items[order[i]].FadesAs)
                farthest++;
            keys[i] = FadedBits | (uint)farthest;
        }
        Array.Sort(keys, order, first, count - first);
    }

    /// <summary>Null for a part that this pass doesn't draw.</summary>
    Material? MaterialOf(Material?[] materials, GpuMesh mesh, int part)
    {
        var material = materials.Length > 0 && mesh.Parts[part].Count > 0 ? materials[Math.Min(part, materials.Length - 1)] : null;
        return isShadow && material is { Shader.CastsShadows: false } ? null : material;
    }

    /// <summary>Without a material, that of plain shadows.</summary>
    ShaderProgram ProgramOf(Material? material, bool isSkinned) => material == null
        ? assets.Find(shadowShader, default, isSkinned, isShadow)
        : assets.Find(material.Shader, material.Keywords | ShaderGlobals.Keywords, isSkinned, isShadow);

    static bool CanJoin(ref Item a, ref Item b) => a.Mesh == b.Mesh && a.Part == b.Part && a.Material == b.Material
        && a.IsMirrored == b.IsMirrored && a.IsPlain && b.IsPlain;

    /// <summary>False when no run is in sight. Neighbours become one stretch; a mesh that is all in sight needs none.</summary>
    bool AddStretches(GpuMesh mesh, MeshRun[] runs, in Matrix4x4 toWorld, bool isStill)
    {
        Matrix4x4.Invert(toWorld, out var toMesh);
        var eyeInMesh = Vector3.Transform(eye, toMesh);
        var (taken, end) = (0, -1);
        foreach (ref readonly var run in runs.AsSpan())
        {
            if (!run.IsMeantFor(eyeInMesh, remoteness) || (isStill && !sight.Includes(run.Bounds.Transformed(toWorld))))
                continue;
            if (run.First != end)
            {
                stretchOffsets.Add(mesh.OffsetOf(run.First));
                stretchCounts.Add(0);
            }
            stretchCounts[^1] += (uint)run.Count;
            end = run.First + run.Count;
            taken++;
        }
        if (taken == runs.Length)
        {
            stretchOffsets.RemoveAt(stretchOffsets.Count - 1);
            stretchCounts.RemoveAt(stretchCounts.Count - 1);
        }
        return taken > 0;
    }

    void WriteBones(SkinnedMeshRenderer renderer)
    {
        // Bones are kept relative to the object: far from the middle of the world a blend of large shifts would tremble.
        var origin = (renderer.RootBone ?? renderer.Transform).Position;
        var records = objects.Take(1 + renderer.Bones.Length * 2);
        records[0] = new Vector4(origin, 0);
        renderer.WriteBones(records[1..], origin);
    }

    void Draw(int from, int to, GpuState state, float visibility = 1)
    {
        ShaderProgram? program = null;
        GpuMesh? mesh = null;
        for (var i = from; i < to; i++)
        {
            ref var batch = ref batches[i];
            ref var item = ref items[batch.Item];
            var next = ProgramOf(item.Material, item.Skinned != null);
            if (next != program)
            {
                program = next;
                program.Use();
            }
            if (item.Material is { } material)
                program.Apply(material.Properties, item.Block, assets);
            if (!isShadow)
                state.Set(item.Material!.Shader, item.IsMirrored, item.Renderer.Opacity * visibility);
            if (item.Mesh != mesh)
            {
                mesh = item.Mesh;
                mesh.Bind();
            }
            program.SetFirstObject(batch.FirstObject);
            Count += new DrawCount(Draw(item, batch.Instances) / 3, 1);
        }
    }

    /// <summary>Gives the number of corners drawn.</summary>
    int Draw(in Item item, int instances)
    {
        var counts = CollectionsMarshal.AsSpan(stretchCounts)[item.Stretches];
        if (counts.IsEmpty)
            item.Mesh.Draw(item.Part, instances);
        else
            item.Mesh.Draw(CollectionsMarshal.AsSpan(stretchOffsets)[item.Stretches], counts);
        return CornersOf(item) * instances;
    }

    int CornersOf(in Item item)
    {
        var counts = CollectionsMarshal.AsSpan(stretchCounts)[item.Stretches];
        var corners = counts.IsEmpty ? item.Mesh.Parts[item.Part].Count : 0;
        foreach (var stretch in counts)
            corners += (int)stretch;
        return corners;
    }

    void Grow()
    {
        var length = items.Length * 2;
        Array.Resize(ref items, length);
        Array.Resize(ref keys, length);
        Array.Resize(ref order, length);
        Array.Resize(ref batches, length);
    }

    struct Item
    {
        public Renderer Renderer;
        public SkinnedMeshRenderer? Skinned;
        public GpuMesh Mesh;
        public Material? Material;
        public PropertyBlock? Block;
        public int Part;
        public Range Stretches;
        public bool IsMirrored;

        public readonly SceneObject FadesAs => Renderer.FadesAs ?? Renderer.Owner;

        /// <summary>Differs from its like in nothing but its place.</summary>
        public readonly bool IsPlain => !Renderer.WritesOwnInstances && Renderer.Opacity >= 1 && Skinned == null && Block == null && Stretches.Start.Equals(Stretches.End);
    }

    struct Batch
    {
        public int Item, FirstObject, Instances;
    }
}
