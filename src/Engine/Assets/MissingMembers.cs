using System.Collections;
using System.Reflection;
using Newtonsoft.Json.Serialization;

namespace Dova.Engine;

/// <summary>Marks a list that is of no use without entries: a file that leaves it empty is a broken one.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class NotEmptyAttribute : Attribute;

/// <summary>Finds what a file has left out although the code counts on it, so that it fails at the reading and not in every frame.</summary>
sealed class MissingMembers(IContractResolver contracts)
{
    const BindingFlags Instance = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    /// <summary>The path of the first such member, or null.</summary>
    public string? Find(object record)
    {
        if (record is IList list and not Newtonsoft.Json.Linq.JToken)
            for (var i = 0; i < list.Count; i++)
                if ((list[i] is { } item ? FindInside(item) : "") is { } inner)
                    return $"[{i}]{inner}";
        if (contracts.ResolveContract(record.GetType()) is JsonObjectContract contract)
            foreach (var member in contract.Properties)
                if (member is { Readable: true, Writable: true, Ignored: false, PropertyType.IsValueType: false }
                    && FindAt(member, member.ValueProvider!.GetValue(record)) is { } inner)
                    return $".{member.PropertyName}{inner}";
        return null;
    }

    string? FindAt(JsonProperty member, object? value) => value switch
    {
        null => MayBeNull(Declaration(member)) ? null : "",
        ICollection { Count: 0 } => Declaration(member).IsDefined(typeof(NotEmptyAttribute)) ? "" : null,
        _ => FindInside(value),
    };

    /// <summary>Other files and templates answer for themselves.</summary>
    string? FindInside(object value) =>
        value is string or ValueType or Asset { Name.Length: > 0 } or SceneObject or Component ? null : Find(value);

    static MemberInfo Declaration(JsonProperty member) => member.DeclaringType!.GetMember(member.UnderlyingName!, Instance)[0];

    static bool MayBeNull(MemberInfo member)
    {
        var context = new NullabilityInfoContext();
        return (member is FieldInfo field ? context.Create(field) : context.Create((PropertyInfo)member)).ReadState != NullabilityState.NotNull;
    }
}
