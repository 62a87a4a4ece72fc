/*
 * Subscribes to the bound event once, in the constructor, and sends each raise through
 * ProcessValue into processedEvent, which ViewModel exposes. Bind and Unbind only switch the
 * input, so views keep the same output across pauses.
 */
using Dova.Engine;

namespace Vell;

/// <summary>Raises again what a bound event raises, with its value transformed.</summary>
public abstract class EventBindingProcessor<TFrom, TTo> : IBindingProcessor
{
    protected readonly ObservableEvent<TTo> processedEvent = new();
    protected readonly EventBinding<TFrom> eventBinding;

    protected EventBindingProcessor(BindingInfo bindingInfo, Component viewModel)
    {
        ViewModel = new OperatorEventViewModel<TTo>(processedEvent);
        eventBinding = new EventBinding<TFrom>(bindingInfo, viewModel);
        eventBinding.Property.Raised += BoundEventRaisedHandler;
    }

    public IViewModel ViewModel { get; }

    public virtual void Bind() => eventBinding.Bind();

    public virtual void Unbind() => eventBinding.Unbind();

    protected abstract TTo ProcessValue(TFrom value);

    /// <summary>
    /// Reached through virtual dispatch, so an override can hold a value back and call this body
    /// when it should go out.
    /// </summary>
    protected virtual void BoundEventRaisedHandler(TFrom eventData) => processedEvent.Raise(ProcessValue(eventData));
}
