namespace Vell;

/// <summary>Whether a variable holds a value, be it null. False while disabled.</summary>
public sealed class VariableHasValueOperator : Operator
{
    public BindingInfo variable = BindingInfo.Variable<object>();

    readonly ObservableVariable<bool> exposedVariable = new(false);

    protected override Type GetInjectionType() => typeof(OperatorVariableViewModel<bool>);

    protected override void OnCreate()
    {
        base.OnCreate();
        ViewModel = new OperatorVariableViewModel<bool>(exposedVariable);
        RegisterVariable<object?>(variable).OnChanged(_ => exposedVariable.Value = true).OnCleared(() => exposedVariable.Value = false);
    }
}
