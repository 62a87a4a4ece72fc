using Dova.Engine;

namespace Dova.Common.TimeSpanExtensions;

/// <summary>A time of day on the player's clock.</summary>
public sealed class DailyTimeData
{
    /// <summary>A day, and a little for summer time and travels.</summary>
    static readonly TimeSpan LongestDay = TimeSpan.FromDays(2);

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

    /// <summary>The next moment as it was saved, unless that is more than a day ahead: then it was saved under a wrong clock.</summary>
    public DateTime Restore(DateTime savedNext) => savedNext > Time.LocalNow + LongestDay ? GetNext() : savedNext;
}
