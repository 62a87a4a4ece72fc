/*
 * Decides which fields of a type are copied and how, and copies them from one object to another.
 * Of builds the plan once per type and caches it, with the fields split into those whose values
 * both copies may share and those that must be copied in turn. The owned ones go through
 * CopyContext, which calls back into Create, Copy and CopyValue for nested objects and so
 * preserves references within the copied tree.
 */
using System.Collections.Concurrent;
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Dova.Engine;

/// <summary>
/// The authored fields of one type. They are copied by reflection: compiled code would cost a start more than it ever saves.
/// </summary>
public sealed class AuthoredFields
{
    const BindingFlags Instance = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;
    const BindingFlags Declared = Instance | BindingFlags.DeclaredOnly;
    static readonly ConcurrentDictionary<Type, AuthoredFields> Known = new();
    static readonly ConcurrentDictionary<Type, bool> SharedTypes = new();

    readonly Type type;
    readonly bool hasConstructor;
    readonly FieldInfo[] shared;
    readonly FieldInfo[] owned;

    AuthoredFields(Type type)
    {
        this.type = type;
        hasConstructor = type.GetConstructor(Declared, []) != null;
        var fields = type.IsValueType ? Array.FindAll(type.GetFields(Instance), field => !field.IsInitOnly) : [.. List(type)];
        // The declared type decides, not the value: a field of type object counts as owned, and
        // CopyContext then looks at what it really holds.
        shared = Array.FindAll(fields, field => IsShared(field.FieldType));
        owned = Array.FindAll(fields, field => !IsShared(field.FieldType));
    }

    internal static AuthoredFields Of(Type type) => Known.GetOrAdd(type, static t => new AuthoredFields(t));

    /// <summary>
    /// Without a parameterless constructor no initializer runs either, so fields outside the plan
    /// stay zero or null.
    /// </summary>
    internal object Create() =>
        hasConstructor ? Activator.CreateInstance(type, nonPublic: true)! : RuntimeHelpers.GetUninitializedObject(type);

    internal void Copy(object source, object target, CopyContext context)
    {
        (source as IStoredForm)?.BeforeStore();
        foreach (var field in shared)
            field.SetValue(target, field.GetValue(source));
        CopyOwned(source, target, context);
        (target as IStoredForm)?.AfterRestore();
    }

    /// <summary>A copy of a boxed struct.</summary>
    internal object CopyValue(object source, CopyContext context)
    {
        // Makes a new box, as setting fields in the source's own box would change the source.
        // Shared and readonly fields are already right in it.
        var copy = RuntimeHelpers.GetObjectValue(source);
        CopyOwned(source, copy, context);
        return copy;
    }

    /// <summary>Whether all values of the type may be shared between copies: plain values, texts, assets, delegates.</summary>
    internal static bool IsShared(Type type) => SharedTypes.GetOrAdd(type, static t =>
    {
        if (t.IsPrimitive || t.IsEnum || t.IsPointer || t == typeof(string) || t == typeof(decimal))
            return true;
        if (typeof(Delegate).IsAssignableFrom(t) || typeof(Asset).IsAssignableFrom(t) || typeof(Type).IsAssignableFrom(t))
            return true;
        // A struct is shared when all its fields are, private ones too: Vector3 with its three
        // floats is, a struct holding a list isn't. Other classes end up false.
        return t.IsValueType && Array.TrueForAll(t.GetFields(Instance),
            field => field.FieldType == t || IsShared(field.FieldType));
    });

    /// <summary>What recipes, JSON and copying treat as authored data; base classes first, in order of declaration.</summary>
    public static IEnumerable<FieldInfo> List(Type type)
    {
        // Pushed from the derived type upwards, the classes come off the stack base first. Each is
        // asked for its declared fields alone, since a derived type doesn't report its bases'
        // private fields.
        var line = new Stack<Type>();
        for (var t = type; t != null && t != typeof(object) && t != typeof(Component) && t != typeof(Asset); t = t.BaseType)
            line.Push(t);
        foreach (var t in line)
            foreach (var field in t.GetFields(Declared))
                if (!field.IsInitOnly && (field.IsPublic || field.IsDefined(typeof(AuthoredAttribute)))
                    && !field.IsDefined(typeof(NotAuthoredAttribute)))
                    yield return field;
    }

    void CopyOwned(object source, object target, CopyContext context)
    {
        foreach (var field in owned)
            field.SetValue(target, context.Copy(field.GetValue(source)));
    }
}
