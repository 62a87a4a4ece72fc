namespace Vell;

/// <summary>Shows a command that takes a value type as one that takes an object.</summary>
public sealed class CommandBoxer<TExposed, TBoxed>(IObservableCommand<TBoxed> boxedCommand) : IObservableCommand<TExposed>
    where TBoxed : TExposed
{
    Subscribers<ObservableCommandEventHandler<TExposed>> executeRequested;

    public event ObservableCommandEventHandler<TExposed>? ExecuteRequested
    {
        add
        {
            if (executeRequested.Add(value))
                boxedCommand.ExecuteRequested += OnExecuteRequested;
        }
        remove
        {
            if (executeRequested.Remove(value))
                boxedCommand.ExecuteRequested -= OnExecuteRequested;
        }
    }

    public IObservableVariable<bool> CanExecute => boxedCommand.CanExecute;

    /// <summary>The parameter must hold the command's own type: no numeric conversion is made.</summary>
    public bool Execute(TExposed parameter) => boxedCommand.Execute((TBoxed)parameter!);

    void OnExecuteRequested(TBoxed parameter)
    {
        TExposed exposed = parameter;
        foreach (var handler in executeRequested.Current)
            handler(exposed);
    }
}
