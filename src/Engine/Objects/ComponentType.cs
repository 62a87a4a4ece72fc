/*
 * Reads a component type's attributes and the hooks it overrides by reflection, and caches the
 * result per type through Of, so that later lookups cost no more reflection.
 */
using System.Collections.Concurrent;
using System.Reflection;

namespace Dova.Engine;

/// <summary>What the frame loop needs to know of a component's type, read once.</summary>
sealed class ComponentType
{
    static readonly ConcurrentDictionary<Type, ComponentType> Known = new();

    ComponentType(Type type)
    {
        Order = type.GetCustomAttribute<ExecutionOrderAttribute>()?.Order ?? 0;
        // Includes the companions named on base classes; a type named twice appears twice.
        Companions = [.. type.GetCustomAttributes<CompanionAttribute>(true).SelectMany(companion => companion.Types)];
        HasStart = Overrides(type, nameof(Component.OnStart));
        HasFixedUpdate = Overrides(type, nameof(Component.OnFixedUpdate));
        HasUpdate = Overrides(type, nameof(Component.OnUpdate));
        HasLateUpdate = Overrides(type, nameof(Component.OnLateUpdate));
    }

    public int Order { get; }
    public Type[] Companions { get; }
    public bool HasStart { get; }
    public bool HasFixedUpdate { get; }
    public bool HasUpdate { get; }
    public bool HasLateUpdate { get; }

    public static ComponentType Of(Type type) => Known.GetOrAdd(type, static t => new ComponentType(t));

    static bool Overrides(Type type, string hook)
    {
        // Stops before Component, whose own empty hooks don't count, but an override in a class
        // between does. Only a method without parameters matches, so an overload with arguments
        // isn't taken for the hook.
        for (var t = type; t != null && t != typeof(Component); t = t.BaseType)
            if (t.GetMethod(hook, BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly, []) != null)
                return true;
        return false;
    }
}
