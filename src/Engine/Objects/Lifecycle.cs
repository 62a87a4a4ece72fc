/*
 * Turns changes to the object tree into hook calls on components. Switching on builds scopes, then
 * runs OnCreate, then OnEnable over the affected tree; switching off runs OnDisable. Destroying
 * has two steps: Doom marks and queues, and Bury later runs OnDisable, OnDestroy and EndLifetime.
 * Flags and life states change before the hooks they cause, so a hook may itself switch, add or
 * destroy, and the outer walk takes notice. The list pool and the queue are shared without a lock,
 * so calls must stay on one thread.
 */
using Dova.Engine.Injection;

namespace Dova.Engine;

/// <summary>Runs the hooks of components in their order. Every walk is over a snapshot and tests again before each hook.</summary>
static class Lifecycle
{
    /// <summary>
    /// A hook can start a walk inside a walk; each borrows its own list, so the inner one can't
    /// overwrite the outer.
    /// </summary>
    static readonly Stack<List<Component>> Lists = new();
    static readonly Queue<object> Doomed = new();
    static long aliveCount;

    public static void Reset() => Doomed.Clear();

    public static void ActivityChanged(SceneObject root)
    {
        // This has already updated the flags of the whole subtree. Switching on a child below an
        // inactive parent changes no IsActive, so it ends here without hooks.
        if (!root.RefreshActivity())
            return;
        var walk = Borrow();
        Collect(root, walk);
        if (root.IsActive)
            Enter(walk);
        else
            Leave(walk);
        Return(walk);
    }

    /// <summary>
    /// Switches on the trees of a scene as one: first every scope, then every due creation, then every enable. When a scope can't be
    /// built, no hook runs and the caller gets the fault.
    /// </summary>
    public static void EnterTogether(List<SceneObject> roots)
    {
        var walk = Borrow();
        foreach (var root in roots)
            if (root.RefreshActivity())
                Collect(root, walk);
        // No Guard here: the exception must reach Scenes.Enter, which then destroys the scene. The
        // same fault in Enter would only be logged.
        foreach (var component in walk)
            if (component is ScopeComponent scope && IsDue(component))
                scope.EnsureBuilt();
        Enter(walk);
        Return(walk);
    }

    public static void Added(Component component)
    {
        // On an inactive object the component waits, uncreated, until ActivityChanged walks over
        // it.
        if (!component.Owner.IsActive || component.Life != LifeState.Alive)
            return;
        if (component is ScopeComponent scope)
            Guard(scope, BuildScope);
        Create(component);
        Enable(component);
    }

    public static void EnabledChanged(Component component)
    {
        // Before creation nothing needs doing, because Enable reads Enabled once OnCreate has run.
        if (component.Life != LifeState.Alive || !component.IsCreated)
            return;
        if (component.Enabled)
            Enable(component);
        else
            Disable(component);
    }

    public static void ParentChanged(SceneObject root)
    {
        // The parent's tree was marked before this object joined it, so its components would stay
        // Alive in there. Dooming it separately takes it out of that parent's children and queues
        // it.
        if (root.Parent is { Life: not LifeState.Alive })
        {
            Doom(root);
            return;
        }
        ActivityChanged(root);
        var walk = Borrow();
        Collect(root, walk);
        foreach (var component in walk)
            if (component.Life == LifeState.Alive && component.IsCreated)
                Guard(component, static c => c.OnParentChanged());
        Return(walk);
    }

    public static void Doom(SceneObject root)
    {
        if (root.Life != LifeState.Alive)
            return;
        Mark(root, LifeState.Doomed, LifeState.Alive);
        root.LeaveSiblings();
        // Only the top is queued, as descendants are buried with it. A child destroyed earlier has
        // left ChildList and keeps its own entry.
        Doomed.Enqueue(root);
    }

    public static void Doom(Component component)
    {
        if (component.Life != LifeState.Alive)
            return;
        component.Life = LifeState.Doomed;
        Doomed.Enqueue(component);
    }

    /// <summary>Gives what was destroyed its last hooks, and what those hooks destroy in turn.</summary>
    public static void Bury()
    {
        while (Doomed.TryDequeue(out var next))
            if (next is SceneObject sceneObject)
                Bury(sceneObject);
            else
                Bury((Component)next);
    }

    /// <summary>Destroys at once, for unloading and for tools that can't wait for the end of the frame.</summary>
    public static void DestroyNow(SceneObject root)
    {
        Doom(root);
        // The entry that Doom queued stays behind; the later Bury skips it, since its life is no
        // longer Doomed.
        Bury(root);
    }

    static void Bury(Component component)
    {
        if (component.Life != LifeState.Doomed)
            return;
        // Dying counts as alive again, so lookups in the last hooks still find the component. That
        // is also why it leaves the list last.
        component.Life = LifeState.Dying;
        Disable(component);
        if (component.IsCreated)
            Guard(component, static c => c.OnDestroy());
        Guard(component, static c => c.EndLifetime());
        component.Owner.ComponentList.Remove(component);
    }

    static void Bury(SceneObject root)
    {
        if (root.Life != LifeState.Doomed)
            return;
        Mark(root, LifeState.Dying, LifeState.Doomed);
        var walk = Borrow();
        Collect(root, walk);
        // The whole tree is disabled before the first OnDestroy, parents ahead of children.
        foreach (var component in walk)
            Disable(component);
        foreach (var component in walk)
            if (component.IsCreated)
                Guard(component, static c => c.OnDestroy());
        Return(walk);
        Mark(root, LifeState.Dead, LifeState.Dying);
    }

    static void Mark(SceneObject at, LifeState to, LifeState from)
    {
        at.Life = to;
        foreach (var component in at.ComponentList)
            if (component.Life != from)
                continue;
            else if (to == LifeState.Dead)
                Guard(component, static c => c.EndLifetime());
            else
                component.Life = to;
        foreach (var child in at.ChildList)
            Mark(child, to, from);
    }

    static void Enter(List<Component> walk)
    {
        foreach (var component in walk)
            if (component is ScopeComponent scope && IsDue(component))
                Guard(scope, BuildScope);
        foreach (var component in walk)
            if (IsDue(component))
                Create(component);
        foreach (var component in walk)
            if (IsDue(component))
                Enable(component);
    }

    static void Leave(List<Component> walk)
    {
        // A hook may switch the tree back on; components that are active again are then passed
        // over.
        foreach (var component in walk)
            if (component.Life == LifeState.Alive && !component.Owner.IsActive)
                Disable(component);
    }

    static bool IsDue(Component component) => component.Life == LifeState.Alive && component.Owner.IsActive;

    static void Create(Component component)
    {
        if (component.IsCreated)
            return;
        // Set before the hook, so a nested walk can't run OnCreate twice. It stays set if the hook
        // throws.
        component.IsCreated = true;
        component.AliveOrder = ++aliveCount;
        // Holds back Enable during OnCreate; the caller enables afterwards.
        component.IsCreating = true;
        Guard(component, static c => c.OnCreate());
        component.IsCreating = false;
    }

    static void Enable(Component component)
    {
        if (component.IsActiveAndEnabled || !component.Enabled || !component.IsCreated || component.IsCreating || !IsDue(component))
            return;
        // Set before the hook, so that a Disable from within OnEnable takes effect.
        component.IsActiveAndEnabled = true;
        Updates.Add(component);
        Guard(component, static c => c.OnEnable());
    }

    static void Disable(Component component)
    {
        if (!component.IsActiveAndEnabled)
            return;
        component.IsActiveAndEnabled = false;
        Updates.Remove(component);
        Guard(component, static c => c.OnDisable());
    }

    static void Collect(SceneObject at, List<Component> walk)
    {
        // Copies parents before children, inactive ones included; the callers filter.
        walk.AddRange(at.ComponentList);
        foreach (var child in at.ChildList)
            Collect(child, walk);
    }

    static void Guard(Component component, Action<Component> hook)
    {
        try
        {
            hook(component);
        }
        catch (Exception e)
        {
            Log.Exception(e, component);
        }
    }

    static void BuildScope(Component scope) => ((ScopeComponent)scope).EnsureBuilt();

    static List<Component> Borrow() => Lists.TryPop(out var list) ? list : new List<Component>(64);

    static void Return(List<Component> list)
    {
        list.Clear();
        Lists.Push(list);
    }
}

/// <summary>Destroying components and objects at once.</summary>
public static class Destruction
{
    /// <summary>Removes the component at the end of the frame; from now on it counts as missing. Twice is harmless.</summary>
    public static void Destroy(this Component component) => Lifecycle.Doom(component);

    /// <summary>Runs the last hooks within the call. For tools and tests; the game uses <see cref="SceneObject.Destroy"/>.</summary>
    public static void DestroyNow(this SceneObject target) => Lifecycle.DestroyNow(target);
}
