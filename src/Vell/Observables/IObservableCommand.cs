namespace Vell;

public delegate void ObservableCommandEventHandler();

public delegate void ObservableCommandEventHandler<T>(T parameter);

/// <summary>What a view asks its view model to do.</summary>
public interface IObservableCommand
{
    /// <summary>A request has passed the gate.</summary>
    event ObservableCommandEventHandler? ExecuteRequested;

    /// <summary>The gate: requests are refused while it is false.</summary>
    IObservableVariable<bool> CanExecute { get; }

    /// <summary>Passes the request on; false when it was refused.</summary>
    bool Execute();
}

/// <summary>What a view asks its view model to do with a value.</summary>
public interface IObservableCommand<T>
{
    /// <summary>A request has passed the gate.</summary>
    event ObservableCommandEventHandler<T>? ExecuteRequested;

    /// <inheritdoc cref="IObservableCommand.CanExecute"/>
    IObservableVariable<bool> CanExecute { get; }

    /// <inheritdoc cref="IObservableCommand.Execute"/>
    bool Execute(T parameter);
}
