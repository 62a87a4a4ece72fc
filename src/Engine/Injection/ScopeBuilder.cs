namespace Dova.Engine.Injection;

/// <summary>Collects the registrations of one scope. Their order is the order of lists and callbacks.</summary>
public sealed class ScopeBuilder
{
    internal ScopeBuilder(Scope scope, SceneObject? origin)
    {
        Scope = scope;
        Origin = origin;
    }

    /// <summary>The scope being built. It resolves nothing of its own until the installation has ended.</summary>
    public Scope Scope { get; }

    /// <summary>The object whose scope component is being built, if any.</summary>
    public SceneObject? Origin { get; }

    internal List<Registration> Registrations { get; } = [];
    internal List<object> Hierarchy { get; } = [];
    internal Action<IResolver>? BuiltCallbacks { get; private set; }

    /// <summary>A service built on first use, one per scope; disposed with the scope.</summary>
    public Registration Add<T>() where T : class => Add(new Registration(typeof(T)));

    /// <summary>A service built with the scope and exposed as its interfaces (add AsSelf when it is also resolved itself).</summary>
    public Registration AddEntryPoint<T>() where T : class => Add(new Registration(typeof(T)) { IsBuiltWithScope = true }).AsInterfaces();

    /// <summary>A given object, null included. Neither injected nor disposed: it belongs to whoever made it.</summary>
    public Registration AddInstance<T>(T instance) => Add(new Registration(typeof(T)) { Instance = instance, State = BuildState.Ready });

    /// <summary>
    /// An existing component: injected when the scope is built, destroyed with its object. Components may inject each other.
    /// A component and a service that need each other are an error in some registration orders: let one of them inject
    /// <see cref="IResolver"/> and resolve the other late.
    /// </summary>
    public Registration AddComponent<T>(T? component) where T : class => Add(new Registration(typeof(T))
    {
        Instance = component ?? throw new InjectionException($"There is no {typeof(T).Name} for {Scope}."),
        IsBuiltWithScope = true,
    });

    /// <summary>The first such component on or below the object (the scope's own object by default), inactive ones included.</summary>
    public Registration AddComponentInHierarchy<T>(SceneObject? root = null) where T : class =>
        AddComponent((root ?? Origin)?.GetComponentInChildren<T>(includeInactive: true));

    /// <summary>The first such component in the loaded scenes, inactive ones included.</summary>
    public Registration AddComponentInScene<T>() where T : class => AddComponent(Scenes.FindComponent<T>(includeInactive: true));

    /// <summary>A component on a new object: made on first use, injected before its first hook, destroyed with the scope.</summary>
    public Registration AddComponentOnNewObject<T>(string name) where T : Component, new() => Add(new Registration(typeof(T))
    {
        Make = _ => new SceneObject(name, Origin, active: false).AddComponent<T>(),
        OwnsObject = true,
    });

    /// <summary>A new object made on first use, then injected.</summary>
    public Registration AddNew<T>(Func<IResolver, T> make) where T : class => Add(new Registration(typeof(T)) { Make = make });

    /// <summary>Runs once, after the scope's initialise callbacks.</summary>
    public void OnBuilt(Action<IResolver> callback) => BuiltCallbacks += callback;

    Registration Add(Registration registration)
    {
        Registrations.Add(registration);
        return registration;
    }
}
