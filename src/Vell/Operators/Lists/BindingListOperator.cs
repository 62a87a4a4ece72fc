namespace Vell;

/// <summary>
/// Computes one value from the latest values of any number of variables, whenever one of them arrives. The output and the values seen
/// last outlive the operator's pauses.
/// </summary>
public abstract class BindingListOperator<TFrom, TTo> : VariableOperator<TTo>
{
    /// <summary>The inputs, in order.</summary>
    public BindingInfoList fromBinding = new(typeof(IReadOnlyObservableVariable<TFrom>));

    BindingList<TFrom> bindingList = null!;

    /// <summary>The list holds all latest values, in order; an input that brought none yet counts as the default.</summary>
    protected abstract TTo Process(int triggerIndex, IReadOnlyList<TFrom> list);

    protected override void OnCreate()
    {
        base.OnCreate();
        bindingList = RegisterList<TFrom>(fromBinding);
        bindingList.VariableChanged += BindingListVariableChangedHandler;
    }

    void BindingListVariableChangedHandler(int index, TFrom newValue) => exposedVariable.Value = Process(index, bindingList.Values);
}

/// <summary>Computes anew from all inputs whenever one changes.</summary>
public abstract class CombineLatestOperator<TFrom, TTo> : BindingListOperator<TFrom, TTo>;
