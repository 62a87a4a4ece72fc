using Newtonsoft.Json;

namespace Dova.Common.JsonExtensions;

/// <summary>Writes a list of pairs as one object. The values are JSON already and go in as they are.</summary>
public sealed class KeyValueListJsonConverter : JsonConverter
{
    public override bool CanConvert(Type objectType) => objectType == typeof(List<KeyValuePair<string, string>>);

    public override void WriteJson(JsonWriter writer, object? value, JsonSerializer serializer)
    {
        if (value is not List<KeyValuePair<string, string>> pairs)
            return;
        writer.WriteStartObject();
        foreach (var (name, json) in pairs)
        {
            writer.WritePropertyName(name);
            writer.WriteRawValue(json);
        }
        writer.WriteEndObject();
    }

    /// <summary>Such lists only go out.</summary>
    public override object? ReadJson(JsonReader reader, Type objectType, object? existingValue, JsonSerializer serializer) => null;
}
