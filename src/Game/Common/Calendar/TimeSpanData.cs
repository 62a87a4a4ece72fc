namespace Dova.Common.TimeSpanExtensions;

/// <summary>A duration as people write it. The parts add up, whatever their size or sign.</summary>
public sealed class TimeSpanData
{
    public int Days;
    public int Hours;
    public int Minutes;
    public int Seconds;

    public TimeSpanData() { }

    public TimeSpanData(int days, int hours, int minutes, int seconds) => (Days, Hours, Minutes, Seconds) = (days, hours, minutes, seconds);

    public static implicit operator TimeSpan(TimeSpanData data) => data.ToTimeSpan();

    public TimeSpan ToTimeSpan() => new(Days, Hours, Minutes, Seconds);
}
