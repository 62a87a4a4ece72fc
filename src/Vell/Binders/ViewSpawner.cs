using Dova.Engine;
using Vell.Pooling;

namespace Vell;

/// <summary>Makes and disposes views of view models, from a pool when there is one.</summary>
sealed class ViewSpawner
{
    readonly TemplatePicker<ViewModelComponent> templatePicker;
    readonly ObjectPool? pool;

    /// <param name="ready">Views of each template that a pool makes beforehand.</param>
    public ViewSpawner(List<ViewModelComponent> templates, ObjectPool? pool, int ready = 1)
    {
        templatePicker = new TemplatePicker<ViewModelComponent>(templates);
        this.pool = pool;
        foreach (var template in templates)
            pool?.CreatePool(template, ready);
    }

    public ViewModelComponent? FindTemplate(object? viewModel) => templatePicker.FindBestTemplate(viewModel);

    public ViewModelComponent Spawn(ViewModelComponent template, SceneObject parent) =>
        pool != null ? pool.Spawn(template, parent, false)! : Templates.Instantiate(template, parent);

    public void Dispose(ViewModelComponent view)
    {
        // Behind its siblings, whose places count from now on without it.
        view.Owner.SiblingIndex = int.MaxValue;
        // At once, and not with the end of the frame; and a pooled view must not wake up its last view model when it is shown again.
        view.ViewModel = null;
        if (pool != null)
            pool.Recycle(view);
        else
            view.Owner.Destroy();
    }
}
