namespace Vell;

/// <summary>What an operator shows to views. It doesn't count who shows it.</summary>
public abstract class OperatorViewModel : IViewModel
{
    public bool IsEnabled { get; private set; }

    public void Enable() => IsEnabled = true;

    public void Disable() => IsEnabled = false;
}

/// <summary>The output of operators that show a variable.</summary>
public sealed class OperatorVariableViewModel<T>(IReadOnlyObservableVariable<T> value) : OperatorViewModel
{
    public IReadOnlyObservableVariable<T> Value { get; } = value;
}

/// <summary>The output of operators that show a collection.</summary>
public sealed class OperatorCollectionViewModel<T>(IReadOnlyObservableCollection<T> value) : OperatorViewModel
{
    public IReadOnlyObservableCollection<T> Value { get; } = value;
}

/// <summary>The output of operators that show a command with a value.</summary>
public sealed class OperatorCommandViewModel<T>(IObservableCommand<T> value) : OperatorViewModel
{
    public IObservableCommand<T> Value { get; } = value;
}

/// <summary>The output of operators that show an event with a value.</summary>
public sealed class OperatorEventViewModel<T>(IObservableEvent<T> value) : OperatorViewModel
{
    public IObservableEvent<T> Value { get; } = value;
}

/// <summary>The output of operators that show a command without a value.</summary>
public sealed class CommandViewModel(IObservableCommand value) : ViewModel
{
    public IObservableCommand Value { get; } = value;
}

/// <summary>The output of operators that show an event without a value.</summary>
public sealed class EventViewModel(IObservableEvent value) : ViewModel
{
    public IObservableEvent Value { get; } = value;
}
