namespace Vell;

/// <summary>Shows an event of a value type as one of object. Follows it only while it is followed itself.</summary>
public sealed class EventBoxer<TExposed, TBoxed>(IObservableEvent<TBoxed> boxedEvent) : IObservableEvent<TExposed> where TBoxed : TExposed
{
    Subscribers<ObservableEventHandler<TExposed>> raised;

    public event ObservableEventHandler<TExposed>? Raised
    {
        add
        {
            if (raised.Add(value))
                boxedEvent.Raised += OnBoxedEventRaised;
        }
        remove
        {
            if (raised.Remove(value))
                boxedEvent.Raised -= OnBoxedEventRaised;
        }
    }

    void OnBoxedEventRaised(TBoxed eventData)
    {
        TExposed exposed = eventData;
        foreach (var handler in raised.Current)
            handler(exposed);
    }
}
