namespace Vell;

/// <summary>Whether a variable holds a value, be it null. False while disabled.</summary>
public sealed class VariableHasValueOperator : VariableOperator<bool>
{
    /// <summary>A variable of any type.</summary>
    public BindingInfo variable = BindingInfo.Variable<object>();

    protected override void OnCreate()
    {
        base.OnCreate();
        exposedVariable.Value = false;
        RegisterVariable<object?>(variable).OnChanged(_ => exposedVariable.Value = true).OnCleared(() => exposedVariable.Value = false);
    }
}
