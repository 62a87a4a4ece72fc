namespace Dova.Analytics;

/// <summary>Something that has happened. Its public members are its data, and their names and order are what the publisher reads.</summary>
public interface IAnalyticsEvent
{
    /// <summary>Implement it explicitly, or it is written with the data.</summary>
    string Id { get; }
}

/// <summary>An event that says by itself what the publisher gets.</summary>
public interface IExtraAnalyticsEvent : IAnalyticsEvent
{
    int EventParam1 { get; }

    string? EventExtra1 { get; }

    string? EventExtra2 { get; }
}

public interface IAnalyticsMetaInfoProvider
{
    /// <summary>The player's standing as JSON, which goes with the events of a level.</summary>
    string MetaInfo { get; }
}
