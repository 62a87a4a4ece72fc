using Newtonsoft.Json;

namespace Dova.Localization;

/// <summary>Names an entry of the string tables, and so a text in whatever language is chosen. In JSON it is its key.</summary>
[JsonConverter(typeof(KeyConverter))]
public readonly record struct LocalizedString
{
    readonly string? key;
    readonly object?[]? arguments;

    public LocalizedString(string? key, params object?[] arguments) => (this.key, this.arguments) = (key, arguments);

    public string Key => key ?? "";

    public bool IsEmpty => Key.Length == 0;

    /// <summary>What stands for {0}, {1} and so on.</summary>
    public object?[] Arguments => arguments ?? [];

    public static implicit operator LocalizedString(string? key) => new(key);

    /// <summary>The same entry with its arguments. One that is a localized string follows the language too.</summary>
    public LocalizedString With(params object?[] values) => new(key, values);

    public bool Equals(LocalizedString other) => Key == other.Key && Arguments.SequenceEqual(other.Arguments);

    public override int GetHashCode() => Key.GetHashCode();

    /// <summary>The text in the chosen language.</summary>
    public override string ToString() => Strings.Get(Key, Arguments);

    sealed class KeyConverter : JsonConverter<LocalizedString>
    {
        public override LocalizedString ReadJson(JsonReader reader, Type type, LocalizedString old, bool hasOld, JsonSerializer serializer) =>
            serializer.Deserialize<string>(reader);

        public override void WriteJson(JsonWriter writer, LocalizedString value, JsonSerializer serializer) => writer.WriteValue(value.Key);
    }
}
