namespace Vell;

/// <summary>
/// Computes one value from the latest values of any number of variables, whenever one of them arrives. The output and the values seen
/// last outlive the operator's pauses.
/// </summary>
public abstract class BindingListOperator<TFrom, TTo> : ViewModelComponent, IViewModelInjector
{
    public BindingInfoList fromBinding = new(typeof(IReadOnlyObservableVariable<TFrom>));

    readonly ObservableVariable<TTo> exposedProperty = new();
    BindingList<TFrom> bindingList = null!;

    public override Type? ExpectedType => InjectionType;

    public Type InjectionType => typeof(OperatorVariableViewModel<TTo>);

    public ViewModelComponent Target => this;

    /// <summary>The list holds all latest values, in order; an input that brought none yet counts as the default.</summary>
    protected abstract TTo Process(int triggerIndex, IReadOnlyList<TFrom> list);

    protected override void OnCreate()
    {
        base.OnCreate();
        ViewModel = new OperatorVariableViewModel<TTo>(exposedProperty);
        bindingList = new BindingList<TFrom>(this, fromBinding);
        bindingList.VariableChanged += BindingListVariableChangedHandler;
    }

    protected override void OnEnable() => bindingList.Bind();

    protected override void OnDisable() => bindingList.Unbind();

    void BindingListVariableChangedHandler(int index, TFrom newValue) => exposedProperty.Value = Process(index, bindingList.Values);
}

/// <summary>Computes anew from all inputs whenever one changes.</summary>
public abstract class CombineLatestOperator<TFrom, TTo> : BindingListOperator<TFrom, TTo>;
