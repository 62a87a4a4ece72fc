/*
 * Finds the members that bear the mark by reading an assembly's metadata tables, so that only the
 * marked ones are resolved through reflection. In walks the table of attributes: IsMark picks the
 * rows by the attribute's name, and Find turns the row's parent into a member. Of groups that
 * result by declaring type and keeps it per assembly, while a direct call of In reads the tables
 * anew.
 */
using System.Collections.Concurrent;
using System.Reflection;
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;

namespace Dova.Engine;

/// <summary>The members that bear an attribute.</summary>
public static class MarkedMembers<TMark> where TMark : Attribute
{
    const BindingFlags Any = BindingFlags.DeclaredOnly | BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;

    /// <summary>
    /// A static of a generic class exists once for each TMark, so different marks never share
    /// entries.
    /// </summary>
    static readonly ConcurrentDictionary<Assembly, ILookup<Type, MemberInfo>> Known = new();

    /// <summary>Those that the type itself declares: constructors, fields, methods and properties.</summary>
    public static IEnumerable<MemberInfo> Of(Type type)
    {
        var marked = Known.GetOrAdd(type.Assembly, static assembly => In(assembly).ToLookup(member => member.DeclaringType!));
        // The tables know only generic definitions: for a Box<int>, the members are looked up
        // under Box<> and then exchanged for those of Box<int>. A type without marks yields an
        // empty sequence.
        return type.IsConstructedGenericType ? marked[type.GetGenericTypeDefinition()].Select(type.GetMemberWithSameMetadataDefinitionAs) : marked[type];
    }

    public static IReadOnlyList<MemberInfo> In(Assembly assembly)
    {
        var found = new List<MemberInfo>();
        if (AssemblyTables.Of(assembly) is not { } reader)
            return found;
        foreach (var handle in reader.CustomAttributes)
            if (reader.GetCustomAttribute(handle) is var attribute && IsMark(reader, attribute.Constructor)
                && Find(assembly.ManifestModule, reader, attribute.Parent) is { } member)
                found.Add(member);
        return found;
    }

    static MemberInfo? Find(Module module, MetadataReader reader, EntityHandle member)
    {
        if (member.Kind is HandleKind.MethodDefinition or HandleKind.FieldDefinition)
            return module.ResolveMember(MetadataTokens.GetToken(member));
        // Marks on types, parameters or events end here and are left out.
        if (member.Kind != HandleKind.PropertyDefinition)
            return null;
        // The runtime finds no property by its place in the tables.
        var property = reader.GetPropertyDefinition((PropertyDefinitionHandle)member);
        // A property that can only be written is found by its setter.
        var access = property.GetAccessors() is { Getter.IsNil: false } readable ? readable.Getter : property.GetAccessors().Setter;
        return module.ResolveMethod(MetadataTokens.GetToken(access))!.DeclaringType!.GetProperty(reader.GetString(property.Name), Any);
    }

    /// <summary>
    /// An attribute declared in the same assembly is named by a method definition, one from another
    /// assembly by a member reference. Only the simple name is compared, without the namespace.
    /// </summary>
    static bool IsMark(MetadataReader reader, EntityHandle constructor) => constructor.Kind switch
    {
        HandleKind.MethodDefinition => reader.StringComparer.Equals(reader.GetTypeDefinition(
            reader.GetMethodDefinition((MethodDefinitionHandle)constructor).GetDeclaringType()).Name, typeof(TMark).Name),
        HandleKind.MemberReference => reader.GetMemberReference((MemberReferenceHandle)constructor).Parent is { Kind: HandleKind.TypeReference } type
            && reader.StringComparer.Equals(reader.GetTypeReference((TypeReferenceHandle)type).Name, typeof(TMark).Name),
        _ => false,
    };
}
