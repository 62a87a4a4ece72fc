namespace Vell;

/// <summary>An operator that shows one variable, whatever its inputs are.</summary>
public abstract class VariableOperator<T> : Operator
{
    protected readonly ObservableVariable<T> exposedVariable = new();

    protected sealed override Type GetInjectionType() => typeof(OperatorVariableViewModel<T>);

    protected override void OnCreate()
    {
        base.OnCreate();
        ViewModel = new OperatorVariableViewModel<T>(exposedVariable);
    }
}
