namespace Dova.Engine.Injection;

/// <summary>Marks what a scope fills or calls: a constructor, field, property or method. Private ones count.</summary>
[AttributeUsage(AttributeTargets.Constructor | AttributeTargets.Field | AttributeTargets.Property | AttributeTargets.Method)]
public sealed class InjectAttribute : Attribute;

/// <summary>A mistake in the registrations; the message names who needs what.</summary>
public sealed class InjectionException(string message) : InvalidOperationException(message);

/// <summary>Looks services up in a scope. Injectable: a service gets the resolver of the scope it is registered in.</summary>
public interface IResolver
{
    /// <summary>The nearest scope's last registration of the type; for an array or read-only list, all of them.</summary>
    bool TryResolve(Type service, out object? instance);

    /// <summary>Fills the marked members of an object that no scope built.</summary>
    void Inject(object target);

    /// <summary>Like <see cref="TryResolve"/>, but what nobody has registered is an <see cref="InjectionException"/>.</summary>
    T Resolve<T>();
}
