using Dova.Engine;
using Dova.Engine.Interface;
using Dova.Engine.Rendering;
using Vell;

namespace Dova.Common.VellExtensions;

/// <summary>Puts a texture on a renderer's own copy of its material.</summary>
public sealed class MeshRendererTextureBinder : ComponentBinder
{
    public BindingInfo textureBinding = BindingInfo.Variable<Texture>();
    public MeshRenderer? meshRenderer;
    public string materialTextureName = "";

    protected override void OnCreate()
    {
        base.OnCreate();
        RegisterVariable<Texture?>(textureBinding)
            .OnChanged(texture => meshRenderer?.OwnMaterials().FirstOrDefault()?.Set(materialTextureName, texture));
    }
}

/// <summary>Tells a bar how many cells it has. Without a material of its own the count goes to the shared one.</summary>
public sealed class CellsImageMaterialParametersBinder : ComponentBinder
{
    static readonly ShaderProperty CellCountPropertyId = "_CellCount";

    public Image? image;
    public bool createMaterialInstance = true;
    public BindingInfo cellsCount = BindingInfo.Variable<float>();

    protected override void OnCreate()
    {
        base.OnCreate();
        if ((image ?? GetComponent<Image>()) is not { } bar)
            return;
        if (createMaterialInstance)
            bar.Material = bar.Material is { } shared ? new Material(shared) : new Material("unlit");
        RegisterVariable<float>(cellsCount).OnChanged(count =>
        {
            bar.Material?.Set(CellCountPropertyId, count);
            bar.Repaint();
        });
    }
}

/// <summary>Draws a whole model in one material while a flag is true: the shadow of something that is still locked.</summary>
public sealed class ReplaceMaterialsBinder : ComponentBinder
{
    public Transform? renderersRoot;
    public bool includeInactive;
    public ConstantBindingInfo<Material> material = new();
    public BindingInfo replace = BindingInfo.Variable<bool>();

    (Renderer Renderer, Material?[] Originals, Material?[] Replacements)[] renderers = [];
    bool isReplaceMaterialApplied;

    protected override void OnCreate()
    {
        base.OnCreate();
        renderers = [.. (renderersRoot ??= Transform).Owner.GetComponentsInChildren<Renderer>(includeInactive)
            .Where(renderer => renderer is MeshRenderer or SkinnedMeshRenderer)
            .Select(renderer => (renderer, renderer.Materials.ToArray(), new Material?[renderer.Materials.Length]))];
        RegisterVariable<Material>(material).OnChanged(OnMaterialChanged);
        RegisterVariable<bool>(replace).OnChanged(Apply);
    }

    void OnMaterialChanged(Material replacement)
    {
        foreach (var one in renderers)
            Array.Fill(one.Replacements, replacement);
        if (isReplaceMaterialApplied)
            Apply(true);
    }

    void Apply(bool isReplaced)
    {
        foreach (var (renderer, originals, replacements) in renderers)
            renderer.SetMaterials(isReplaced ? replacements : originals);
        isReplaceMaterialApplied = isReplaced;
    }
}
