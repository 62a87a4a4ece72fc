using Dova.Engine;

namespace Vell;

/// <summary>Raises again what an event of a view model raises.</summary>
public sealed class EventBinding(BindingInfo bindingInfo, Component viewModel) : Binding(bindingInfo, viewModel)
{
    readonly ObservableEvent exposedProperty = new();
    IObservableEvent? boundProperty;

    public override bool IsBound => boundProperty != null;

    /// <summary>What views follow: the same object for the binding's whole life.</summary>
    public IObservableEvent Property => exposedProperty;

    protected override Type GetBindingType() => typeof(IObservableEvent);

    protected override void BindProperty(object property)
    {
        boundProperty = property as IObservableEvent;
        if (boundProperty != null)
            boundProperty.Raised += OnBoundPropertyRaised;
        else
            LogDifference(property);
    }

    protected override void UnbindProperty()
    {
        if (boundProperty != null)
            boundProperty.Raised -= OnBoundPropertyRaised;
        boundProperty = null;
    }

    void OnBoundPropertyRaised()
    {
        if (boundProperty != null)
            exposedProperty.Raise();
    }
}

/// <summary>Raises again, with its value, what an event of a view model raises.</summary>
public sealed class EventBinding<T>(BindingInfo bindingInfo, Component viewModel) : Binding(bindingInfo, viewModel)
{
    readonly ObservableEvent<T> exposedProperty = new();
    IObservableEvent<T>? boundProperty;

    public override bool IsBound => boundProperty != null;

    /// <inheritdoc cref="EventBinding.Property"/>
    public IObservableEvent<T> Property => exposedProperty;

    protected override Type GetBindingType() => typeof(IObservableEvent<T>);

    protected override void BindProperty(object property)
    {
        boundProperty = property as IObservableEvent<T> ?? Boxers.Make<IObservableEvent<T>>(property);
        if (boundProperty != null)
            boundProperty.Raised += OnBoundPropertyRaised;
        else
            LogDifference(property);
    }

    protected override void UnbindProperty()
    {
        if (boundProperty != null)
            boundProperty.Raised -= OnBoundPropertyRaised;
        boundProperty = null;
    }

    void OnBoundPropertyRaised(T eventData)
    {
        if (boundProperty != null)
            exposedProperty.Raise(eventData);
    }
}

/// <summary>Attaches a view's handlers to its binding.</summary>
public sealed class EventBindingSubscriber(EventBinding binding)
{
    /// <summary>Only while bound; nothing is caught up on.</summary>
    public EventBindingSubscriber OnRaised(ObservableEventHandler callback)
    {
        binding.Property.Raised += callback;
        return this;
    }

    /// <summary>For views that read the binding later.</summary>
    public EventBinding GetBinding() => binding;
}

/// <inheritdoc/>
public sealed class EventBindingSubscriber<T>(EventBinding<T> binding)
{
    /// <summary>Only while bound; nothing is caught up on.</summary>
    public EventBindingSubscriber<T> OnRaised(ObservableEventHandler<T> callback)
    {
        binding.Property.Raised += callback;
        return this;
    }

    /// <summary>For views that read the binding later.</summary>
    public EventBinding<T> GetBinding() => binding;
}
