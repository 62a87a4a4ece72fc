using Dova.Engine;

namespace Vell;

/// <summary>Shows a variable transformed. The output keeps its last value when the input is cleared or unbound.</summary>
public abstract class VariableBindingProcessor<TFrom, TTo> : IBindingProcessor
{
    protected readonly ObservableVariable<TTo> processedVariable = new();
    protected readonly VariableBinding<TFrom> variableBinding;

    protected VariableBindingProcessor(BindingInfo bindingInfo, Component viewModel)
    {
        ViewModel = new OperatorVariableViewModel<TTo>(processedVariable);
        variableBinding = new VariableBinding<TFrom>(bindingInfo, viewModel);
        variableBinding.Property.Changed += OnBoundVariableChanged;
    }

    public IViewModel ViewModel { get; }

    public virtual void Bind() => variableBinding.Bind();

    public virtual void Unbind() => variableBinding.Unbind();

    protected abstract TTo ProcessValue(TFrom value);

    protected virtual void OnBoundVariableChanged(TFrom newValue) => processedVariable.Value = ProcessValue(newValue);
}
