using Dova.Engine.Rendering;
using Vell;

namespace Dova.Vehicles;

/// <summary>Puts a paint on renderers. No paint leaves them as they are.</summary>
public sealed class PaintMaterialBinder : ComponentBinder
{
    /// <summary>Left empty: the meshes of this object and all below it.</summary>
    public Renderer[] renderers = [];
    public BindingInfo paintBinding = BindingInfo.Variable<PaintConfig>();

    protected override void OnCreate()
    {
        base.OnCreate();
        RegisterVariable<PaintConfig?>(paintBinding).OnChanged(Apply);
        if (renderers.Length == 0)
            renderers = [.. Owner.GetComponentsInChildren<MeshRenderer>()];
    }

    void Apply(PaintConfig? paint)
    {
        if (paint == null)
            return;
        foreach (var renderer in renderers)
            renderer.SetMaterials([.. renderer.Materials.Select(_ => paint.Material)]);
    }
}
