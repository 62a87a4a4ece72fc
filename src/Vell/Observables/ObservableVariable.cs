namespace Vell;

/// <summary>Holds one value and tells its subscribers at once when it changes or is cleared.</summary>
public class ObservableVariable<T> : IObservableVariable<T>
{
    readonly EqualityComparer<T> equalityComparer;
    Subscribers<ObservableVariableEventHandler<T>> changed;
    Subscribers<ObservableVariableClearEventHandler> cleared;
    T value = default!;

    /// <summary>Holds no value yet.</summary>
    public ObservableVariable() => equalityComparer = EqualityComparer<T>.Default;

    /// <summary>Holds the value from the start.</summary>
    public ObservableVariable(T initialValue) : this() => SetValue(initialValue);

    /// <summary>Holds no value yet; the comparer decides which writes are changes.</summary>
    public ObservableVariable(EqualityComparer<T> equalityComparer) => this.equalityComparer = equalityComparer;

    public event ObservableVariableEventHandler<T>? Changed
    {
        add => changed.Add(value);
        remove => changed.Remove(value);
    }

    public event ObservableVariableClearEventHandler? Cleared
    {
        add => cleared.Add(value);
        remove => cleared.Remove(value);
    }

    public bool HasValue { get; protected set; }

    /// <summary>Writing an equal value keeps the old one and raises nothing, except when no value is held.</summary>
    public T Value
    {
        get => value;
        set
        {
            if (HasValue && equalityComparer.Equals(value, this.value))
                return;
            SetValue(value);
            OnChanged(value);
        }
    }

    /// <summary>The held value, or the default while there is none.</summary>
    public static implicit operator T(ObservableVariable<T> variable) => variable.value;

    /// <summary>Forgets the value.</summary>
    public void Clear()
    {
        value = default!;
        HasValue = false;
        OnCleared();
    }

    /// <summary>Stores the value and tells nobody.</summary>
    public void SetValueWithoutNotification(T newValue) => SetValue(newValue);

    /// <summary>Raises <see cref="Changed"/> even when the value is the old one.</summary>
    public void SetValueForceNotification(T newValue)
    {
        SetValue(newValue);
        OnChanged(newValue);
    }

    /// <summary>Raises <see cref="Changed"/> again with the held value.</summary>
    public void OnChanged() => OnChanged(value);

    public override string ToString() => value?.ToString() ?? "";

    protected virtual void OnChanged(T newValue)
    {
        foreach (var handler in changed.Current)
            handler(newValue);
    }

    protected virtual void OnCleared()
    {
        foreach (var handler in cleared.Current)
            handler();
    }

    void SetValue(T newValue)
    {
        value = newValue;
        HasValue = true;
    }
}
