namespace Vell;

/// <summary>
/// Shows a variable of a value type as one of object. Follows it only while it is followed itself, so nobody has to detach it.
/// </summary>
public sealed class VariableBoxer<TExposed, TBoxed>(IReadOnlyObservableVariable<TBoxed> boxedVariable)
    : IReadOnlyObservableVariable<TExposed> where TBoxed : TExposed
{
    Subscribers<ObservableVariableEventHandler<TExposed>> changed;
    Subscribers<ObservableVariableClearEventHandler> cleared;

    public event ObservableVariableEventHandler<TExposed>? Changed
    {
        add
        {
            if (changed.Add(value))
                boxedVariable.Changed += OnBoxedVariableChanged;
        }
        remove
        {
            if (changed.Remove(value))
                boxedVariable.Changed -= OnBoxedVariableChanged;
        }
    }

    public event ObservableVariableClearEventHandler? Cleared
    {
        add
        {
            if (cleared.Add(value))
                boxedVariable.Cleared += OnBoxedVariableCleared;
        }
        remove
        {
            if (cleared.Remove(value))
                boxedVariable.Cleared -= OnBoxedVariableCleared;
        }
    }

    public bool HasValue => boxedVariable.HasValue;

    public TExposed Value => boxedVariable.Value;

    /// <summary>The fallback must hold the variable's own type: no numeric conversion is made.</summary>
    public TExposed GetValue(TExposed fallback) => boxedVariable.GetValue((TBoxed)fallback!);

    void OnBoxedVariableChanged(TBoxed newValue)
    {
        TExposed exposed = newValue; // boxed once for all subscribers
        foreach (var handler in changed.Current)
            handler(exposed);
    }

    void OnBoxedVariableCleared()
    {
        foreach (var handler in cleared.Current)
            handler();
    }
}
