using System.Reflection;
using System.Runtime.CompilerServices;

namespace Dova.Engine;

/// <summary>Has code compiled before it is first called, so that a moment in which much happens for the first time isn't held up.</summary>
public static class CompileAhead
{
    const BindingFlags All = BindingFlags.DeclaredOnly | BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;

    /// <summary>Works on a thread of its own, behind all others.</summary>
    /// <param name="namespaces">Those below them count too.</param>
    public static void Begin(Assembly assembly, params string[] namespaces)
    {
        var thread = new Thread(() => Compile(assembly, namespaces)) { IsBackground = true, Priority = ThreadPriority.Lowest, Name = "Compile ahead" };
        thread.Start();
    }

    static void Compile(Assembly assembly, string[] namespaces)
    {
        foreach (var type in assembly.GetTypes())
            if (!type.ContainsGenericParameters && !type.IsInterface && type.Namespace is { } home && Array.Exists(namespaces, one => $"{home}.".StartsWith($"{one}.", StringComparison.Ordinal)))
                foreach (var method in type.GetMembers(All).OfType<MethodBase>())
                    if (method is { IsAbstract: false, ContainsGenericParameters: false })
                        Compile(method);
    }

    static void Compile(MethodBase method)
    {
        try
        {
            RuntimeHelpers.PrepareMethod(method.MethodHandle);
        }
        catch (Exception)
        {
            // What can't be compiled here fails where it is called, if it ever is.
        }
    }
}
