namespace Vell;

public delegate void ObservableVariableEventHandler<in T>(T newValue);

public delegate void ObservableVariableClearEventHandler();

/// <summary>A value that can be followed. A variable of a class is also one of its base types; value types take a boxer for that.</summary>
public interface IReadOnlyObservableVariable<out T>
{
    event ObservableVariableEventHandler<T>? Changed;
    event ObservableVariableClearEventHandler? Cleared;

    /// <summary>Whether a value was given since creation or the last clear.</summary>
    bool HasValue { get; }

    T Value { get; }
}

/// <summary>A value that can be followed and written.</summary>
public interface IObservableVariable<T> : IReadOnlyObservableVariable<T>
{
    new T Value { get; set; }
}

public static class ReadOnlyObservableVariableExtensions
{
    /// <summary>The variable's value, or the fallback while it has none.</summary>
    public static T GetValue<T>(this IReadOnlyObservableVariable<T> variable, T fallback) => variable.HasValue ? variable.Value : fallback;
}
