using Dova.Engine;

namespace Vell;

/// <summary>
/// A command in front of a bound one. Commands run the other way: views give a <typeparamref name="TFrom"/>, the view model gets a
/// <typeparamref name="TTo"/>. Both share one gate, which is shut while unbound.
/// </summary>
public abstract class CommandRelay<TFrom, TTo> : BindingProcessor
{
    protected readonly CommandBinding<TTo> commandBinding;

    protected CommandRelay(BindingInfo bindingInfo, Component viewModel)
    {
        commandBinding = new CommandBinding<TTo>(bindingInfo, viewModel);
        ViewModel = new OperatorCommandViewModel<TFrom>(new ObservableCommand<TFrom>(
            commandBinding.Property.CanExecute, ProcessedCommandExecuteRequestedHandler));
    }

    private protected override IBinding Input => commandBinding;

    protected abstract void ProcessedCommandExecuteRequestedHandler(TFrom parameter);
}

/// <summary>Shows a command that passes its parameter on transformed.</summary>
public abstract class CommandBindingProcessor<TFrom, TTo>(BindingInfo bindingInfo, Component viewModel)
    : CommandRelay<TFrom, TTo>(bindingInfo, viewModel)
{
    protected abstract TTo ProcessValue(TFrom value);

    protected override void ProcessedCommandExecuteRequestedHandler(TFrom parameter) =>
        commandBinding.Property.Execute(ProcessValue(parameter));
}
