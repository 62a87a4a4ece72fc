using System.Reflection;

namespace Dova.Engine;

/// <summary>The engine and everything loaded that is built on it.</summary>
static class OwnAssemblies
{
    static readonly Assembly Engine = typeof(OwnAssemblies).Assembly;

    public static IEnumerable<Type> Types() => All().SelectMany(assembly => assembly.GetTypes());

    public static IEnumerable<Assembly> All()
    {
        var seen = new HashSet<string>();
        var open = new Queue<Assembly>(AppDomain.CurrentDomain.GetAssemblies());
        while (open.TryDequeue(out var assembly))
        {
            if (assembly.IsDynamic || !seen.Add(assembly.FullName!))
                continue;
            if (!Contains(assembly))
                continue;
            yield return assembly;
            // An assembly is loaded only when something in it is used; its start methods count all the same.
            foreach (var name in assembly.GetReferencedAssemblies())
                if (!IsForeign(name.Name!))
                    open.Enqueue(Assembly.Load(name));
        }
    }

    public static bool Contains(Assembly assembly) =>
        assembly == Engine || Array.Exists(assembly.GetReferencedAssemblies(), name => name.Name == Engine.GetName().Name);

    static bool IsForeign(string name) => name.StartsWith("System", StringComparison.Ordinal)
        || name.StartsWith("Microsoft", StringComparison.Ordinal) || name is "netstandard" or "mscorlib";
}
