namespace Vell;

public delegate void ObservableEventHandler();

public delegate void ObservableEventHandler<T>(T eventData);

/// <summary>Something that happens in a view model. Whoever holds only the interface can listen but not raise.</summary>
public interface IObservableEvent
{
    /// <summary>Subscribers are called at once, in their order; nothing is kept for later ones.</summary>
    event ObservableEventHandler? Raised;
}

/// <summary>Something that happens in a view model and brings a value.</summary>
public interface IObservableEvent<T>
{
    /// <summary>Subscribers are called at once, in their order; nothing is kept for later ones.</summary>
    event ObservableEventHandler<T>? Raised;
}

/// <summary>An event that its owner raises. It keeps nothing: who subscribes later hears only what comes later.</summary>
public class ObservableEvent : IObservableEvent
{
    Subscribers<ObservableEventHandler> raised;

    public event ObservableEventHandler? Raised
    {
        add => raised.Add(value);
        remove => raised.Remove(value);
    }

    /// <summary>Calls the subscribers at once, in the order in which they came.</summary>
    public void Raise() => OnRaised();

    protected virtual void OnRaised()
    {
        foreach (var handler in raised.Current)
            handler();
    }
}

/// <summary>An event with a value that its owner raises.</summary>
public class ObservableEvent<T> : IObservableEvent<T>
{
    Subscribers<ObservableEventHandler<T>> raised;

    public event ObservableEventHandler<T>? Raised
    {
        add => raised.Add(value);
        remove => raised.Remove(value);
    }

    /// <summary>Calls the subscribers at once, also with the same value as last time.</summary>
    public void Raise(T value) => OnRaised(value);

    protected virtual void OnRaised(T value)
    {
        foreach (var handler in raised.Current)
            handler(value);
    }
}
