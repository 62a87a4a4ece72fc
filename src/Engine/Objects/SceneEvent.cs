namespace Dova.Engine;

/// <summary>
/// An event wired by a recipe. A listener is a component and an open delegate, so that a copy of the tree calls its own components.
/// </summary>
public sealed class SceneEvent
{
    [Authored] List<Listener> listeners = [];

    public int Count => listeners.Count;

    public void Add<T>(T target, Action<T> call) where T : Component => listeners.Add(new Listener<T> { Target = target, Call = call });

    public void Invoke()
    {
        foreach (var listener in listeners.ToArray())
            listener.Invoke();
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

    public int Count => listeners.Count;

    public void Add<T>(T target, Action<T, TValue> call) where T : Component =>
        listeners.Add(new Listener<T> { Target = target, Call = call });

    public void Invoke(TValue value)
    {
        foreach (var listener in listeners.ToArray())
            listener.Invoke(value);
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
