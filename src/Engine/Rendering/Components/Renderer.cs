namespace Dova.Engine.Rendering;

public enum ShadowCasting { Off, On, ShadowsOnly }

/// <summary>
/// Something that cameras see. Each part of its mesh has the material of the same place, parts beyond the last use the last; a missing one
/// hides its part.
/// </summary>
public abstract class Renderer : Component
{
    public Material?[] Materials = [];
    public ShadowCasting Shadows = ShadowCasting.On;

    /// <summary>Below 1, what stands behind a solid thing shines through it: evenly, without its own inside. 0 hides it.</summary>
    public float Opacity = 1;

    /// <summary>The whole that it fades with, such as a rider on his bike: no part of that shines through another. Null for itself alone.</summary>
    public SceneObject? FadesAs;

    private protected Bounds worldBounds;
    PropertyBlock? block;
    bool ownsMaterials;

    /// <summary>Values for this object alone. They cost a draw of its own, so leave them untouched where the material will do.</summary>
    public PropertyBlock Properties => block ??= new PropertyBlock();

    /// <summary>The box around it in the world.</summary>
    public Bounds Bounds
    {
        get
        {
            RefreshBounds();
            return worldBounds;
        }
    }

    /// <summary>Whether a camera drew it, or its shadow, in the last frame.</summary>
    public bool IsVisible => LastSeen >= WorldRenderer.Pictures - 1;

    internal long LastSeen { get; set; } = -10;
    internal ref readonly Bounds BoundsNow => ref worldBounds;
    internal PropertyBlock? OwnProperties => block is { IsEmpty: false } ? block : null;
    internal int Place { get; set; } = -1;

    /// <summary>Eyes rest on it: it keeps all its triangles where others lose theirs with the distance.</summary>
    internal bool StaysWhole { get; set; }

    /// <summary>Hidden by its level-of-detail group.</summary>
    internal bool IsReplaced { get; set; }

    /// <summary>The materials as private copies, which may then change without changing other objects.</summary>
    public Material?[] OwnMaterials()
    {
        if (!ownsMaterials)
            for (var i = 0; i < Materials.Length; i++)
                if (Materials[i] is { } shared)
                    Materials[i] = new Material(shared);
        ownsMaterials = true;
        return Materials;
    }

    /// <summary>Gives it shared materials again.</summary>
    public void SetMaterials(params Material?[] materials)
    {
        Materials = materials;
        ownsMaterials = false;
    }

    internal abstract Mesh? DrawnMesh { get; }

    /// <summary>What it will be drawn with, even if it shows nothing now.</summary>
    internal Mesh? ExpectedMesh => WritesOwnInstances ? QuadMesh.Shared : DrawnMesh;

    /// <summary>Tells the vertex shader more than where the object stands, and is a draw of its own.</summary>
    internal virtual bool WritesOwnInstances => false;

    internal abstract void RefreshBounds();

    /// <summary>Writes what the vertex shader looks up for each instance; gives their number.</summary>
    internal virtual int WriteInstances(ObjectStream objects)
    {
        objects.Add(Transform.LocalToWorld);
        return 1;
    }

    protected internal override void OnEnable() => RenderWorld.Add(this);

    protected internal override void OnDisable() => RenderWorld.Remove(this);
}
