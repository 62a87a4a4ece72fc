namespace Weftline;

/// <summary>A bent mesh and what it was bent from.</summary>
public abstract class RacetrackMeshReferenceBase
{
    public Mesh? BaseMesh;
    public int TemplateCopyHash;

    /// <summary>Of the place of the mesh within its template.</summary>
    public int TransformHash;
    public Mesh? Mesh;

    internal bool IsFor(Mesh baseMesh, int templateCopyHash, int transformHash) =>
        BaseMesh == baseMesh && TemplateCopyHash == templateCopyHash && TransformHash == transformHash;
}

/// <summary>A bent mesh of the loaded scenes.</summary>
public sealed class RacetrackMeshReference : RacetrackMeshReferenceBase
{
    public int RefCount;

    /// <summary>Whether other tracks are likely to bend the same mesh again.</summary>
    public bool SelectForSave;
    public HashSet<RacetrackMeshTemplate> MeshTemplates = [];
    public string BaseMeshName = "";
}

public sealed class RacetrackMeshReferenceSaved : RacetrackMeshReferenceBase;

/// <summary>Bent meshes made ahead of time.</summary>
public sealed class RacetrackSavedMeshes : Asset
{
    const string DefaultFolder = "Assets/Meshes/Weftline";

    public string SaveFolder = DefaultFolder;
    public int IndexGenerator;
    public HashMethod HashMethod;
    public List<RacetrackMeshReferenceSaved> Meshes = [];

    public void Reset()
    {
        SaveFolder = DefaultFolder;
        IndexGenerator = 0;
        HashMethod = HashMethod.MD5;
        Meshes.Clear();
    }

    public string GetNewAssetFilename()
    {
        var folder = SaveFolder.Trim();
        if (folder.Length > 0 && !folder.EndsWith('/'))
            folder += "/";
        return $"{folder}{IndexGenerator++:00000000}.asset";
    }
}
