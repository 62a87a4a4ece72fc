using System.Linq.Expressions;
using System.Runtime.CompilerServices;

namespace Vell;

/// <summary>
/// Stands for the view model while a template is written, so that the compiler proves names and types.
/// <code>model.Get(m => m.Place)    model.Get(m => m.Place.Value &lt;= 3 &amp;&amp; !m.IsWrecked.Value)</code>
/// </summary>
public sealed class Model<T>(ViewModelComponent component) where T : class, IViewModel
{
    /// <summary>Holds the view model when the template is in play.</summary>
    public ViewModelComponent Component => component;

    public static implicit operator ViewModelComponent(Model<T> model) => model.Component;

    /// <summary>What a variable holds.</summary>
    [OverloadResolutionPriority(1)]
    public Bound<TValue> Get<TValue>(Expression<Func<T, IReadOnlyObservableVariable<TValue>?>> variable) => Follow<TValue>(variable);

    /// <summary>A formula, worked out anew when a variable or collection in it changes. One that meets a null gives the default.</summary>
    public Bound<TValue> Get<TValue>(Expression<Func<T, TValue>> formula) => Follow<TValue>(formula);

    /// <summary>A variable or a formula of whatever type.</summary>
    public Bound Any(Expression<Func<T, object?>> value) => Follow<object?>(value);

    /// <summary>The view model that a variable or a formula gives. It is enabled while this one's view is.</summary>
    [OverloadResolutionPriority(1)]
    public Model<TInner> Inside<TInner>(Expression<Func<T, IReadOnlyObservableVariable<TInner?>?>> variable)
        where TInner : class, IViewModel => Nest<TInner>(variable);

    /// <inheritdoc cref="Inside{TInner}(Expression{Func{T, IReadOnlyObservableVariable{TInner}}})"/>
    public Model<TInner> Inside<TInner>(Expression<Func<T, TInner?>> formula) where TInner : class, IViewModel => Nest<TInner>(formula);

    /// <summary>Points a slot at a property of the view model itself: a command, an event, a collection.</summary>
    public void Bind(BindingInfo slot, Expression<Func<T, object?>> property) => slot.To(component, Formula.PathOf(property)
        ?? throw new ArgumentException($"{property} names no property of {typeof(T).Name}. Reach inner view models by {nameof(Inside)}."));

    Model<TInner> Nest<TInner>(LambdaExpression source) where TInner : class, IViewModel
    {
        // As a formula, so that a variable that is cleared takes the view model away too.
        var held = Compute<object?>(source);
        return new(component.Owner.AddComponent<BindableViewModelComponent>(nested =>
        {
            nested.expectedViewModelType = typeof(TInner);
            held.Bind(nested.bindingInfo);
        }));
    }

    Bound<TValue> Follow<TValue>(LambdaExpression source) =>
        Formula.PathOf(source) is { } path && Formula.VariableOf(Formula.BodyOf(source).Type) != null
            ? new(component, path, ValueType(source))
            : Compute<TValue>(source);

    Bound<TValue> Compute<TValue>(LambdaExpression source) => new(
        component.Owner.AddComponent<FormulaOperator<TValue>>(output => (output.source, output.formula) = (component, new Formula(source))),
        nameof(OperatorVariableViewModel<>.Value), ValueType(source));

    static Type ValueType(LambdaExpression source)
    {
        var type = Formula.BodyOf(source).Type;
        return Formula.VariableOf(type)?.GenericTypeArguments[0] ?? type;
    }
}
