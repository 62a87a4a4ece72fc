namespace Dova.Engine.Injection;

/// <summary>Marks what a scope fills or calls: a constructor, field, property or method. Private ones count.</summary>
[AttributeUsage(AttributeTargets.Constructor | AttributeTargets.Field | AttributeTargets.Property | AttributeTargets.Method)]
public sealed class InjectAttribute : Attribute;

public sealed class InjectionException(string message) : InvalidOperationException(message);

/// <summary>Looks services up in a scope. Injectable: a service gets the resolver of the scope it is registered in.</summary>
public interface IResolver
{
    bool TryResolve(Type service, out object? instance);

    /// <summary>Fills the marked members of an object that no scope built.</summary>
    void Inject(object target);

    T Resolve<T>();
}
