using Dova.Engine;

namespace Vell.Utils;

/// <summary>What <see cref="SceneObjectExtensions"/> does, for the object of a component.</summary>
public static class ComponentExtensions
{
    /// <inheritdoc cref="SceneObjectExtensions.GetOrAddComponent{T}"/>
    public static T GetOrAddComponent<T>(this Component component) where T : Component, new() =>
        component.Owner.GetOrAddComponent<T>();
}
