using Dova.Engine;
using Vell;

namespace Dova.Common.VellExtensions.Binders;

/// <summary>Keeps one copy of the bound template, for as long as it is enabled.</summary>
public sealed class InstantiateSceneObjectBinder : ComponentBinder
{
    public BindingInfo sceneObjectBindingInfo = BindingInfo.Variable<SceneObject>();

    /// <summary>Each change goes to the copy that is there at that moment.</summary>
    public BindingInfo viewModelBindingInfo = BindingInfo.Variable<IViewModel>();
    public Transform? instancingParent;

    /// <summary>For the copy's root and its direct children.</summary>
    public bool inheritParentsLayer;

    SceneObject? currentSceneObject;

    protected override void OnCreate()
    {
        base.OnCreate();
        instancingParent ??= Transform;
        RegisterVariable<SceneObject?>(sceneObjectBindingInfo).OnChanged(Show).OnCleared(Clear);
        RegisterVariable<IViewModel?>(viewModelBindingInfo)
            .OnChanged(viewModel => currentSceneObject.OrNull()?.GetComponent<ViewModelComponent>()?.ViewModel = viewModel);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        Clear();
    }

    void Show(SceneObject? template)
    {
        Clear();
        if (!template.IsAlive())
            return;
        var copy = currentSceneObject = Templates.Instantiate(template, instancingParent!.Owner);
        (copy.Transform.LocalPosition, copy.Transform.LocalRotation) = (template.Transform.Position, template.Transform.Rotation);
        if (inheritParentsLayer)
            foreach (var part in copy.Children.Prepend(copy))
                part.Layer = instancingParent.Owner.Layer;
    }

    void Clear()
    {
        currentSceneObject?.Destroy();
        currentSceneObject = null;
    }
}
