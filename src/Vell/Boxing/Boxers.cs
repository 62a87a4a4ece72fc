namespace Vell;

/// <summary>Makes the boxers through which a binding of object follows an observable of a value type.</summary>
static class Boxers
{
    static readonly Dictionary<Type, Type> Kinds = new()
    {
        [typeof(IReadOnlyObservableVariable<>)] = typeof(VariableBoxer<,>),
        [typeof(IReadOnlyObservableCollection<>)] = typeof(CollectionBoxer<,>),
        [typeof(IObservableCommand<>)] = typeof(CommandBoxer<,>),
        [typeof(IObservableEvent<>)] = typeof(EventBoxer<,>),
    };

    static readonly Dictionary<(Type Observable, Type Target), Type?> Known = [];

    /// <summary>The observable as one of the target type; null when it is of another kind or its values don't convert.</summary>
    public static TTarget? Make<TTarget>(object observable) where TTarget : class =>
        Find(observable.GetType(), typeof(TTarget)) is { } boxer ? (TTarget)Activator.CreateInstance(boxer, observable)! : null;

    /// <summary>The type of boxer that makes such an observable one of the target type.</summary>
    public static Type? Find(Type observable, Type target)
    {
        if (!Known.TryGetValue((observable, target), out var boxer))
            Known.Add((observable, target), boxer = Search(observable, target));
        return boxer;
    }

    static Type? Search(Type observable, Type target)
    {
        if (!target.IsConstructedGenericType || !Kinds.TryGetValue(target.GetGenericTypeDefinition(), out var boxer))
            return null;
        var exposed = target.GenericTypeArguments[0];
        return observable.GetGenericTypeTowardsRoot() is { GenericTypeArguments: [{ IsValueType: true } boxed, ..] }
            && !exposed.IsValueType && exposed.IsAssignableFrom(boxed)
            && target.GetGenericTypeDefinition().MakeGenericType(boxed).IsAssignableFrom(observable)
                ? boxer.MakeGenericType(exposed, boxed)
                : null;
    }
}
