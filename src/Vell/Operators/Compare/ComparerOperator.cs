namespace Vell;

/// <summary>Compares a variable with another one or with a constant. The last outcome stays while an operand is missing.</summary>
public abstract class ComparerOperator<T> : Operator
{
    public BindingInfo operandA = BindingInfo.Variable<T>();
    public ConstantBindingInfo<T> operandB = new();

    readonly ObservableVariable<bool> result = new();
    VariableBinding<T> operandABinding = null!;
    VariableBinding<T> operandBBinding = null!;

    protected abstract bool Compare(T a, T b);

    protected override Type GetInjectionType() => typeof(OperatorVariableViewModel<bool>);

    protected override void OnCreate()
    {
        base.OnCreate();
        ViewModel = new OperatorVariableViewModel<bool>(result);
        operandABinding = RegisterVariable<T>(operandA).OnChanged(OnOperandChanged).GetBinding();
        operandBBinding = RegisterVariable<T>(operandB).OnChanged(OnOperandChanged).GetBinding();
    }

    void OnOperandChanged(T newValue)
    {
        if (operandABinding.IsBound && operandBBinding.IsBound)
            result.Value = Compare(operandABinding.Property.Value, operandBBinding.Property.Value);
    }
}

/// <summary>Whether two values, of an enumeration for instance, are the same.</summary>
public class EnumComparerOperator<T> : ComparerOperator<T>
{
    protected override bool Compare(T a, T b) => EqualityComparer<T>.Default.Equals(a, b);
}
