namespace Dova.Engine.Injection;

enum BuildState { New, Building, Ready }

/// <summary>One registration, and in its scope the one instance it leads to.</summary>
public sealed class Registration
{
    List<Type>? services;

    internal Registration(Type type) => Type = type;

    internal Type Type { get; }
    internal Func<IResolver, object>? Make { get; init; }
    internal bool IsBuiltWithScope { get; init; }
    internal bool OwnsObject { get; init; }
    internal List<GivenValue> Values { get; } = [];
    internal object? Instance { get; set; }
    internal BuildState State { get; set; }

    /// <summary>What it is resolved by: what the As calls named, or else its own type.</summary>
    internal List<Type> Services => services ??= [Type];

    /// <summary>Exposes it as this type. After the first such call it has its own type only through <see cref="AsSelf"/>.</summary>
    public Registration As<TService>()
    {
        if (!typeof(TService).IsAssignableFrom(Type))
            throw new InjectionException($"{Type.Name} is no {typeof(TService).Name}.");
        return Expose(typeof(TService));
    }

    /// <summary>Exposes it as its own type too.</summary>
    public Registration AsSelf() => Expose(Type);

    /// <summary>Exposes every interface but IDisposable. Callbacks run only for callback interfaces exposed this way.</summary>
    public Registration AsInterfaces()
    {
        services ??= [];
        foreach (var service in Blueprint.Of(Type).Interfaces)
            Expose(service);
        return this;
    }

    /// <summary>Hands a value to the constructor parameters and injected members whose type it fits.</summary>
    public Registration With<T>(T value) => Give(new GivenValue(typeof(T), null, value));

    /// <summary>Hands a value to the constructor parameters and injected members of this name.</summary>
    public Registration With<T>(string name, T value) => Give(new GivenValue(typeof(T), name, value));

    Registration Expose(Type service)
    {
        services ??= [];
        if (!services.Contains(service))
            services.Add(service);
        return this;
    }

    Registration Give(GivenValue value)
    {
        Values.Add(value);
        return this;
    }
}

sealed class GivenValue(Type type, string? name, object? value)
{
    public object? Value => value;
    public bool IsUsed { get; set; }

    public bool Fits(Dependency dependency) =>
        name != null ? name == dependency.Name : dependency.Type.IsAssignableFrom(type) || dependency.Type.IsInstanceOfType(value);

    public override string ToString() => name ?? type.Name;
}
