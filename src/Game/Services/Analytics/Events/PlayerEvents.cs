/*
 * Describes events about the player's cars, profile and customization. AnalyticsService.Send has
 * cases for the car, name and avatar events, while the customization events go out as whole JSON,
 * so their JsonProperty names are what the SDK receives.
 */
using Newtonsoft.Json;

namespace Dova.Analytics;

public readonly record struct NewCarAnalyticsEvent([property: JsonProperty("car_name")] string CarName) : IAnalyticsEvent
{
    string IAnalyticsEvent.Id => "new_car";
}

public readonly record struct UserNameChangedAnalyticsEvent : IAnalyticsEvent
{
    string IAnalyticsEvent.Id => "name_changed";
}

public readonly record struct UserAvatarChangedAnalyticsEvent(string Avatar) : IAnalyticsEvent
{
    string IAnalyticsEvent.Id => "avatar_changed";
}

public readonly record struct CustomizationBuyAnalyticsEvent(
    [property: JsonProperty("slot")] string Socket,
    [property: JsonProperty("name")] string Item,
    [property: JsonProperty("method")] string Method,
    [property: JsonProperty("price")] decimal Price) : IAnalyticsEvent
{
    string IAnalyticsEvent.Id => "customization_bought";
}

/// <summary>
/// A null Item drops the name member from the JSON, since EventsSerializer ignores nulls.
/// </summary>
public readonly record struct CustomizationEquipAnalyticsEvent(
    [property: JsonProperty("slot")] string Socket,
    [property: JsonProperty("name")] string? Item) : IAnalyticsEvent
{
    string IAnalyticsEvent.Id => "customization_equipped";
}
