namespace Dova.Engine.Injection;

/// <summary>
/// A lifetime scope. It holds its registrations and at most one instance of each; what it does not know, its parent
/// answers. A service is always built in the scope that registered it, so a game-wide service never sees a car's.
/// Main thread only.
/// </summary>
public sealed class Scope : IResolver, IDisposable
{
    static readonly List<GivenValue> NothingGiven = [];

    /// <summary>Those that have ended and still hold what they built.</summary>
    static readonly List<Scope> Ended = [];

    readonly string name;
    readonly Scope? parent;
    readonly List<Scope> children = [];
    readonly Dictionary<Type, List<Registration>> services = [];
    readonly List<Action> endings = [];
    readonly ScopeCallbacks callbacks = new();
    readonly Stack<Type> path; // what is being built right now, in all scopes of the tree: for the text of a cycle
    CancellationTokenSource? lifetime;
    bool isDisposed;

    static Scope() => App.Resetting += Ended.Clear;

    /// <summary>A scope without a parent. Its entry points are built and initialised before this returns.</summary>
    public Scope(string name, Action<ScopeBuilder> install) : this(name, null, install, null) { }

    internal Scope(string name, Scope? parent, Action<ScopeBuilder> install, SceneObject? origin)
    {
        this.name = name;
        this.parent = parent;
        path = parent?.path ?? new();
        ObjectDisposedException.ThrowIf(parent is { isDisposed: true }, parent!);

        var builder = new ScopeBuilder(this, origin);
        install(builder);
        foreach (var registration in builder.Registrations)
            foreach (var service in registration.Services)
            {
                if (!services.TryGetValue(service, out var list))
                    services.Add(service, list = new(1));
                list.Add(registration);
            }

        parent?.children.Add(this);
        try
        {
            Open(builder);
        }
        catch
        {
            Dispose(); // half a scope is none
            throw;
        }
    }

    /// <summary>Cancelled when the scope ends: tasks that belong to it wait with this token.</summary>
    public CancellationToken DisposeToken
    {
        get
        {
            lifetime ??= new CancellationTokenSource();
            if (isDisposed)
                lifetime.Cancel();
            return lifetime.Token;
        }
    }

    /// <summary>A scope that sees this one's services and ends with it at the latest.</summary>
    public Scope CreateChild(string childName, Action<ScopeBuilder> install) => new(childName, this, install, null);

    /// <summary>False when neither this scope nor one above it knows the service.</summary>
    public bool TryResolve(Type service, out object? instance)
    {
        // A registration of exactly this type wins, so a list that was registered as an instance is found as such.
        for (var scope = this; scope != null; scope = scope.parent)
            if (scope.services.TryGetValue(service, out var found))
            {
                instance = scope.Get(found[^1]);
                return true;
            }

        instance = service == typeof(IResolver) || service == typeof(Scope) ? this
            : ElementOf(service) is { } element ? ResolveAll(element)
            : null;
        return instance != null;
    }

    /// <summary>From this scope or one above it; an unknown service is an <see cref="InjectionException"/>.</summary>
    public T Resolve<T>() => TryResolve(typeof(T), out var instance)
        ? (T)instance!
        : throw new InjectionException($"{typeof(T)} is not registered in {this} or above it.");

    /// <summary>Fills the marked members of an object that the scope didn't build.</summary>
    public void Inject(object target) => Blueprint.Of(target.GetType()).Inject(target, this, NothingGiven);

    /// <summary>Ends the child scopes, then disposes what this scope built; the newest first in both.</summary>
    public void Dispose()
    {
        if (isDisposed)
            return;
        isDisposed = true;
        parent?.children.Remove(this);
        callbacks.End();
        if (lifetime != null)
            Log.Guard(lifetime.Cancel);
        while (children.Count > 0)
            children[^1].Dispose();
        for (var i = endings.Count - 1; i >= 0; i--)
            Log.Guard(endings[i]);
        endings.Clear();
        Ended.Add(this);
    }

    /// <summary>
    /// Lets go of what ended scopes have built. Last tasks may still ask for it, but whoever merely keeps such a scope shouldn't keep a
    /// whole level with it.
    /// </summary>
    internal static void ForgetEnded()
    {
        foreach (var scope in Ended)
            scope.services.Clear();
        Ended.Clear();
    }

    public override string ToString() => $"scope '{name}'";

    void Open(ScopeBuilder builder)
    {
        // 1. Inject the scene's components: first the registered ones, then the rest of the hierarchy.
        var components = new HashSet<object>(ReferenceEqualityComparer.Instance);
        foreach (var registration in builder.Registrations)
            if (registration is { Instance: not null, IsBuiltWithScope: true })
                components.Add(Get(registration)!);
        foreach (var component in builder.Hierarchy)
            if (components.Add(component))
                Inject(component);

        // 2. Build every entry point and every service with a callback; 3. initialise them, in registration order.
        foreach (var registration in builder.Registrations)
            if (registration.IsBuiltWithScope || registration.Services.Exists(ScopeCallbacks.IsCallback))
                if (Get(registration) is { } instance)
                    callbacks.Add(registration, instance);
        callbacks.Run(ScopePhase.Initialize);

        builder.BuiltCallbacks?.Invoke(this);
        if (!isDisposed)
            ScopeLoop.Add(callbacks);
    }

    object? Get(Registration registration)
    {
        if (registration.State == BuildState.Ready)
            return registration.Instance;
        ObjectDisposedException.ThrowIf(isDisposed, this);
        if (registration.State == BuildState.Building)
            throw new InjectionException($"{registration.Type.Name} needs itself: "
                + $"{string.Join(" <- ", path.Prepend(registration.Type).Select(t => t.Name))}. "
                + "Have one of them inject IResolver and resolve the other when it is needed.");

        var component = registration.Instance;
        path.Push(registration.Type);
        registration.State = component == null ? BuildState.Building : BuildState.Ready; // components may refer to each other
        try
        {
            var instance = component ?? registration.Make?.Invoke(this)
                ?? Blueprint.Of(registration.Type).Build(this, registration.Values);
            var ownObject = registration.OwnsObject ? ((Component)instance).Owner : null;
            if (ownObject != null)
                endings.Add(ownObject.Destroy);
            Blueprint.Of(instance.GetType()).Inject(instance, this, registration.Values);
            if (registration.Values.Find(value => !value.IsUsed) is { } unused)
                throw new InjectionException($"{registration.Type.Name} has no use for the value '{unused}' handed to it.");
            if (component == null && instance is IDisposable disposable)
                endings.Add(disposable.Dispose);
            registration.Instance = instance;
            registration.State = BuildState.Ready;
            ownObject?.SetActive(true);
            return instance;
        }
        catch
        {
            registration.State = BuildState.New;
            throw;
        }
        finally
        {
            path.Pop();
        }
    }

    /// <summary>This scope's registrations in order, then its parent's, and so on; empty when there are none.</summary>
    Array ResolveAll(Type element)
    {
        var all = new List<object?>();
        for (var scope = this; scope != null; scope = scope.parent)
            if (scope.services.TryGetValue(element, out var found))
                foreach (var registration in found)
                    all.Add(scope.Get(registration));
        var array = Array.CreateInstance(element, all.Count);
        for (var i = 0; i < all.Count; i++)
            array.SetValue(all[i], i);
        return array;
    }

    static Type? ElementOf(Type service)
    {
        if (service.IsSZArray)
            return service.GetElementType();
        if (!service.IsGenericType)
            return null;
        var definition = service.GetGenericTypeDefinition();
        return definition == typeof(IReadOnlyList<>) || definition == typeof(IEnumerable<>) || definition == typeof(IReadOnlyCollection<>)
            ? service.GetGenericArguments()[0]
            : null;
    }
}
