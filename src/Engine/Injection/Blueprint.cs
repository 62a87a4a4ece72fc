/*
 * Works out how to build and inject a type, and keeps the result so that scopes can share it. Of
 * returns the plan for a type; Scope calls Build for a new instance and then Inject to fill it, or
 * Inject alone for an object that already exists. Both get their arguments from Find, which tries
 * the given values first, then the resolver, then a parameter's default. A blueprint holds no
 * instance and no scope; those come in with each call.
 */
using System.Collections.Concurrent;
using System.Reflection;

namespace Dova.Engine.Injection;

readonly record struct Dependency(Type Type, string Name, bool IsOptional = false, object? Default = null);

/// <summary>How to build and inject one type: read by reflection once and kept for every later scope.</summary>
sealed class Blueprint
{
    const BindingFlags Declared = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
    static readonly ConcurrentDictionary<Type, Blueprint> Known = new();

    readonly Type type;
    readonly ConstructorInvoker? builder;
    readonly Dependency[] parameters = [];
    readonly List<Member> members = [];

    Blueprint(Type type)
    {
        this.type = type;
        Interfaces = Array.FindAll(type.GetInterfaces(), i => i != typeof(IDisposable));

        var constructors = type.IsAbstract ? [] : type.GetConstructors(Declared);
        // A marked constructor wins. Otherwise public ones come before non-public ones, and then
        // the longest parameter list: a public one with one parameter beats a private one with
        // three.
        var constructor = constructors.FirstOrDefault(c => c.IsDefined(typeof(InjectAttribute)))
            ?? constructors.OrderByDescending(c => c.IsPublic).ThenByDescending(c => c.GetParameters().Length).FirstOrDefault();
        if (constructor != null)
        {
            builder = ConstructorInvoker.Create(constructor);
            parameters = Needs(constructor);
        }

        // Private members of base classes are visible only on the base class itself, so walk up; base classes come first.
        var line = new Stack<Type>();
        for (var t = type; t != null && t != typeof(object); t = t.BaseType)
            line.Push(t);
        var overridden = new HashSet<MethodInfo>();
        foreach (var t in line)
            AddMembers(t, overridden);
    }

    public Type[] Interfaces { get; }

    public static Blueprint Of(Type type) => Known.GetOrAdd(type, static t => new Blueprint(t));

    public object Build(IResolver resolver, List<GivenValue> given) => builder != null
        ? builder.Invoke(Find(parameters, resolver, given).AsSpan())
        : throw new InjectionException($"{type.Name} has no constructor to build it with.");

    public void Inject(object target, IResolver resolver, List<GivenValue> given)
    {
        foreach (var member in members)
            member.Apply(target, Find(member.Needs, resolver, given));
    }

    void AddMembers(Type declaring, HashSet<MethodInfo> overridden)
    {
        var marked = MarkedMembers<InjectAttribute>.Of(declaring).ToArray();
        // Fields, then properties, then methods, so an injected method can already use the
        // injected fields and properties of its own class and its bases.
        foreach (var field in marked.OfType<FieldInfo>())
            members.Add(new([new(field.FieldType, field.Name)], (o, values) => field.SetValue(o, values[0])));
        foreach (var property in marked.OfType<PropertyInfo>())
            members.Add(new([new(property.PropertyType, property.Name)], (o, values) => property.SetValue(o, values[0])));
        foreach (var method in marked.OfType<MethodInfo>())
        {
            // The base class was added first, so its entry is the one kept. Invoking it still runs
            // the override, because the call is virtual.
            if (!overridden.Add(method.GetBaseDefinition())) // an override marked again is still one method
                continue;
            var invoker = MethodInvoker.Create(method);
            members.Add(new(Needs(method), (o, values) => invoker.Invoke(o, values.AsSpan())));
        }
    }

    /// <summary>
    /// Values come back in the order of the needs. A given or registered null counts as found; only
    /// a need that nobody answers falls back to its default or throws. Fields and properties are
    /// never optional.
    /// </summary>
    object?[] Find(Dependency[] needs, IResolver resolver, List<GivenValue> given)
    {
        var values = needs.Length == 0 ? [] : new object?[needs.Length];
        for (var i = 0; i < needs.Length; i++)
        {
            var need = needs[i];
            if (GivenFor(need, given) is { } match)
                values[i] = match.Value;
            else if (!resolver.TryResolve(need.Type, out values[i]))
                values[i] = need.IsOptional ? need.Default : throw new InjectionException(
                    $"{type.Name} needs {need.Type} '{need.Name}', which is not registered in {resolver} or above it.");
        }
        return values;
    }

    /// <summary>
    /// The first fitting value wins and stays available, so one value can fill several needs. The
    /// mark lets Scope reject a value that nothing took.
    /// </summary>
    static GivenValue? GivenFor(Dependency need, List<GivenValue> given)
    {
        foreach (var value in given)
            if (value.Fits(need))
            {
                value.IsUsed = true;
                return value;
            }
        return null;
    }

    static Dependency[] Needs(MethodBase method) => Array.ConvertAll(method.GetParameters(),
        p => new Dependency(p.ParameterType, p.Name!, p.HasDefaultValue, p.HasDefaultValue ? p.DefaultValue : null));

    readonly record struct Member(Dependency[] Needs, Action<object, object?[]> Apply);
}
