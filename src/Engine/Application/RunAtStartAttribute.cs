using System.Reflection;
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;

namespace Dova.Engine;

/// <summary>When a method with <see cref="RunAtStartAttribute"/> runs.</summary>
public enum StartMoment { BeforeFirstScene, AfterFirstScene }

/// <summary>A static method without parameters that runs once at the start of the program.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class RunAtStartAttribute(StartMoment moment) : Attribute
{
    static Task<(StartMoment Moment, MethodInfo Method)[]>? search;

    public StartMoment Moment => moment;

    /// <summary>Looks for them on another thread, while there is something else to do.</summary>
    public static void SearchAhead() => search = Task.Run(() => Search().ToArray());

    internal static void Run(StartMoment moment)
    {
        search ??= Task.FromResult(Search().ToArray());
        foreach (var (when, method) in search.GetAwaiter().GetResult())
            if (when == moment)
                try
                {
                    method.Invoke(null, null);
                }
                catch (TargetInvocationException e)
                {
                    Log.Exception(e.InnerException!, method.DeclaringType);
                }
    }

    /// <summary>In the tables of the files: whoever asks each type for its methods has the runtime keep lists of them all, several megabytes.</summary>
    static unsafe IEnumerable<(StartMoment, MethodInfo)> Search()
    {
        var found = new List<(StartMoment, MethodInfo)>();
        foreach (var assembly in OwnAssemblies.All())
        {
            if (!assembly.TryGetRawMetadata(out var tables, out var length))
                continue;
            var reader = new MetadataReader(tables, length);
            foreach (var handle in reader.CustomAttributes)
            {
                var attribute = reader.GetCustomAttribute(handle);
                if (attribute.Parent.Kind != HandleKind.MethodDefinition || !IsMark(reader, attribute.Constructor))
                    continue;
                var method = (MethodInfo)assembly.ManifestModule.ResolveMethod(MetadataTokens.GetToken(attribute.Parent))!;
                found.Add((method.GetCustomAttribute<RunAtStartAttribute>()!.Moment, method));
            }
        }
        return found;
    }

    static bool IsMark(MetadataReader reader, EntityHandle constructor) => constructor.Kind switch
    {
        HandleKind.MethodDefinition => reader.StringComparer.Equals(reader.GetTypeDefinition(
            reader.GetMethodDefinition((MethodDefinitionHandle)constructor).GetDeclaringType()).Name, nameof(RunAtStartAttribute)),
        HandleKind.MemberReference => reader.GetMemberReference((MemberReferenceHandle)constructor).Parent is { Kind: HandleKind.TypeReference } type
            && reader.StringComparer.Equals(reader.GetTypeReference((TypeReferenceHandle)type).Name, nameof(RunAtStartAttribute)),
        _ => false,
    };
}
