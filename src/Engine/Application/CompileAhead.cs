using System.Reflection;
using System.Runtime.CompilerServices;

namespace Dova.Engine;

/// <summary>Has code compiled before it is first called, so that a moment in which much happens for the first time isn't held up.</summary>
public static class CompileAhead
{
    const BindingFlags All = BindingFlags.DeclaredOnly | BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;

    /// <summary>Works on a thread of its own, while others leave it time.</summary>
    /// <param name="namespaces">Those below them count too.</param>
    public static void Begin(Assembly assembly, params string[] namespaces) => Begin(() => Compile(assembly, namespaces));

    /// <summary>Readies all that these views will need when they first show something.</summary>
    public static void Begin(params SceneObject[] views)
    {
        Component[] parts = [.. views.SelectMany(view => view.GetComponentsInChildren<Component>(includeInactive: true))];
        Begin(() =>
        {
            var known = new HashSet<Type>();
            foreach (var part in parts)
            {
                Compile(part.GetType(), known);
                (part as ICompiledAhead)?.CompileAhead();
            }
        });
    }

    static void Begin(Action work) => new Thread(() =>
    {
        SpareTime.Use();
        work();
    }) { IsBackground = true, Name = "Compile ahead" }.Start();

    /// <summary>With what it is derived from, what it is about, and the generic types that it holds: those are compiled anew for each kind of value.</summary>
    static void Compile(Type? type, HashSet<Type> known)
    {
        if (type == null || type.IsInterface || type.ContainsGenericParameters || !known.Add(type))
            return;
        foreach (var method in type.GetMembers(All).OfType<MethodBase>())
            if (method is { IsAbstract: false, ContainsGenericParameters: false })
                Compile(method);
        Compile(type.BaseType, known);
        foreach (var argument in type.GenericTypeArguments)
            Compile(argument, known);
        foreach (var field in type.GetFields(All))
            if (field.FieldType.IsGenericType)
                Compile(field.FieldType, known);
    }

    static void Compile(Assembly assembly, string[] namespaces)
    {
        foreach (var home in namespaces)
        {
            var types = Array.FindAll(assembly.GetTypes(), type => $"{type.Namespace}.".StartsWith($"{home}.", StringComparison.Ordinal));
            if (types.Length == 0)
                Log.Warning($"[CompileAhead] There is no namespace {home} any more: what it held will stall the game where it is first called.");
            foreach (var type in types)
                if (!type.ContainsGenericParameters && !type.IsInterface)
                    foreach (var method in type.GetMembers(All).OfType<MethodBase>())
                        if (method is { IsAbstract: false, ContainsGenericParameters: false })
                            Compile(method);
        }
    }

    static void Compile(MethodBase method)
    {
        try
        {
            // Without an address of its own, a method that begins a virtual slot, such as one of an interface, would be left out.
            if (method.IsVirtual)
                method.MethodHandle.GetFunctionPointer();
            if (method.DeclaringType is { IsGenericType: true } type)
                RuntimeHelpers.PrepareMethod(method.MethodHandle, Array.ConvertAll(type.GenericTypeArguments, argument => argument.TypeHandle));
            else
                RuntimeHelpers.PrepareMethod(method.MethodHandle);
        }
        catch (Exception)
        {
            // What can't be compiled here fails where it is called, if it ever is.
        }
    }
}

/// <summary>A component that makes code of its own.</summary>
public interface ICompiledAhead
{
    /// <summary>Called on another thread, while the component may already be at work.</summary>
    void CompileAhead();
}
