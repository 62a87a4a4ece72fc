using System.Linq.Expressions;
using System.Reflection;
using Dova.Engine;

namespace Vell;

/// <summary>An expression over a view model, and the observables that it reads. All copies of a template share it.</summary>
sealed class Formula : Asset
{
    readonly Lazy<Func<IViewModel, object?>> result;
    readonly Lazy<Input[]> inputs;

    public Formula(LambdaExpression source)
    {
        var (model, body) = (source.Parameters[0], BodyOf(source));
        if (VariableOf(body.Type) is { } variable)
            body = Expression.Property(body, variable.GetProperty(nameof(IReadOnlyObservableVariable<>.Value))!);
        Name = source.ToString();
        // Whoever needs it while another thread is still at it makes his own, and doesn't wait.
        result = new(() => Reader(model, body), LazyThreadSafetyMode.PublicationOnly);
        inputs = new(() => [.. new InputFinder(model).Find(body)], LazyThreadSafetyMode.PublicationOnly);
    }

    public IReadOnlyList<Input> Inputs => inputs.Value;

    public object? Evaluate(IViewModel viewModel) => result.Value(viewModel);

    public void CompileAhead() => _ = (result.Value, inputs.Value);

    /// <summary>Without the boxing that the compiler has put around it.</summary>
    public static Expression BodyOf(LambdaExpression source) =>
        source.Body is UnaryExpression { NodeType: ExpressionType.Convert } cast && cast.Type.IsAssignableFrom(cast.Operand.Type)
            ? cast.Operand
            : source.Body;

    /// <summary>The name of the property when the expression is nothing but one of the view model's own.</summary>
    public static string? PathOf(LambdaExpression source) =>
        BodyOf(source) is MemberExpression { Expression: ParameterExpression, Member: PropertyInfo { GetMethod.IsPublic: true } property }
            ? property.Name
            : null;

    public static Type? VariableOf(Type type) => KindOf(type, typeof(IReadOnlyObservableVariable<>));

    static Type? KindOf(Type type, Type definition) =>
        type.GetInterfaces().Prepend(type).FirstOrDefault(kind => kind.IsGenericType && kind.GetGenericTypeDefinition() == definition);

    /// <summary>
    /// Null where something on the way is null, since expressions can't be written with "?.". Interpreted: a formula runs a few times
    /// a screen, and compiling would cost more than that.
    /// </summary>
    static Func<IViewModel, object?> Reader(ParameterExpression model, Expression part)
    {
        var (given, end) = (Expression.Parameter(typeof(IViewModel)), Expression.Label(typeof(object)));
        return Expression.Lambda<Func<IViewModel, object?>>(Expression.Block([model],
            Expression.Assign(model, Expression.Convert(given, model.Type)),
            Expression.Label(end, Expression.Convert(new GapFinder(end).Visit(part), typeof(object)))), given)
            .Compile(preferInterpretation: true);
    }

    /// <summary>Leaves the formula where it would read from nothing.</summary>
    sealed class GapFinder(LabelTarget end) : ExpressionVisitor
    {
        protected override Expression VisitMember(MemberExpression node) => node.Update(Checked(node.Expression)!);

        protected override Expression VisitMethodCall(MethodCallExpression node) => node.Update(Checked(node.Object), Visit(node.Arguments));

        /// <summary>It runs elsewhere, and can't be left.</summary>
        protected override Expression VisitLambda<T>(Expression<T> node) => node;

        Expression? Checked(Expression? owner)
        {
            if (owner is null or ParameterExpression or ConstantExpression || owner.Type.IsValueType)
                return owner is null ? null : Visit(owner);
            var found = Expression.Variable(owner.Type);
            return Expression.Block([found], Expression.Assign(found, Visit(owner)),
                Expression.IfThen(Expression.ReferenceEqual(found, Expression.Constant(null)), Expression.Return(end, Expression.Constant(null))),
                found);
        }
    }

    /// <summary>Finds an observable from the view model, and subscribes to it; subscribing gives the way to end it.</summary>
    public sealed record Input(Func<IViewModel, object?> Find, Func<object, Action, Action> Subscribe);

    sealed class InputFinder(ParameterExpression model) : ExpressionVisitor
    {
        readonly List<Input> found = [];

        public List<Input> Find(Expression body)
        {
            Visit(body);
            return found;
        }

        protected override Expression VisitMember(MemberExpression node)
        {
            var start = node.Expression;
            while (start is MemberExpression inner)
                start = inner.Expression;
            // What hangs on the parameter of an inner lambda can't be found from the view model.
            if (start is not ParameterExpression || start == model)
            {
                Add(node, typeof(IReadOnlyObservableVariable<>), nameof(FollowVariable));
                Add(node, typeof(IReadOnlyObservableCollection<>), nameof(FollowCollection));
            }
            return base.VisitMember(node);
        }

        void Add(Expression node, Type definition, string follower)
        {
            if (KindOf(node.Type, definition) is { } kind)
                found.Add(new(Reader(model, node), typeof(InputFinder).GetMethod(follower)!.MakeGenericMethod(kind.GenericTypeArguments)
                    .CreateDelegate<Func<object, Action, Action>>()));
        }

        public static Action FollowVariable<T>(object observable, Action changed)
        {
            var variable = (IReadOnlyObservableVariable<T>)observable;
            ObservableVariableEventHandler<T> onChanged = _ => changed();
            variable.Changed += onChanged;
            variable.Cleared += changed.Invoke;
            return () =>
            {
                variable.Changed -= onChanged;
                variable.Cleared -= changed.Invoke;
            };
        }

        public static Action FollowCollection<T>(object observable, Action changed)
        {
            var collection = (IReadOnlyObservableCollection<T>)observable;
            collection.Changed += changed.Invoke;
            return () => collection.Changed -= changed.Invoke;
        }
    }
}
