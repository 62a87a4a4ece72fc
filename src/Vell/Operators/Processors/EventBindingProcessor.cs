using Dova.Engine;

namespace Vell;

/// <summary>An event as input and one as output.</summary>
public abstract class EventRelay<TFrom, TTo> : BindingProcessor
{
    protected readonly ObservableEvent<TTo> processedEvent = new();
    protected readonly EventBinding<TFrom> eventBinding;

    protected EventRelay(BindingInfo bindingInfo, Component viewModel)
    {
        ViewModel = new OperatorEventViewModel<TTo>(processedEvent);
        eventBinding = new EventBinding<TFrom>(bindingInfo, viewModel);
        eventBinding.Property.Raised += BoundEventRaisedHandler;
    }

    private protected override IBinding Input => eventBinding;

    protected abstract void BoundEventRaisedHandler(TFrom eventData);
}

/// <summary>Raises again what a bound event raises, with its value transformed.</summary>
public abstract class EventBindingProcessor<TFrom, TTo>(BindingInfo bindingInfo, Component viewModel)
    : EventRelay<TFrom, TTo>(bindingInfo, viewModel)
{
    protected abstract TTo ProcessValue(TFrom value);

    protected override void BoundEventRaisedHandler(TFrom eventData) => processedEvent.Raise(ProcessValue(eventData));
}
