using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Newtonsoft.Json.Serialization;

namespace Dova.Engine;

/// <summary>
/// Reads one file of the content, with one message for all that is wrong with it. Unknown members are left out, and so are those
/// that don't fit, unless the file must be whole.
/// </summary>
sealed class ContentReader : JsonSerializer
{
    readonly string name;
    readonly bool mustBeWhole;
    readonly List<string> leftOut = [];
    int unknownAtTop;

    /// <summary>Thrown when the reading is over: the serializer loses its place when a fault passes through it.</summary>
    Exception? failure;

    public ContentReader(string name, bool mustBeWhole)
    {
        (this.name, this.mustBeWhole) = (name, mustBeWhole);
        var rules = Json.Settings(skipBadMembers: false);
        (ContractResolver, SerializationBinder, Culture) = (rules.ContractResolver!, rules.SerializationBinder!, rules.Culture);
        (TypeNameHandling, ObjectCreationHandling) = (rules.TypeNameHandling, rules.ObjectCreationHandling);
        MissingMemberHandling = MissingMemberHandling.Error;
        foreach (var converter in Json.Converters)
            Converters.Add(converter);
        Error += (_, args) => Skip(args.CurrentObject, args.ErrorContext);
    }

    /// <summary>Converters are handed a wrapper; only ours minds unknown members.</summary>
    public static bool IsBehind(JsonSerializer serializer) => serializer.MissingMemberHandling == MissingMemberHandling.Error;

    /// <summary>Takes a tree: broken syntax must fail the file, where skipping members would give half of it.</summary>
    public object Read(Type type, JToken tree)
    {
        var record = tree.ToObject(type, this) ?? throw new JsonException("It is empty.");
        if (mustBeWhole && tree is JObject members && members.Count == unknownAtTop)
            failure ??= new JsonException($"It holds none of the members of {type.Name}.");
        if (failure == null && new MissingMembers(ContractResolver).Find(record) is { } missing)
            failure = new JsonException($"It lacks '{missing.TrimStart('.')}'.");
        Finish();
        return record;
    }

    public void Fill(object target, JObject values)
    {
        Populate(values.CreateReader(), target);
        Finish();
    }

    void Finish()
    {
        if (failure != null)
            throw failure;
        if (leftOut.Count > 0)
            Log.Warning($"[Assets] Not all of {name} is used: {string.Join(' ', leftOut)}");
    }

    void Skip(object? record, ErrorContext fault)
    {
        if (record != fault.OriginalObject || fault.Member == null)
            return;
        fault.Handled = true;
        if (fault.Error is ContentException) // of a file that this one names
            failure ??= fault.Error;
        else if (fault.Member is string member && ContractResolver.ResolveContract(record!.GetType()) is JsonObjectContract contract
            && contract.Properties.GetClosestMatchProperty(member) == null)
        {
            leftOut.Add($"'{fault.Path}' is unknown.");
            unknownAtTop += fault.Path == member ? 1 : 0;
        }
        else
        {
            leftOut.Add($"'{fault.Path}' doesn't fit: {fault.Error.Message}");
            if (mustBeWhole)
                failure ??= new JsonException(leftOut[^1]);
        }
    }
}
