using System.Reflection;
using Dova.Engine.Tasks;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Newtonsoft.Json.Serialization;

namespace Dova.Engine;

/// <summary>
/// Marks a class or interface whose concrete kinds JSON may name by "$type". No other type is ever created by name.
/// </summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Interface)]
public sealed class NamedInJsonAttribute : Attribute;

/// <summary>All JSON of the game goes through one set of rules.</summary>
public static class Json
{
    /// <summary>Converters that all reading and writing uses.</summary>
    public static IList<JsonConverter> Converters => Rules.Converters;

    static readonly JsonSerializerSettings Rules = Settings(skipBadMembers: true);

    /// <summary>
    /// Settings of the game's rules. With <paramref name="skipBadMembers"/> a member that can't be read is logged and left out.
    /// </summary>
    public static JsonSerializerSettings Settings(bool skipBadMembers)
    {
        var settings = new JsonSerializerSettings
        {
            ContractResolver = AuthoredResolver.Shared,
            SerializationBinder = new AllowedTypes(),
            TypeNameHandling = TypeNameHandling.Auto,
            ObjectCreationHandling = ObjectCreationHandling.Replace,
            FloatParseHandling = FloatParseHandling.Double,
            Culture = System.Globalization.CultureInfo.InvariantCulture,
            Converters =
            {
                new VectorConverter(), new ColorTextConverter(), new AssetReferenceConverter(), new LayerMaskConverter(),
                new Newtonsoft.Json.Converters.StringEnumConverter(),
            },
        };
        if (skipBadMembers)
            settings.Error = (_, args) =>
            {
                if (args.CurrentObject != args.ErrorContext.OriginalObject || args.ErrorContext.Member == null)
                    return;
                Log.Warning($"[Json] '{args.ErrorContext.Path}' is left out: {args.ErrorContext.Error.Message}");
                args.ErrorContext.Handled = true;
            };
        return settings;
    }

    /// <summary>Members that can't be read are logged and left out.</summary>
    public static T? Read<T>(string text) => JsonConvert.DeserializeObject<T>(text, Rules);

    /// <summary>In the form that <see cref="Read{T}"/> takes back.</summary>
    public static string Write(object? value, bool indented = false) =>
        JsonConvert.SerializeObject(value, indented ? Formatting.Indented : Formatting.None, Rules);

    /// <summary>The tree of a whole document. Texts that look like dates stay texts.</summary>
    public static JToken Parse(string text)
    {
        using var reader = new JsonTextReader(new StringReader(text)) { DateParseHandling = DateParseHandling.None };
        var tree = JToken.ReadFrom(reader, new JsonLoadSettings { CommentHandling = CommentHandling.Ignore });
        while (reader.Read()) { } // anything but comments after the document is a fault
        return tree;
    }

    /// <summary>
    /// Finds out on another thread how objects of these types, and all that they hold, are read. It takes longer than reading the first of each.
    /// </summary>
    public static void LearnAhead(IEnumerable<Type> types) => Task.Run(() =>
    {
        var (seen, open) = (new HashSet<Type>(), new Queue<Type>(types));
        while (open.TryDequeue(out var type))
            if (seen.Add(type))
                foreach (var part in PartsOf(AuthoredResolver.Shared.ResolveContract(type)))
                    open.Enqueue(part);
    }).Forget(typeof(Json));

    static IEnumerable<Type> PartsOf(JsonContract contract) => contract switch
    {
        JsonObjectContract record => record.Properties.Where(member => !member.Ignored).Select(member => member.PropertyType!),
        JsonArrayContract { CollectionItemType: { } item } => [item],
        JsonDictionaryContract { DictionaryValueType: { } value } => [value],
        _ => [],
    };

    /// <summary>Whether the type, or a class that it derives from, is marked <see cref="NamedInJsonAttribute"/>.</summary>
    internal static bool IsNamed(Type type) => type.IsDefined(typeof(NamedInJsonAttribute), inherit: true);

    /// <summary>Names by short type name, and only kinds of marked types. A longer name must be the type's own.</summary>
    sealed class AllowedTypes : ISerializationBinder
    {
        static readonly Lazy<Dictionary<string, Type>> Allowed = new(() =>
        {
            var allowed = new Dictionary<string, Type>();
            foreach (var type in OwnAssemblies.Types())
                if (!type.IsAbstract && !type.IsGenericTypeDefinition && IsMarked(type))
                    allowed[type.Name] = type;
            return allowed;
        });

        public Type BindToType(string? assemblyName, string typeName)
        {
            var name = typeName[(typeName.LastIndexOfAny(['.', '+']) + 1)..];
            return Allowed.Value.TryGetValue(name, out var type) && (name == typeName || type.FullName == typeName)
                ? type
                : throw new JsonSerializationException($"The type '{typeName}' may not be created from JSON.");
        }

        public void BindToName(Type serializedType, out string? assemblyName, out string? typeName)
        {
            assemblyName = serializedType.Assembly.GetName().Name;
            typeName = serializedType.FullName;
        }

        static bool IsMarked(Type type) => IsNamed(type) || Array.Exists(type.GetInterfaces(), IsNamed);
    }

    /// <summary>Adds private authored fields, leaves out what can't be written back, and calls the stored-form steps.</summary>
    sealed class AuthoredResolver : DefaultContractResolver
    {
        public static readonly AuthoredResolver Shared = new();

        protected override List<MemberInfo> GetSerializableMembers(Type objectType)
        {
            var members = base.GetSerializableMembers(objectType);
            for (var t = objectType; t != null && t != typeof(object); t = t.BaseType)
                foreach (var field in t.GetFields(BindingFlags.Instance | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
                    if (field.IsDefined(typeof(AuthoredAttribute)))
                        members.Add(field);
            members.RemoveAll(member => member.IsDefined(typeof(NotAuthoredAttribute))
                || member is FieldInfo { IsInitOnly: true, IsPublic: true });
            return members;
        }

        protected override JsonProperty CreateProperty(MemberInfo member, MemberSerialization memberSerialization)
        {
            var property = base.CreateProperty(member, memberSerialization);
            if (member.IsDefined(typeof(AuthoredAttribute)))
                property.Readable = property.Writable = true;
            if (!property.Writable && !property.HasMemberAttribute && member is PropertyInfo)
                property.ShouldSerialize = _ => false;
            return property;
        }

        /// <summary>Compiling access to each member would cost a start more than it ever saves.</summary>
        protected override IValueProvider CreateMemberValueProvider(MemberInfo member) => new ReflectionValueProvider(member);

        protected override JsonContract CreateContract(Type objectType)
        {
            var contract = base.CreateContract(objectType);
            if (typeof(IStoredForm).IsAssignableFrom(objectType))
            {
                if (contract is not JsonObjectContract)
                    contract = CreateObjectContract(objectType);
                contract.OnSerializingCallbacks.Add((o, _) => ((IStoredForm)o).BeforeStore());
                contract.OnDeserializedCallbacks.Add((o, _) => ((IStoredForm)o).AfterRestore());
            }
            return contract;
        }
    }
}
