using System.Collections.Concurrent;
using System.Reflection;
using System.Reflection.Metadata;

namespace Dova.Engine;

/// <summary>
/// What the file of an assembly says about its types. Whoever asks the types themselves for their members has the runtime keep lists of them
/// all, several megabytes.
/// </summary>
static class AssemblyTables
{
    static readonly ConcurrentDictionary<Assembly, MetadataReader?> Open = new();

    /// <summary>Null for one that has no file.</summary>
    public static MetadataReader? Of(Assembly assembly) => Open.GetOrAdd(assembly, static assembly => Read(assembly));

    static unsafe MetadataReader? Read(Assembly assembly) =>
        !assembly.IsDynamic && assembly.TryGetRawMetadata(out var tables, out var length) ? new MetadataReader(tables, length) : null;
}
