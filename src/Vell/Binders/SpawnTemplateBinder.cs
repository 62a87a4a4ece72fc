using Dova.Engine;
using Vell.Pooling;

namespace Vell;

/// <summary>Shows one view model by the template that fits its type best.</summary>
public sealed class SpawnTemplateBinder : ViewSpawningBinder
{
    /// <summary>The view model to show; null shows nothing.</summary>
    public BindingInfo objectToInstantiate = BindingInfo.Variable<object>();

    /// <summary>The views to choose from, each declaring the type of view model it shows.</summary>
    public List<ViewModelComponent> templates = [];

    /// <summary>The parent of the view; the binder's own object when left out.</summary>
    public SceneObject? parent;

    /// <summary>Without a pool, views are made and destroyed.</summary>
    public ObjectPool? pool;

    VariableBinding<object?> binding = null!;
    ViewSpawner spawner = null!;
    ViewModelComponent? currentItem;

    protected override void RegisterBindings()
    {
        binding = RegisterVariable<object?>(objectToInstantiate).OnChanged(Show).OnCleared(Clear).GetBinding();
        spawner = new ViewSpawner(templates, pool);
    }

    void Show(object? viewModel)
    {
        var template = spawner.FindTemplate(viewModel);
        if (template == null)
        {
            Clear();
            if (viewModel != null)
                Log.Error($"A matching prefab could not be found for {viewModel} ({viewModel.GetType().GetPrettifiedName()})", this);
            return;
        }
        if (currentItem == null || currentItem.ExpectedType != template.ExpectedType)
        {
            Clear();
            // The view model that went may have put another in the place of this one.
            if (currentItem != null || binding.Property.Value != viewModel)
                return;
            currentItem = spawner.Spawn(template, parent ?? Owner);
        }
        currentItem.ViewModel = (IViewModel)viewModel!;
    }

    void Clear()
    {
        var item = currentItem;
        currentItem = null;
        if (item != null)
            spawner.Dispose(item);
    }
}
