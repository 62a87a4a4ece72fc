using System.Reflection;
using Dova.Engine;

namespace Vell;

/// <summary>A property that a binding could use.</summary>
public readonly record struct BindingEntry(
    ViewModelComponent ViewModelComponent, string PropertyName, bool NeedsToBeBoxed, Type ObservableType, Type? GenericArgument);

/// <summary>The rules by which an observable can serve a binding of another type.</summary>
public static class BindingUtils
{
    const BindingFlags PropertyBindingFlags = BindingFlags.Instance | BindingFlags.Public;

    static readonly Type[] GenericObservables =
    [
        typeof(IReadOnlyObservableVariable<>), typeof(IReadOnlyObservableCollection<>),
        typeof(IObservableCommand<>), typeof(IObservableEvent<>),
    ];

    /// <summary>Whether the observable's type is of the target's kind and its values fit, boxed if need be.</summary>
    public static bool CanBeBound(Type actualType, Type targetType)
    {
        var (definition, element) = WhatServes(targetType);
        if (element == null)
            return false;
        if (definition == null)
            return element.IsAssignableFrom(actualType);
        return actualType.GetGenericTypeTowardsRoot() is { GenericTypeArguments: [var actualElement, ..] } generic
            && generic.GetGenericTypeDefinition().ImplementsOrDerives(definition) && element.IsAssignableFrom(actualElement);
    }

    /// <summary>Whether the observable holds values of another value type than the target. Doesn't look at its kind.</summary>
    public static bool NeedsToBeBoxed(Type actualType, Type targetType) =>
        targetType.IsGenericType && WhatServes(targetType).Element is { } element
        && actualType.GetGenericTypeTowardsRoot() is { GenericTypeArguments: [{ IsValueType: true } actualElement, ..] }
        && actualElement != element;

    /// <summary>The properties of the view models above the object that a binding of the type could use, the nearest first.</summary>
    public static IEnumerable<BindingEntry> GetBindings(SceneObject context, Type targetType)
    {
        for (var at = context; at != null; at = at.Parent)
            foreach (var component in at.Components)
                if (component is ViewModelComponent { ExpectedType: { } viewModelType } container)
                    foreach (var property in viewModelType.GetProperties(PropertyBindingFlags))
                        if (CanBeBound(property.PropertyType, targetType))
                            yield return Describe(container, property, targetType);
    }

    /// <summary>Every property of the type that holds an observable.</summary>
    public static IEnumerable<BindingEntry> GetAllBindings(Type contextType, ViewModelComponent viewModelComponent) =>
        contextType.GetProperties(PropertyBindingFlags).Where(property => CanBeBound(property.PropertyType, property.PropertyType))
            .Select(property => Describe(viewModelComponent, property, property.PropertyType));

    /// <summary>The public property of exactly that name; the one of the most derived class when it was declared anew.</summary>
    internal static PropertyInfo? FindProperty(Type type, string name)
    {
        const BindingFlags declared = PropertyBindingFlags | BindingFlags.DeclaredOnly;
        for (var at = type; at != null; at = at.BaseType)
            if (at.GetProperty(name, declared) is { CanRead: true } property)
                return property;
        if (type.IsInterface)
            foreach (var parent in type.GetInterfaces())
                if (parent.GetProperty(name, declared) is { } inherited)
                    return inherited;
        return null;
    }

    static BindingEntry Describe(ViewModelComponent container, PropertyInfo property, Type targetType)
    {
        var (definition, element) = WhatServes(property.PropertyType);
        var needsBoxer = NeedsToBeBoxed(property.PropertyType, targetType);
        return new(container, property.Name, needsBoxer, definition ?? element!, definition != null ? element : null);
    }

    /// <summary>What an observable must be to serve the target: its generic definition, if any, and the type of its values.</summary>
    static (Type? Definition, Type? Element) WhatServes(Type targetType)
    {
        if (targetType.GetGenericTypeTowardsRoot() is { } generic)
        {
            var definition = generic.GetGenericTypeDefinition();
            return generic.GenericTypeArguments is [var element, ..] && Array.Exists(GenericObservables, definition.ImplementsOrDerives)
                ? (definition, element)
                : default;
        }
        if (typeof(IObservableCommand).IsAssignableFrom(targetType))
            return (null, typeof(IObservableCommand));
        return typeof(IObservableEvent).IsAssignableFrom(targetType) ? (null, typeof(IObservableEvent)) : default;
    }
}
