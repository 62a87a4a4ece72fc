/*
 * Stores bent meshes under three keys: the base mesh, the hash of the stretch and the hash of the
 * mesh's place in its template. Lookups try the saved meshes first and then the scene's list, and
 * StoreMesh adds to that list only when neither has a match. GarbageCollect recounts the users and
 * disposes of meshes without any; OnDestroy disposes of the rest. Saved meshes are only read here,
 * and when present they decide the hash method.
 */
namespace Weftline;

/// <summary>Keeps the bent meshes of its scene, so that equal stretches of track share one.</summary>
public sealed class RacetrackMeshManager : Component
{
    public List<RacetrackMeshReference> SceneMeshes = [];
    public RacetrackSavedMeshes? SavedMeshes;
    public bool AreTemplatesUpToDate;

    HashMethod HashMethod => SavedMeshes?.HashMethod ?? HashMethod.MD5;

    /// <summary>The method of the first manager in the loaded scenes.</summary>
    public static HashMethod GetHashMethod() => Scenes.FindComponent<RacetrackMeshManager>()?.HashMethod ?? HashMethod.MD5;

    /// <summary>The mesh bent earlier from the same mesh for an equal stretch, or null.</summary>
    public Mesh? GetMesh(Mesh baseMesh, int templateCopyHash, in Matrix4x4 templateFromMesh) =>
        GetMeshRef(baseMesh, templateCopyHash, CalcTransformHash(templateFromMesh))?.Mesh;

    /// <summary>
    /// The manager takes over the mesh only when it adds an entry. If a match exists already, the
    /// given mesh stays with the caller.
    /// </summary>
    internal void StoreMesh(Mesh baseMesh, int templateCopyHash, in Matrix4x4 templateFromMesh, Mesh mesh, RacetrackTemplateCopyParams p)
    {
        var transformHash = CalcTransformHash(templateFromMesh);
        if (GetMeshRef(baseMesh, templateCopyHash, transformHash) != null)
            return;
        // Selected for saving are stretches made of arcs only and hardly stretched: a ZScale of
        // 1.0001 is within 1/8192 (about 0.00012) of 1, while 1.001 is not.
        SceneMeshes.Add(new RacetrackMeshReference
        {
            BaseMesh = baseMesh,
            TemplateCopyHash = templateCopyHash,
            TransformHash = transformHash,
            Mesh = mesh,
            SelectForSave = MathF.Abs(p.ZScale - 1) < 1f / 8192
                && p.PathSection.GetSegments().All(s => s.Curve.Type == RacetrackCurveType.Arc),
        });
        // The new entry has no templates, count or name until GarbageCollect fills them in.
        AreTemplatesUpToDate = false;
    }

    /// <summary>Counts who still shows each mesh and forgets those that nobody does.</summary>
    public void GarbageCollect()
    {
        var byMesh = new Dictionary<Mesh, RacetrackMeshReference>();
        foreach (var reference in SceneMeshes)
        {
            reference.RefCount = 0;
            reference.MeshTemplates = [];
            if (reference.Mesh != null)
                byMesh.TryAdd(reference.Mesh, reference);
        }
        // Switched-off holders count too; otherwise their meshes would be disposed of and missing
        // once they are switched on again.
        foreach (var holder in Scenes.FindComponents<IMeshHolder>(includeInactive: true))
        {
            if (holder.Mesh == null || !byMesh.TryGetValue(holder.Mesh, out var reference))
                continue;
            // Counts holders, not templates: two holders of one mesh under the same copy make 2,
            // while the set below keeps their template once.
            reference.RefCount++;
            reference.BaseMeshName = reference.BaseMesh is { Name.Length: > 0 } named ? named.Name : "[null]";
            if (((Component)holder).Owner.GetComponentInParent<RacetrackTemplateCopy>(includeInactive: true)?.Template is { } template)
                reference.MeshTemplates.Add(template);
        }
        // Disposing comes before removal, as the entries are the way to the meshes. An entry whose
        // mesh is null was never counted and goes as well.
        foreach (var reference in SceneMeshes)
            if (reference.RefCount == 0)
                reference.Mesh?.Dispose();
        SceneMeshes.RemoveAll(reference => reference.RefCount == 0);
        SceneMeshes.Sort(MeshReferenceSortComparer.Instance);
        AreTemplatesUpToDate = true;
    }

    protected override void OnDestroy()
    {
        foreach (var reference in SceneMeshes)
            reference.Mesh?.Dispose();
        SceneMeshes.Clear();
    }

    /// <summary>
    /// A saved entry without a mesh is passed over, so the scene's list can still supply one.
    /// </summary>
    RacetrackMeshReferenceBase? GetMeshRef(Mesh baseMesh, int templateCopyHash, int transformHash)
    {
        if (SavedMeshes != null)
            foreach (var saved in SavedMeshes.Meshes)
                if (saved.Mesh != null && saved.IsFor(baseMesh, templateCopyHash, transformHash))
                    return saved;
        foreach (var reference in SceneMeshes)
            if (reference.IsFor(baseMesh, templateCopyHash, transformHash))
                return reference;
        return null;
    }

    /// <summary>
    /// Must use the same method as the stored hashes, or equal places would no longer match.
    /// </summary>
    int CalcTransformHash(in Matrix4x4 templateFromMesh) => Weavemill.CreateHasher(HashMethod).RoundedMatrix4x4(templateFromMesh).Hash;

    /// <summary>Most used first, then by name.</summary>
    public sealed class MeshReferenceSortComparer : IComparer<RacetrackMeshReference>
    {
        public static readonly MeshReferenceSortComparer Instance = new();

        public int Compare(RacetrackMeshReference? x, RacetrackMeshReference? y)
        {
            // Reversed subtraction puts the larger count first: for 5 and 2 it gives -3, so x
            // precedes y.
            var byUse = y!.RefCount - x!.RefCount;
            return byUse != 0 ? byUse : string.Compare(x.BaseMeshName, y.BaseMeshName, StringComparison.OrdinalIgnoreCase);
        }
    }
}
