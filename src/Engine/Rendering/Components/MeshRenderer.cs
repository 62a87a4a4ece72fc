namespace Dova.Engine.Rendering;

/// <summary>Draws a mesh where its object stands. Equal meshes with equal materials are drawn together.</summary>
public sealed class MeshRenderer : Renderer, IDrawnMesh
{
    public Mesh? Mesh;

    bool isMoved = true;
    Bounds meshBounds;
    bool isMirrored;

    /// <summary>Kept, so that switching on and off allocates nothing.</summary>
    Action? noteMove;

    Mesh? IMeshHolder.Mesh
    {
        get => Mesh;
        set => Mesh = value;
    }

    IReadOnlyList<Asset?> IDrawnMesh.SharedMaterials => Materials;

    internal override Mesh? DrawnMesh => Mesh;

    /// <summary>Turned inside out by a negative scale.</summary>
    internal bool IsMirrored => isMirrored;

    protected internal override void OnEnable()
    {
        isMoved = true;
        Transform.Moved += noteMove ??= NoteMove;
        base.OnEnable();
    }

    protected internal override void OnDisable()
    {
        Transform.Moved -= noteMove;
        base.OnDisable();
    }

    internal override void RefreshBounds()
    {
        if (Mesh == null || (!isMoved && IsActiveAndEnabled && meshBounds == Mesh.Bounds))
            return;
        isMoved = false;
        meshBounds = Mesh.Bounds;
        ref readonly var matrix = ref Transform.LocalToWorld;
        worldBounds = meshBounds.Transformed(matrix);
        isMirrored = matrix.GetDeterminant() < 0;
    }

    void NoteMove() => isMoved = true;
}
