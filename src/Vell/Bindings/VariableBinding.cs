using Dova.Engine;

namespace Vell;

/// <summary>Mirrors a variable of a view model, or holds the constant of its description.</summary>
public sealed class VariableBinding<T>(BindingInfo bindingInfo, Component viewModel) : Binding(bindingInfo, viewModel)
{
    readonly ObservableVariable<T> exposedProperty = new();
    IReadOnlyObservableVariable<T>? boundProperty;
    ObservableVariableEventHandler<T>? onChanged;
    ObservableVariableClearEventHandler? onCleared;

    public override bool IsBound => boundProperty != null;

    /// <summary>What views follow: the same object for the binding's whole life, cleared while unbound.</summary>
    public IReadOnlyObservableVariable<T> Property => exposedProperty;

    /// <summary>The mirrored value, or the given one while there is none.</summary>
    public T GetValueOrDefault(T defaultValue) => IsBound ? exposedProperty.GetValue(defaultValue) : defaultValue;

    protected override Type GetBindingType() => typeof(IReadOnlyObservableVariable<T>);

    protected override void BindProperty(object property)
    {
        boundProperty = property as IReadOnlyObservableVariable<T> ?? Boxers.Make<IReadOnlyObservableVariable<T>>(property);
        if (boundProperty == null)
        {
            LogMismatch(property);
            return;
        }
        boundProperty.Changed += onChanged ??= OnBoundPropertyChanged;
        boundProperty.Cleared += onCleared ??= OnBoundPropertyCleared;
        if (boundProperty.HasValue)
            OnBoundPropertyChanged(boundProperty.Value);
    }

    protected override void UnbindProperty()
    {
        if (boundProperty != null)
        {
            boundProperty.Changed -= onChanged;
            boundProperty.Cleared -= onCleared;
            boundProperty = null;
        }
        exposedProperty.Clear();
    }

    protected override void BindConstant(BindingInfo info)
    {
        if (info is not ConstantBindingInfo<T> constant)
            return;
        boundProperty = exposedProperty;
        exposedProperty.Value = constant.Constant;
    }

    /// <summary>
    /// Takes the value of this moment: when another subscriber has written again or replaced the view model, the value of the raise is old.
    /// </summary>
    void OnBoundPropertyChanged(T newValue)
    {
        if (boundProperty is { HasValue: true })
            exposedProperty.SetValueForceNotification(boundProperty.Value);
    }

    void OnBoundPropertyCleared()
    {
        if (boundProperty is { HasValue: false })
            exposedProperty.Clear();
    }
}

/// <summary>Attaches a view's handlers to its binding.</summary>
public sealed class VariableBindingSubscriber<T>(VariableBinding<T> binding)
{
    /// <summary>Also with the value that is there at the bind.</summary>
    public VariableBindingSubscriber<T> OnChanged(ObservableVariableEventHandler<T> callback)
    {
        binding.Property.Changed += callback;
        return this;
    }

    /// <summary>Also at every unbind.</summary>
    public VariableBindingSubscriber<T> OnCleared(ObservableVariableClearEventHandler callback)
    {
        binding.Property.Cleared += callback;
        return this;
    }

    /// <summary>For views that read the binding later.</summary>
    public VariableBinding<T> GetBinding() => binding;
}
