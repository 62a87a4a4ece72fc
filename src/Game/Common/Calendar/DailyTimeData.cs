using Dova.Engine;

namespace Dova.Common.TimeSpanExtensions;

/// <summary>A time of day on the player's clock.</summary>
public sealed class DailyTimeData
{
    public int Hours;
    public int Minutes;
    public int Seconds;

    public DailyTimeData() { }

    public DailyTimeData(int hours, int minutes, int seconds) => (Hours, Minutes, Seconds) = (hours, minutes, seconds);

    public TimeSpan ToTimeOfDay() => new(Hours, Minutes, Seconds);

    /// <summary>The next moment at which the clock shows this time; now, when it shows it.</summary>
    public DateTime GetNext() => GetNext(Time.LocalNow);

    public DateTime GetNext(DateTime now)
    {
        var timeOfDay = ToTimeOfDay();
        var today = now.Date + timeOfDay;
        return now.TimeOfDay <= timeOfDay ? today : today.AddDays(1);
    }
}
