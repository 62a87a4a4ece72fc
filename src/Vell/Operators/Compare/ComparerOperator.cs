namespace Vell;

/// <summary>Compares a variable with another one or with a constant. The last outcome stays while an operand is missing.</summary>
public abstract class ComparerOperator<T> : VariableOperator<bool>
{
    /// <summary>The left side.</summary>
    public BindingInfo operandA = BindingInfo.Variable<T>();

    /// <summary>The right side.</summary>
    public ConstantBindingInfo<T> operandB = new();

    VariableBinding<T> operandABinding = null!;
    VariableBinding<T> operandBBinding = null!;

    protected abstract bool Compare(T a, T b);

    protected override void OnCreate()
    {
        base.OnCreate();
        operandABinding = RegisterVariable<T>(operandA).OnChanged(OnOperandChanged).GetBinding();
        operandBBinding = RegisterVariable<T>(operandB).OnChanged(OnOperandChanged).GetBinding();
    }

    void OnOperandChanged(T newValue)
    {
        if (operandABinding.IsBound && operandBBinding.IsBound)
            exposedVariable.Value = Compare(operandABinding.Property.Value, operandBBinding.Property.Value);
    }
}

/// <summary>Whether two values, of an enumeration for instance, are the same.</summary>
public class EnumComparerOperator<T> : ComparerOperator<T>
{
    protected override bool Compare(T a, T b) => EqualityComparer<T>.Default.Equals(a, b);
}
