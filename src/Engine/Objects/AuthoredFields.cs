using System.Collections.Concurrent;
using System.Linq.Expressions;
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Dova.Engine;

/// <summary>The authored fields of one type, with compiled code to create an instance and to copy them.</summary>
public sealed class AuthoredFields
{
    const BindingFlags Declared = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
    static readonly ConcurrentDictionary<Type, AuthoredFields> Known = new();
    static readonly ConcurrentDictionary<Type, bool> SharedTypes = new();
    static readonly MethodInfo CopyReference = typeof(CopyContext).GetMethod(nameof(CopyContext.Copy))!;

    readonly Action<object, object, CopyContext>? copy;
    readonly Func<object, CopyContext, object>? copyValue;

    AuthoredFields(Type type)
    {
        Create = CompileCreate(type);
        if (type.IsValueType)
            copyValue = CompileCopyValue(type);
        else
            copy = CompileCopy(type);
    }

    internal Func<object> Create { get; }

    internal static AuthoredFields Of(Type type) => Known.GetOrAdd(type, static t => new AuthoredFields(t));

    internal void Copy(object source, object target, CopyContext context) => copy!(source, target, context);

    /// <summary>A copy of a boxed struct.</summary>
    internal object CopyValue(object source, CopyContext context) => copyValue!(source, context);

    /// <summary>Whether all values of the type may be shared between copies: plain values, texts, assets, delegates.</summary>
    internal static bool IsShared(Type type) => SharedTypes.GetOrAdd(type, static t =>
    {
        if (t.IsPrimitive || t.IsEnum || t.IsPointer || t == typeof(string) || t == typeof(decimal))
            return true;
        if (typeof(Delegate).IsAssignableFrom(t) || typeof(Asset).IsAssignableFrom(t) || typeof(Type).IsAssignableFrom(t))
            return true;
        return t.IsValueType && Array.TrueForAll(t.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic),
            field => field.FieldType == t || IsShared(field.FieldType));
    });

    /// <summary>What recipes, JSON and copying treat as authored data; base classes first, in order of declaration.</summary>
    public static IEnumerable<FieldInfo> List(Type type)
    {
        var line = new Stack<Type>();
        for (var t = type; t != null && t != typeof(object) && t != typeof(Component) && t != typeof(Asset); t = t.BaseType)
            line.Push(t);
        foreach (var t in line)
            foreach (var field in t.GetFields(Declared))
                if (!field.IsInitOnly && (field.IsPublic || field.IsDefined(typeof(AuthoredAttribute)))
                    && !field.IsDefined(typeof(NotAuthoredAttribute)))
                    yield return field;
    }

    static Func<object> CompileCreate(Type type)
    {
        var constructor = type.GetConstructor(Declared, []);
        return constructor == null
            ? () => RuntimeHelpers.GetUninitializedObject(type)
            : Expression.Lambda<Func<object>>(Expression.New(constructor)).Compile();
    }

    static Action<object, object, CopyContext> CompileCopy(Type type)
    {
        var source = Expression.Parameter(typeof(object));
        var target = Expression.Parameter(typeof(object));
        var context = Expression.Parameter(typeof(CopyContext));
        var from = Expression.Variable(type);
        var to = Expression.Variable(type);
        var steps = new List<Expression>
        {
            Expression.Assign(from, Expression.Convert(source, type)),
            Expression.Assign(to, Expression.Convert(target, type)),
        };
        foreach (var field in List(type))
        {
            steps.Add(Expression.Assign(Expression.Field(to, field), Expression.Field(from, field)));
            Deepen(Expression.Field(to, field), field.FieldType, context, steps);
        }
        return Expression.Lambda<Action<object, object, CopyContext>>(Expression.Block([from, to], steps), source, target, context).Compile();
    }

    static Func<object, CopyContext, object> CompileCopyValue(Type type)
    {
        var source = Expression.Parameter(typeof(object));
        var context = Expression.Parameter(typeof(CopyContext));
        var value = Expression.Variable(type);
        var steps = new List<Expression> { Expression.Assign(value, Expression.Unbox(source, type)) };
        DeepenFields(value, type, context, steps);
        steps.Add(Expression.Convert(value, typeof(object)));
        return Expression.Lambda<Func<object, CopyContext, object>>(Expression.Block([value], steps), source, context).Compile();
    }

    /// <summary>Replaces what the place refers to by its copy; in a struct, what its writable fields refer to.</summary>
    static void Deepen(MemberExpression place, Type type, Expression context, List<Expression> steps)
    {
        if (IsShared(type))
            return;
        if (!type.IsValueType)
        {
            steps.Add(Expression.Assign(place, Expression.Convert(Expression.Call(context, CopyReference, place), type)));
            return;
        }
        DeepenFields(place, type, context, steps);
    }

    static void DeepenFields(Expression place, Type type, Expression context, List<Expression> steps)
    {
        foreach (var field in type.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic))
            if (!field.IsInitOnly)
                Deepen(Expression.Field(place, field), field.FieldType, context, steps);
    }
}
