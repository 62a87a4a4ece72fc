namespace Vell;

/// <summary>Decides for every value of an input whether it passes, and when.</summary>
public abstract class FlowRule<T>
{
    /// <summary>Hands a value on to the output.</summary>
    internal Action<T> Pass { get; set; } = null!;

    /// <summary>The input is about to be bound.</summary>
    internal virtual void Begin() { }

    /// <summary>The input is about to be unbound.</summary>
    internal virtual void End() { }

    internal abstract void Receive(T value);

    /// <summary>Once a frame, for rules that let values pass later.</summary>
    internal virtual void Update() { }
}
