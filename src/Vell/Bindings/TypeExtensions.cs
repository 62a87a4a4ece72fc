/*
 * Answers reflection questions about types: how a name reads in C# source, which class towards the
 * root is generic, and whether a type fits a base that may be an open definition. The methods work
 * independently and share only the keyword table, which they just read. Boxers uses the search
 * towards the root to learn which value type an observable holds.
 */
using System.Text;

namespace Vell;

/// <summary>Questions about types that the binding rules ask.</summary>
public static class TypeExtensions
{
    static readonly Dictionary<Type, string> Keywords = new()
    {
        [typeof(bool)] = "bool", [typeof(byte)] = "byte", [typeof(sbyte)] = "sbyte", [typeof(char)] = "char",
        [typeof(decimal)] = "decimal", [typeof(float)] = "float", [typeof(double)] = "double", [typeof(int)] = "int",
        [typeof(uint)] = "uint", [typeof(long)] = "long", [typeof(ulong)] = "ulong", [typeof(short)] = "short",
        [typeof(ushort)] = "ushort", [typeof(string)] = "string", [typeof(object)] = "object",
    };

    /// <summary>The name as it is written in code, such as IObservableCommand&lt;int&gt;.</summary>
    public static string GetPrettifiedName(this Type type)
    {
        if (Keywords.TryGetValue(type, out var keyword))
            return keyword;
        if (!type.IsGenericType)
            return type.Name;
        var name = new StringBuilder(type.Name);
        // Dictionary`2 of string and int is cut at the backtick and becomes Dictionary<string,
        // int>. A type nested in a generic one can be generic with no backtick in its name, which
        // then stays whole.
        if (type.Name.IndexOf('`') is >= 0 and var arity)
            name.Length = arity;
        return name.Append('<').AppendJoin(", ", type.GetGenericArguments().Select(GetPrettifiedName)).Append('>').ToString();
    }

    /// <summary>The type itself or the nearest of its base classes that is generic.</summary>
    public static Type? GetGenericTypeTowardsRoot(this Type type)
    {
        for (var at = type; at != null; at = at.BaseType)
            if (at.IsGenericType)
                return at;
        return null;
    }

    /// <summary>Also for open definitions such as <c>IReadOnlyObservableVariable&lt;&gt;</c>.</summary>
    public static bool ImplementsOrDerives(this Type type, Type baseType)
    {
        // IsAssignableFrom doesn't match an open definition with types constructed from it, so the
        // code below compares definitions instead.
        if (!baseType.IsGenericTypeDefinition)
            return baseType.IsAssignableFrom(type);
        if (baseType.IsInterface && Array.Exists(type.GetInterfaces(), IsOfDefinition))
            return true;
        // Starts at the type itself, which GetInterfaces leaves out, so an interface also matches
        // its own definition.
        for (var at = type; at != null; at = at.BaseType)
            if (IsOfDefinition(at))
                return true;
        return false;

        bool IsOfDefinition(Type candidate) => candidate.IsGenericType && candidate.GetGenericTypeDefinition() == baseType;
    }
}
