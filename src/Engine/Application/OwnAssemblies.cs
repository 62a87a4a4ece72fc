using System.Reflection;

namespace Dova.Engine;

/// <summary>The engine and everything loaded that is built on it.</summary>
static class OwnAssemblies
{
    public static IEnumerable<Type> Types()
    {
        var engine = typeof(OwnAssemblies).Assembly;
        var seen = new HashSet<string>();
        var open = new Queue<Assembly>(AppDomain.CurrentDomain.GetAssemblies());
        while (open.TryDequeue(out var assembly))
        {
            if (assembly.IsDynamic || !seen.Add(assembly.FullName!))
                continue;
            var references = assembly.GetReferencedAssemblies();
            if (assembly != engine && !Array.Exists(references, name => name.Name == engine.GetName().Name))
                continue;
            foreach (var type in assembly.GetTypes())
                yield return type;
            // An assembly is loaded only when something in it is used; its start methods count all the same.
            foreach (var name in references)
                if (!IsForeign(name.Name!))
                    open.Enqueue(Assembly.Load(name));
        }
    }

    static bool IsForeign(string name) => name.StartsWith("System", StringComparison.Ordinal)
        || name.StartsWith("Microsoft", StringComparison.Ordinal) || name is "netstandard" or "mscorlib";
}
