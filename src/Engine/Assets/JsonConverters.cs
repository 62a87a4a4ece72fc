/*
 * Converts vectors, colours, layer sets and references to assets or templates between short JSON
 * forms and objects. Json.Settings registers the converters, so Json and ContentReader follow the
 * same forms. A converter refuses a value with a JsonSerializationException, which the running
 * serializer's error handler turns into a member left out, or a failed file where that must be
 * whole. Reading a path calls back into Assets or Templates, so one file can load others.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Dova.Engine;

/// <summary>Vectors and quaternions as arrays of numbers; a quaternion of three numbers is pitch, heading and bank in degrees.</summary>
sealed class VectorConverter : JsonConverter
{
    /// <summary>
    /// Nullable types are unwrapped first, so Vector3? comes here as well.
    /// </summary>
    public override bool CanConvert(Type type) => (Nullable.GetUnderlyingType(type) ?? type) is var plain
        && (plain == typeof(Vector2) || plain == typeof(Vector3) || plain == typeof(Vector4) || plain == typeof(Quaternion));

    public override object? ReadJson(JsonReader reader, Type type, object? existingValue, JsonSerializer serializer)
    {
        // Calls itself with the plain type, because the cases below go by type.Name.
        if (Nullable.GetUnderlyingType(type) is { } plain)
            return reader.TokenType == JsonToken.Null ? null : ReadJson(reader, plain, existingValue, serializer);
        // An object's values are taken in file order and its names ignored: {"y": 1, "x": 2} gives
        // X = 1 and Y = 2.
        var n = JToken.Load(reader) switch
        {
            JArray array => [.. array.Select(item => (float)item)],
            JObject o => o.Properties().Select(property => (float)property.Value).ToArray(),
            _ => throw new JsonSerializationException($"{reader.Path}: a {type.Name} is an array of numbers."),
        };
        // Length and type decide together: [0, 90, 0] is plain components for a Vector3 but angles
        // for a Quaternion.
        return (n.Length, type.Name) switch
        {
            (2, nameof(Vector2)) => new Vector2(n[0], n[1]),
            (3, nameof(Vector3)) => new Vector3(n[0], n[1], n[2]),
            (4, nameof(Vector4)) => new Vector4(n[0], n[1], n[2], n[3]),
            (3, nameof(Quaternion)) => Rotations.Euler(n[0], n[1], n[2]),
            (4, nameof(Quaternion)) => new Quaternion(n[0], n[1], n[2], n[3]),
            _ => throw new JsonSerializationException($"{reader.Path}: {n.Length} numbers don't make a {type.Name}."),
        };
    }

    public override void WriteJson(JsonWriter writer, object? value, JsonSerializer serializer)
    {
        writer.WriteStartArray();
        // A quaternion goes out as four components, so reading it back involves no angles.
        foreach (var number in value switch
        {
            Vector2 v => [v.X, v.Y],
            Vector3 v => [v.X, v.Y, v.Z],
            Vector4 v => [v.X, v.Y, v.Z, v.W],
            Quaternion q => [q.X, q.Y, q.Z, q.W],
            _ => Array.Empty<float>(),
        })
            writer.WriteValue(number);
        writer.WriteEndArray();
    }
}

/// <summary>Colours as "#rrggbb" or "#rrggbbaa", or as three or four numbers.</summary>
sealed class ColorTextConverter : JsonConverter<Color>
{
    public override Color ReadJson(JsonReader reader, Type type, Color existing, bool hasExisting, JsonSerializer serializer)
    {
        var path = reader.Path;
        var token = JToken.Load(reader);
        if (token.Type == JTokenType.String && Color.TryParse((string)token!, out var color))
            return color;
        // A text that didn't parse gets no numbers here and so ends in the exception below.
        var numbers = token switch
        {
            JArray array => array.Select(item => (float)item).ToArray(),
            JObject o => [.. o.Properties().Select(property => (float)property.Value)],
            _ => [],
        };
        return numbers.Length switch
        {
            3 => new Color(numbers[0], numbers[1], numbers[2]),
            4 => new Color(numbers[0], numbers[1], numbers[2], numbers[3]),
            _ => throw new JsonSerializationException($"{path}: a colour is \"#rrggbb\", \"#rrggbbaa\", or three or four numbers."),
        };
    }

    public override void WriteJson(JsonWriter writer, Color value, JsonSerializer serializer)
    {
        writer.WriteStartArray();
        writer.WriteValue(value.R);
        writer.WriteValue(value.G);
        writer.WriteValue(value.B);
        writer.WriteValue(value.A);
        writer.WriteEndArray();
    }
}

/// <summary>A set of layers as a list of their names.</summary>
sealed class LayerMaskConverter : JsonConverter<LayerMask>
{
    /// <summary>
    /// Anything but an array, a lone text included, gives a set made from no names, not an error.
    /// </summary>
    public override LayerMask ReadJson(JsonReader reader, Type type, LayerMask existing, bool hasExisting, JsonSerializer serializer) =>
        LayerMask.Of(JToken.Load(reader) is JArray names ? [.. names.Select(name => (string)name!)] : []);

    public override void WriteJson(JsonWriter writer, LayerMask value, JsonSerializer serializer)
    {
        writer.WriteStartArray();
        // Names come out by layer number, 0 to 31, whatever order they were read in.
        for (var layer = 0; layer < 32; layer++)
            if (value.Contains(layer))
                writer.WriteValue(Layers.NameOf(layer));
        writer.WriteEndArray();
    }
}

/// <summary>A text where an asset or template is expected is its path; an object is the asset itself.</summary>
sealed class AssetReferenceConverter : JsonConverter
{
    public override bool CanConvert(Type type) =>
        typeof(Asset).IsAssignableFrom(type) || type == typeof(SceneObject) || typeof(Component).IsAssignableFrom(type);

    /// <summary>
    /// The serializer then writes these objects by their members and doesn't call WriteJson, so a
    /// path that was read isn't written back as one.
    /// </summary>
    public override bool CanWrite => false;

    public override object? ReadJson(JsonReader reader, Type type, object? existingValue, JsonSerializer serializer)
    {
        switch (reader.TokenType)
        {
            case JsonToken.Null:
                return null;
            case JsonToken.String:
                var path = (string)reader.Value!;
                if (typeof(Asset).IsAssignableFrom(type))
                    // Only files are mended by built-in values: a wrong name from outside must not replace what is sound.
                    return Assets.Load(type, path) ?? (ContentReader.IsBehind(serializer)
                        ? Assets.Missing(type, path)
                        : throw new JsonSerializationException($"There is no {type.Name} at content/{path}."));
                // Nothing stands in for a template, so this throws whichever serializer is
                // reading.
                return (type == typeof(SceneObject) ? Templates.Find(path) : (object?)Templates.Find(path)?.GetComponent(type))
                    ?? throw new JsonSerializationException($"There is no template '{path}' with a {type.Name}.");
        }
        if (Json.IsNamed(type))
        {
            // The whole object is loaded first, so "$type" may stand anywhere in it. The named
            // kind must fit the declared type; without a name the declared type itself is made.
            var members = JObject.Load(reader);
            if ((string?)members["$type"] is { } kind)
                type = serializer.SerializationBinder.BindToType(null, kind) is var named && type.IsAssignableFrom(named)
                    ? named
                    : throw new JsonSerializationException($"{reader.Path}: a {kind} is no {type.Name}.");
            // Populate would take it for a member, and a ContentReader would report it as unknown.
            members.Remove("$type");
            reader = members.CreateReader();
        }
        // Created here and then populated, because deserializing the type would choose this
        // converter again without end. Members that the JSON omits keep their initial values. The
        // object isn't kept in Assets, so the same text in two places gives two objects.
        var target = serializer.ContractResolver.ResolveContract(type).DefaultCreator?.Invoke()
            ?? throw new JsonSerializationException($"{reader.Path}: a {type.Name} can't be created here.");
        serializer.Populate(reader, target);
        return target;
    }

    public override void WriteJson(JsonWriter writer, object? value, JsonSerializer serializer) => throw new NotSupportedException();
}
