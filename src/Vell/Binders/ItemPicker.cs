using Dova.Engine;

namespace Vell;

/// <summary>Makes and disposes the views of a collection's elements.</summary>
public abstract class ItemPicker : Component
{
    /// <summary>A view for the element, or null.</summary>
    public abstract ViewModelComponent? SpawnItem(int index, IViewModel? value, SceneObject parent);

    /// <summary>The current view when it can show the new element too, else another, or null.</summary>
    public abstract ViewModelComponent? ReplaceItem(int index, IViewModel? oldValue, IViewModel? newValue,
        ViewModelComponent? currentItem, SceneObject parent);

    /// <summary>Gets rid of a view that is no longer shown; null is ignored.</summary>
    public abstract void DisposeItem(int index, ViewModelComponent? item);
}
