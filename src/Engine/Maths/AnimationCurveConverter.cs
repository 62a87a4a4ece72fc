/*
 * Turns JSON into animation curves and back. Reading loads the whole value as a token and picks
 * the form by its type; lists of keys, bare or inside an object, go through the same path, which
 * builds the keys, lets the curve sort them and then fills in missing slopes. Writing emits a bare
 * list when both wraps are Clamp and an object otherwise, so a curve read from a single number
 * comes out as a list with one key.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Dova.Engine;

/// <summary>Curves as people write them: a number, a list of keys, or an object that also says how the curve goes on outside.</summary>
sealed class AnimationCurveConverter : JsonConverter<AnimationCurve>
{
    public override AnimationCurve? ReadJson(JsonReader reader, Type type, AnimationCurve? existing, bool hasExisting,
        JsonSerializer serializer)
    {
        var path = reader.Path;
        switch (JToken.Load(reader))
        {
            case { Type: JTokenType.Null }:
                return null;
            case { Type: JTokenType.Integer or JTokenType.Float } value:
                return AnimationCurve.Constant((float)value);
            case JArray keys:
                return Read(keys, path);
            // Names match in any case, so the lower-case ones that WriteJson emits are found. An
            // object whose "keys" is missing or no list falls through to the exception.
            case JObject o when o.GetValue("keys", StringComparison.OrdinalIgnoreCase) is JArray keys:
                var curve = Read(keys, path);
                curve.Before = ReadWrap(o, nameof(curve.Before), serializer);
                curve.After = ReadWrap(o, nameof(curve.After), serializer);
                return curve;
            default:
                throw new JsonSerializationException($"{path}: a curve is a number, a list of keys or an object with \"keys\".");
        }
    }

    public override void WriteJson(JsonWriter writer, AnimationCurve? curve, JsonSerializer serializer)
    {
        if (curve == null)
        {
            writer.WriteNull();
            return;
        }
        // A bare list can't carry the wraps, and reading one leaves both at Clamp.
        var isPlain = curve is { Before: CurveWrap.Clamp, After: CurveWrap.Clamp };
        if (!isPlain)
        {
            writer.WriteStartObject();
            writer.WritePropertyName("before");
            writer.WriteValue(curve.Before.ToString());
            writer.WritePropertyName("after");
            writer.WriteValue(curve.After.ToString());
            writer.WritePropertyName("keys");
        }
        writer.WriteStartArray();
        foreach (var key in curve.Keys)
        {
            writer.WriteStartArray();
            writer.WriteValue(key.Time);
            writer.WriteValue(key.Value);
            writer.WriteValue(key.InTangent);
            writer.WriteValue(key.OutTangent);
            // Weights come as a pair or not at all, since Read refuses a key of five entries.
            if (key.WeightedMode != WeightedMode.None)
            {
                WriteWeight(writer, key, WeightedMode.In, key.InWeight);
                WriteWeight(writer, key, WeightedMode.Out, key.OutWeight);
            }
            writer.WriteEndArray();
        }
        writer.WriteEndArray();
        if (!isPlain)
            writer.WriteEndObject();
    }

    static void WriteWeight(JsonWriter writer, Keyframe key, WeightedMode side, float weight)
    {
        // The null holds the place, so that an out weight stays sixth when there is no in weight.
        if (key.WeightedMode.HasFlag(side))
            writer.WriteValue(weight);
        else
            writer.WriteNull();
    }

    static CurveWrap ReadWrap(JObject o, string name, JsonSerializer serializer) =>
        o.GetValue(name, StringComparison.OrdinalIgnoreCase)?.ToObject<CurveWrap>(serializer) ?? CurveWrap.Clamp;

    static AnimationCurve Read(JArray list, string path)
    {
        var keys = new Keyframe[list.Count];
        for (var i = 0; i < keys.Length; i++)
            keys[i] = list[i] is JArray { Count: 2 or 3 or 4 or 6 } numbers
                ? ReadKey(numbers)
                : throw new JsonSerializationException(
                    $"{path}[{i}]: a key is [time, value], [time, value, slope] or [time, value, slope before, slope after], "
                    + "the last also with two weights.");
        // The constructor sorts by time, and slopes depend on neighbours, so they can be filled
        // only afterwards.
        var curve = new AnimationCurve(keys);
        curve.FillSlopes();
        return curve;
    }

    static Keyframe ReadKey(JArray n)
    {
        // NaN marks a slope as not given; FillSlopes replaces just those.
        var key = new Keyframe((float)n[0], (float)n[1], float.NaN, float.NaN);
        // A lone third number serves both sides: [1, 2, 3] has slope 3 before and after, while [1,
        // 2, 3, 4] has 3 before and 4 after.
        if (n.Count > 2)
            key.InTangent = key.OutTangent = (float)n[2];
        if (n.Count > 3)
            key.OutTangent = (float)n[3];
        if (n.Count > 4 && n[4].Type != JTokenType.Null)
            (key.WeightedMode, key.InWeight) = (WeightedMode.In, (float)n[4]);
        // Adds to the mode instead of replacing it, so an in weight read above stays in force.
        if (n.Count > 5 && n[5].Type != JTokenType.Null)
            (key.WeightedMode, key.OutWeight) = (key.WeightedMode | WeightedMode.Out, (float)n[5]);
        return key;
    }
}
