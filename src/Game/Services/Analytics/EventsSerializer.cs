using System.Globalization;
using System.Text;
using Dova.Common.JsonExtensions;
using Dova.GameContent;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Dova.Analytics;

/// <summary>Writes all JSON that goes to the publisher.</summary>
public sealed class EventsSerializer(ContentAmountSystem contentAmountSystem)
{
    // Kept, because much of what is told happens in the middle of a race.
    readonly StringBuilder json = new();
    readonly JsonSerializer serializer = JsonSerializer.Create(new JsonSerializerSettings
    {
        NullValueHandling = NullValueHandling.Ignore,
        Converters = [new KeyValueListJsonConverter(), new VehiclesUpgradesAnalyticsDataJsonConverter(), new GameContentJsonConverter(contentAmountSystem)],
    });

    public string SerializeEventData(object eventObj)
    {
        json.Clear();
        serializer.Serialize(new StringWriter(json, CultureInfo.InvariantCulture), eventObj);
        return json.ToString();
    }

    /// <summary>One object with the members of both; the second's win.</summary>
    public string SerializeEventData(object eventObj1, object eventObj2)
    {
        var merged = JObject.FromObject(eventObj1);
        merged.Merge(JObject.FromObject(eventObj2));
        return SerializeEventData(merged);
    }
}

abstract class WritingConverter<T> : JsonConverter<T>
{
    public override T ReadJson(JsonReader reader, Type objectType, T? existingValue, bool hasExistingValue, JsonSerializer serializer) =>
        throw new NotImplementedException();
}

sealed class GameContentJsonConverter(ContentAmountSystem amounts) : WritingConverter<IGameContent>
{
    public override void WriteJson(JsonWriter writer, IGameContent? value, JsonSerializer serializer) => serializer.Serialize(writer,
        value is BaseInventoryItemContent item
            ? new RewardAnalyticsData(item.Type.ToString(), amounts.AmountOf(item))
            : new RewardAnalyticsData(ReportedName(value!.GetType()), 1));

    /// <summary>Whoever reads the events knows the general contents under another namespace than the code does.</summary>
    static string ReportedName(Type kind) =>
        kind.Namespace == typeof(IGameContent).Namespace ? $"Dova.GameContentGranting.{kind.Name}" : kind.FullName!;
}

sealed class VehiclesUpgradesAnalyticsDataJsonConverter : WritingConverter<VehiclesUpgradesAnalyticsData>
{
    // Through a tree, which keeps a missing skin as null.
    public override void WriteJson(JsonWriter writer, VehiclesUpgradesAnalyticsData? value, JsonSerializer serializer) => JObject.FromObject(new
    {
        Vehicles = value!.Vehicles.Select(vehicle => new
        {
            Name = vehicle.Key.ToString(),
            vehicle.Value.Skin,
            Parts = vehicle.Value.Parts.Select(part => new { Name = part.Key, Upgrade = part.Value }),
        }),
    }).WriteTo(writer);
}
