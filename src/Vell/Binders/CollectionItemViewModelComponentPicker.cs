using Dova.Engine;
using Vell.Pooling;

namespace Vell;

/// <summary>Shows each element by the template that fits its type best, from a pool when there is one.</summary>
public sealed class CollectionItemViewModelComponentPicker : ItemPicker
{
    /// <summary>The views to choose from, each declaring the type of view model it shows.</summary>
    public List<ViewModelComponent> templates = [];

    /// <summary>Without a pool, views are made and destroyed.</summary>
    public ObjectPool? pool;

    /// <summary>Views of each template that the pool makes beforehand.</summary>
    public int ready = 1;

    /// <summary>Logs an error when no template fits an element.</summary>
    public bool reportMissingTemplates = true;

    ViewSpawner? spawner;

    ViewSpawner Spawner => spawner ??= new ViewSpawner(templates, pool, ready);

    public override ViewModelComponent? SpawnItem(int index, IViewModel? value, SceneObject parent)
    {
        if (Spawner.FindTemplate(value) is { } template)
            return Spawn(template, parent);
        if (reportMissingTemplates)
            Log.Error($"A suitable prefab could not be found for {value} ({value?.GetType().GetPrettifiedName()}).", this);
        return null;
    }

    public override ViewModelComponent? ReplaceItem(int index, IViewModel? oldValue, IViewModel? newValue,
        ViewModelComponent? currentItem, SceneObject parent)
    {
        var template = Spawner.FindTemplate(newValue);
        if (template == Spawner.FindTemplate(oldValue))
            return currentItem;
        return template != null ? Spawn(template, parent) : null;
    }

    public override void DisposeItem(int index, ViewModelComponent? item)
    {
        if (item != null)
            Spawner.Dispose(item);
    }

    /// <summary>The pool's copies are ready before the first element comes.</summary>
    protected override void OnCreate() => _ = Spawner;

    ViewModelComponent Spawn(ViewModelComponent template, SceneObject parent)
    {
        var item = Spawner.Spawn(template, parent);
        item.Owner.SetActive(true);
        return item;
    }
}
