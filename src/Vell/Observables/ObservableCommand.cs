namespace Vell;

/// <summary>A request without a value, such as a click.</summary>
public class ObservableCommand : IObservableCommand
{
    Subscribers<ObservableCommandEventHandler> executeRequested;

    /// <summary>With an open gate of its own.</summary>
    public ObservableCommand() : this(new ObservableVariable<bool>(true)) { }

    /// <summary>Shares the gate with whoever else holds it.</summary>
    public ObservableCommand(IObservableVariable<bool> canExecuteSource)
    {
        ArgumentNullException.ThrowIfNull(canExecuteSource);
        CanExecute = canExecuteSource;
    }

    /// <summary>The callback is the first subscriber.</summary>
    public ObservableCommand(ObservableCommandEventHandler? onRequestCallback) : this() => executeRequested.Add(onRequestCallback);

    public ObservableCommand(IObservableVariable<bool> canExecuteSource, ObservableCommandEventHandler? onRequestCallback)
        : this(canExecuteSource) => executeRequested.Add(onRequestCallback);

    public event ObservableCommandEventHandler? ExecuteRequested
    {
        add => executeRequested.Add(value);
        remove => executeRequested.Remove(value);
    }

    public IObservableVariable<bool> CanExecute { get; }

    public bool Execute()
    {
        var isAllowed = CanExecute.Value;
        if (isAllowed)
            OnExecuteRequested();
        return isAllowed;
    }

    protected virtual void OnExecuteRequested()
    {
        foreach (var handler in executeRequested.Current)
            handler();
    }
}

/// <summary>A request that carries a value, such as the position of a slider.</summary>
public class ObservableCommand<T> : IObservableCommand<T>
{
    Subscribers<ObservableCommandEventHandler<T>> executeRequested;

    /// <summary>With an open gate of its own.</summary>
    public ObservableCommand() : this(new ObservableVariable<bool>(true)) { }

    /// <inheritdoc cref="ObservableCommand(IObservableVariable{bool})"/>
    public ObservableCommand(IObservableVariable<bool> canExecuteSource)
    {
        ArgumentNullException.ThrowIfNull(canExecuteSource);
        CanExecute = canExecuteSource;
    }

    /// <summary>The callback is the first subscriber.</summary>
    public ObservableCommand(ObservableCommandEventHandler<T>? onRequestCallback) : this() => executeRequested.Add(onRequestCallback);

    public ObservableCommand(IObservableVariable<bool> canExecuteSource, ObservableCommandEventHandler<T>? onRequestCallback)
        : this(canExecuteSource) => executeRequested.Add(onRequestCallback);

    public event ObservableCommandEventHandler<T>? ExecuteRequested
    {
        add => executeRequested.Add(value);
        remove => executeRequested.Remove(value);
    }

    public IObservableVariable<bool> CanExecute { get; }

    public bool Execute(T parameter)
    {
        var isAllowed = CanExecute.Value;
        if (isAllowed)
            OnExecuteRequested(parameter);
        return isAllowed;
    }

    protected virtual void OnExecuteRequested(T parameter)
    {
        foreach (var handler in executeRequested.Current)
            handler(parameter);
    }
}
