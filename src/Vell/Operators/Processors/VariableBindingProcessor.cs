using Dova.Engine;

namespace Vell;

/// <summary>A variable as input and one as output, which keeps its last value when the input is cleared or unbound.</summary>
public abstract class VariableRelay<TFrom, TTo> : BindingProcessor
{
    protected readonly ObservableVariable<TTo> processedVariable = new();
    protected readonly VariableBinding<TFrom> variableBinding;

    protected VariableRelay(BindingInfo bindingInfo, Component viewModel)
    {
        ViewModel = new OperatorVariableViewModel<TTo>(processedVariable);
        variableBinding = new VariableBinding<TFrom>(bindingInfo, viewModel);
        variableBinding.Property.Changed += OnBoundVariableChanged;
    }

    private protected override IBinding Input => variableBinding;

    protected abstract void OnBoundVariableChanged(TFrom newValue);
}

/// <summary>Shows a variable transformed.</summary>
public abstract class VariableBindingProcessor<TFrom, TTo>(BindingInfo bindingInfo, Component viewModel)
    : VariableRelay<TFrom, TTo>(bindingInfo, viewModel)
{
    protected abstract TTo ProcessValue(TFrom value);

    protected override void OnBoundVariableChanged(TFrom newValue) => processedVariable.Value = ProcessValue(newValue);
}
