using Dova.Engine;

namespace Vell;

/// <summary>The view-model components above a view, as its bindings see them.</summary>
public static class ViewModelComponentTree
{
    /// <summary>
    /// The nearest component, from the owner's own object upwards, whose view model has a property of that name that can be bound as
    /// the type. Never the owner itself: an operator must not feed on its own output.
    /// </summary>
    public static ViewModelComponent? FindBindableComponent(string path, Type targetType, Component owner)
    {
        for (var at = owner.Owner; at != null; at = at.Parent)
            for (var i = 0; i < at.Components.Count; i++)
                if (at.Components[i] is ViewModelComponent component && component != owner && component.IsAlive()
                    && component.GetProperty(path) is { } value && BindingUtils.CanBeBound(value.GetType(), targetType))
                    return component;
        return null;
    }

    /// <summary>The value of the property of the component's view model; the same object until the view model is replaced.</summary>
    public static object? Bind(string path, ViewModelComponent component) => component.GetProperty(path);
}
