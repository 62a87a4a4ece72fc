using Dova.Engine;

namespace Vell;

/// <summary>
/// Shows a command that passes its parameter on transformed. Commands run the other way: views give a <typeparamref name="TFrom"/>,
/// the view model gets a <typeparamref name="TTo"/>. Both share one gate, which is shut while unbound.
/// </summary>
public abstract class CommandBindingProcessor<TFrom, TTo> : IBindingProcessor
{
    protected readonly CommandBinding<TTo> commandBinding;

    protected CommandBindingProcessor(BindingInfo bindingInfo, Component viewModel)
    {
        commandBinding = new CommandBinding<TTo>(bindingInfo, viewModel);
        ViewModel = new OperatorCommandViewModel<TFrom>(new ObservableCommand<TFrom>(
            commandBinding.Property.CanExecute, ProcessedCommandExecuteRequestedHandler));
    }

    public IViewModel ViewModel { get; }

    public virtual void Bind() => commandBinding.Bind();

    public virtual void Unbind() => commandBinding.Unbind();

    protected abstract TTo ProcessValue(TFrom value);

    protected virtual void ProcessedCommandExecuteRequestedHandler(TFrom parameter) =>
        commandBinding.Property.Execute(ProcessValue(parameter));
}
