namespace Vell;

static class Seconds
{
    /// <summary>To whole milliseconds, halves away from zero; what no time span holds gives the nearest one.</summary>
    public static TimeSpan ToTimeSpan(float seconds)
    {
        var milliseconds = Math.Round(seconds * 1000.0, MidpointRounding.AwayFromZero);
        return new TimeSpan(long.CreateSaturating(milliseconds * TimeSpan.TicksPerMillisecond));
    }
}
