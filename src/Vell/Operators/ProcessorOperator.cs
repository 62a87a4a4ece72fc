namespace Vell;

/// <summary>An operator with one input of any kind. The kind decides which processor does the work.</summary>
public abstract class ProcessorOperator<TFrom, TTo> : Operator
{
    /// <summary>The kind of the input; read once, when the component is created.</summary>
    [DisableAtRuntime, AllowedBindingTypes(nameof(AllowedTypes))] public BindingType bindingType;

    /// <summary>The input; for commands, the one that the view model offers.</summary>
    [Rename(nameof(FromBindingName))] public BindingInfo fromBinding = BindingInfo.Variable<TFrom>();

    /// <summary>None for a kind that the operator doesn't support; it then shows nothing.</summary>
    private protected IBindingProcessor? bindingProcessor;

    /// <summary>The kinds that the operator supports; null for all.</summary>
    protected virtual BindingType[]? AllowedTypes => null;

    protected virtual string FromBindingName => nameof(fromBinding);

    protected abstract IBindingProcessor? GetBindingProcessor(BindingType bindingType, BindingInfo fromBinding);

    protected override Type GetInjectionType() => bindingType switch
    {
        BindingType.Collection => typeof(OperatorCollectionViewModel<TTo>),
        BindingType.Command => typeof(OperatorCommandViewModel<TFrom>),
        BindingType.Event => typeof(OperatorEventViewModel<TTo>),
        _ => typeof(OperatorVariableViewModel<TTo>),
    };

    protected override void OnCreate()
    {
        base.OnCreate();
        bindingProcessor = GetBindingProcessor(bindingType, fromBinding);
        ViewModel = bindingProcessor?.ViewModel;
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        // A view that heard of one of the other inputs may have closed itself.
        if (IsActiveAndEnabled)
            bindingProcessor?.Bind();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        bindingProcessor?.Unbind();
    }

    /// <summary>For operators whose processor needs time, to call once a frame.</summary>
    private protected void UpdateProcessor() => (bindingProcessor as IUpdatableBindingProcessor)?.Update();

    /// <summary>The input's description expects what the kind brings.</summary>
    protected override void OnValidate()
    {
        base.OnValidate();
        var expected = bindingType switch
        {
            BindingType.Collection => typeof(IReadOnlyObservableCollection<TFrom>),
            BindingType.Command => typeof(IObservableCommand<TTo>),
            BindingType.Event => typeof(IObservableEvent<TFrom>),
            _ => typeof(IReadOnlyObservableVariable<TFrom>),
        };
        if (fromBinding.Type == expected)
            return;
        fromBinding.type = new SerializableType(expected);
        BindingInfoTrackerProxy.RefreshBindingInfo();
    }
}
