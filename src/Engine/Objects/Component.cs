namespace Dova.Engine;

/// <summary>
/// A piece of behaviour or data on a scene object. Hooks run on the main thread; a fault in one is logged and the frame goes on.
/// Authored data are public fields: recipes, JSON and copying all use them.
/// </summary>
public abstract class Component
{
    CancellationTokenSource? lifetime;
    bool enabled = true;

    /// <summary>Unique while the program runs, never 0.</summary>
    public int Id { get; } = Ids.Next();

    /// <summary>The object that carries this component; not yet there in the constructor.</summary>
    public SceneObject Owner
    {
        get;
        internal set
        {
            field = value;
            OnAttached();
        }
    } = null!;

    /// <summary>The place of its object.</summary>
    public Transform Transform => Owner.Transform;

    /// <summary>The component's own switch. A component created disabled still gets its <see cref="OnCreate"/>.</summary>
    public bool Enabled
    {
        get => enabled;
        set
        {
            if (enabled == value)
                return;
            enabled = value;
            if (Owner != null)
                Lifecycle.EnabledChanged(this);
        }
    }

    /// <summary>True from the start of <see cref="OnEnable"/> until the start of <see cref="OnDisable"/>.</summary>
    public bool IsActiveAndEnabled { get; internal set; }

    /// <summary>Cancelled when the component has been destroyed: tasks that belong to it wait with this token.</summary>
    public CancellationToken DestroyToken
    {
        get
        {
            if (lifetime == null)
            {
                lifetime = new CancellationTokenSource();
                if (Life == LifeState.Dead)
                    lifetime.Cancel();
            }
            return lifetime.Token;
        }
    }

    internal LifeState Life { get; set; }
    internal bool IsCreated { get; set; }
    internal bool IsCreating { get; set; }
    internal bool IsStarted { get; set; }
    internal long AliveOrder { get; set; }

    /// <summary>Once, before the first enable, when the object is active for the first time.</summary>
    protected internal virtual void OnCreate() { }

    /// <summary>When it and its object are both switched on; strictly in turn with <see cref="OnDisable"/>.</summary>
    protected internal virtual void OnEnable() { }

    /// <summary>When it or its object is switched off, and before it is destroyed.</summary>
    protected internal virtual void OnDisable() { }

    /// <summary>Once, before the component's first update of any kind.</summary>
    protected internal virtual void OnStart() { }

    /// <summary>Each physics step, before the simulation.</summary>
    protected internal virtual void OnFixedUpdate() { }

    /// <summary>Each frame, after the physics steps.</summary>
    protected internal virtual void OnUpdate() { }

    /// <summary>Each frame, after updates and animation, before the cameras.</summary>
    protected internal virtual void OnLateUpdate() { }

    /// <summary>Once, at the end of the frame in which it was destroyed; only when <see cref="OnCreate"/> ran.</summary>
    protected internal virtual void OnDestroy() { }

    /// <summary>The object, or one above it, has another parent.</summary>
    protected internal virtual void OnParentChanged() { }

    /// <summary>Once, when a template that holds this component has been built: fills references it can find itself.</summary>
    protected internal virtual void OnValidate() { }

    /// <summary>The first component of the type (or interface) on the same object.</summary>
    public T? GetComponent<T>() where T : class => Owner.GetComponent<T>();

    public override string ToString() => Owner == null ? GetType().Name : $"{Owner.Path} ({GetType().Name})";

    /// <summary>The component has got its object, also in a template; the authored fields of a copy follow later.</summary>
    internal virtual void OnAttached() { }

    internal virtual void EndLifetime()
    {
        Life = LifeState.Dead;
        lifetime?.Cancel();
    }
}

/// <summary>Order of a component type among the update hooks; lower runs first, the default is 0.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class ExecutionOrderAttribute(int order) : Attribute
{
    /// <summary>Lower ones are updated first; 0 is the usual.</summary>
    public int Order => order;
}

/// <summary>Component types that are added first, when the object lacks them.</summary>
[AttributeUsage(AttributeTargets.Class, AllowMultiple = true)]
public sealed class CompanionAttribute(params Type[] types) : Attribute
{
    public Type[] Types => types;
}

/// <summary>A private field that recipes, JSON and copying treat as authored data.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class AuthoredAttribute : Attribute;

/// <summary>A public field that belongs to one live object only and is never copied or stored.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class NotAuthoredAttribute : Attribute;
