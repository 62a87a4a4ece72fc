namespace Dova.Engine.Injection;

/// <summary>
/// A scope that stands in a scene or template. It is built before any other hook of what is being switched on, injects the
/// components on and below its object, and ends with it. Its parent is the scope it was created under, else the nearest one
/// above in the hierarchy, else the one its scene was loaded with.
/// </summary>
public abstract class ScopeComponent : Component
{
    Scope? parent;
    Action<ScopeBuilder>? install;
    bool isBuilding;

    /// <summary>The built scope. Services may read it from their first callback on.</summary>
    public Scope Scope { get; private set; } = null!;

    /// <summary>A service of this scope or one above it.</summary>
    public T Resolve<T>() => Scope.Resolve<T>();

    /// <summary>
    /// Copies a template and builds its scope as a child of <paramref name="parentScope"/>, with extra registrations after its own.
    /// </summary>
    public static T Create<T>(Scope parentScope, T template, Action<ScopeBuilder>? install = null) where T : ScopeComponent
    {
        var copy = TreeCopier.Copy(template.Owner, null);
        var component = TreeCopier.TwinOf(template, copy);
        component.parent = parentScope;
        component.install = install;
        try
        {
            component.EnsureBuilt();
        }
        catch
        {
            copy.DestroyNow();
            throw;
        }
        copy.SetActive(template.Owner.ActiveSelf);
        return component;
    }

    /// <summary>Registers the services, once; their order is that of lists and callbacks.</summary>
    protected abstract void Configure(ScopeBuilder builder);

    protected internal override void OnDestroy() => Scope?.Dispose();

    /// <summary>Also for a copy that was never active and gets no <see cref="OnDestroy"/>.</summary>
    internal override void EndLifetime()
    {
        Scope?.Dispose();
        base.EndLifetime();
    }

    internal void EnsureBuilt()
    {
        if (Scope != null || isBuilding)
            return;
        isBuilding = true;
        var above = Owner.Parent?.GetComponentInParent<ScopeComponent>(includeInactive: true);
        above?.EnsureBuilt();
        var isTopmost = parent == null && above == null;
        Scope = new Scope(Owner.Name, parent ?? above?.Scope ?? Owner.Scene?.ParentScope, builder =>
        {
            Scope = builder.Scope;
            Configure(builder);
            install?.Invoke(builder);
            if (isTopmost)
                Owner.Scene?.ExtraInstall?.Invoke(builder);
            CollectHierarchy(Owner, builder.Hierarchy);
        }, Owner);
    }

    /// <summary>Stops at further scopes: those inject their own components.</summary>
    void CollectHierarchy(SceneObject at, List<object> components)
    {
        if (at != Owner && at.GetComponent<ScopeComponent>() != null)
            return;
        components.AddRange(at.ComponentList);
        foreach (var child in at.ChildList)
            CollectHierarchy(child, components);
    }
}
