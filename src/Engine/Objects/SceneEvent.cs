namespace Dova.Engine;

/// <summary>
/// An event wired by a recipe. A listener is a component and an open delegate, so that a copy of the tree calls its own components.
/// Running code listens through <see cref="Raised"/>, which copies leave behind.
/// </summary>
public sealed class SceneEvent
{
    [Authored] List<Listener> listeners = [];

    /// <summary>After the wired listeners.</summary>
    public event Action? Raised;

    /// <summary>Wires a listener. The call must reach the component through its argument, or copies would call the template's.</summary>
    public void Add<T>(T target, Action<T> call) where T : Component => listeners.Add(new Listener<T> { Target = target, Call = call });

    /// <summary>Calls the listeners that are alive, in order.</summary>
    public void Invoke()
    {
        // Listeners are only ever added; those that come meanwhile wait for the next time.
        for (int i = 0, count = listeners.Count; i < count; i++)
            listeners[i].Invoke();
        Raised?.Invoke();
    }

    abstract class Listener
    {
        public abstract void Invoke();
    }

    sealed class Listener<T> : Listener where T : Component
    {
        public T Target = null!;
        public Action<T> Call = null!;

        public override void Invoke()
        {
            if (Target.IsAlive())
                Call(Target);
        }
    }
}

/// <summary>A <see cref="SceneEvent"/> that hands over a value.</summary>
public sealed class SceneEvent<TValue>
{
    [Authored] List<Listener> listeners = [];

    /// <summary>After the wired listeners.</summary>
    public event Action<TValue>? Raised;

    /// <summary>Wires a listener. The call must reach the component through its argument, or copies would call the template's.</summary>
    public void Add<T>(T target, Action<T, TValue> call) where T : Component =>
        listeners.Add(new Listener<T> { Target = target, Call = call });

    /// <summary>Calls the listeners that are alive, in order.</summary>
    public void Invoke(TValue value)
    {
        for (int i = 0, count = listeners.Count; i < count; i++)
            listeners[i].Invoke(value);
        Raised?.Invoke(value);
    }

    abstract class Listener
    {
        public abstract void Invoke(TValue value);
    }

    sealed class Listener<T> : Listener where T : Component
    {
        public T Target = null!;
        public Action<T, TValue> Call = null!;

        public override void Invoke(TValue value)
        {
            if (Target.IsAlive())
                Call(Target, value);
        }
    }
}
