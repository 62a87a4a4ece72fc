namespace Vell;

/// <summary>Called when the variable already holds the new value.</summary>
public delegate void ObservableVariableEventHandler<in T>(T newValue);

/// <summary>Hears that the variable has no value any more.</summary>
public delegate void ObservableVariableClearEventHandler();

/// <summary>A value that can be followed. A variable of a class is also one of its base types; value types take a boxer for that.</summary>
public interface IReadOnlyObservableVariable<out T>
{
    /// <summary>After a value was stored. A raise calls those who were subscribed when it began.</summary>
    event ObservableVariableEventHandler<T>? Changed;

    /// <summary>After the value was forgotten, also when there was none.</summary>
    event ObservableVariableClearEventHandler? Cleared;

    /// <summary>Whether a value was given since creation or the last clear.</summary>
    bool HasValue { get; }

    /// <summary>The type's default while no value is held.</summary>
    T Value { get; }
}

/// <summary>A value that can be followed and written.</summary>
public interface IObservableVariable<T> : IReadOnlyObservableVariable<T>
{
    /// <summary>Writing a new value raises the change at once.</summary>
    new T Value { get; set; }
}

/// <summary>Helpers for those who follow variables.</summary>
public static class ReadOnlyObservableVariableExtensions
{
    /// <summary>The variable's value, or the fallback while it has none.</summary>
    public static T GetValue<T>(this IReadOnlyObservableVariable<T> variable, T fallback) => variable.HasValue ? variable.Value : fallback;
}
