/*
 * Writes the four channels as named numbers and reads them back through a dictionary, so their
 * order in the JSON doesn't matter.
 */
using Dova.Engine;
using Newtonsoft.Json;

namespace Dova.Common.JsonExtensions;

/// <summary>Colours as objects of "r", "g", "b" and "a", all of them required.</summary>
public sealed class ColorConverter : JsonConverter<Color>
{
    public override void WriteJson(JsonWriter writer, Color value, JsonSerializer serializer)
    {
        writer.WriteStartObject();
        Write("r", value.R);
        Write("g", value.G);
        Write("b", value.B);
        Write("a", value.A);
        writer.WriteEndObject();

        void Write(string name, float channel)
        {
            writer.WritePropertyName(name);
            writer.WriteValue(channel);
        }
    }

    public override Color ReadJson(JsonReader reader, Type objectType, Color existingValue, bool hasExistingValue,
        JsonSerializer serializer)
    {
        // A JSON null deserializes to null and ends in the exception, which names the place in the
        // document.
        var channels = serializer.Deserialize<Dictionary<string, float>>(reader)
            ?? throw new JsonSerializationException($"{reader.Path}: there is no colour.");
        // The indexer throws KeyNotFoundException for a missing channel. Names are case-sensitive,
        // and further numeric entries are ignored.
        return new Color(channels["r"], channels["g"], channels["b"], channels["a"]);
    }
}
