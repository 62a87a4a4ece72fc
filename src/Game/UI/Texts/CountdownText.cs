using Dova.Engine;
using Dova.Localization;

namespace Dova.UI.Components;

/// <summary>Writes the time that is left: 2d 5h, 23:14:05, 4:09.</summary>
[Companion(typeof(LocalizedText))]
public sealed class CountdownText : Component
{
    long shown = -1;

    /// <summary>A local time to count down to by itself.</summary>
    public DateTime? End { get; set; }

    public static LocalizedString Format(TimeSpan left) => left switch
    {
        { Days: > 0 } => new("time.days", left.Days, left.Hours),
        { Hours: > 0 } => new("time.clock", $"{left.Hours}:{left.Minutes:00}:{left.Seconds:00}"),
        _ => new("time.clock", $"{left.Minutes}:{left.Seconds:00}"),
    };

    /// <summary>A second that has begun counts, so that zero means that the time is up.</summary>
    public void Show(double seconds)
    {
        var whole = seconds > 0 ? (long)Math.Ceiling(Math.Min(seconds, int.MaxValue)) : 0;
        if (whole == shown)
            return;
        shown = whole;
        GetComponent<LocalizedText>()!.StringReference = Format(TimeSpan.FromSeconds(whole));
    }

    protected override void OnLateUpdate()
    {
        if (End is { } end)
            Show((end - Time.LocalNow).TotalSeconds);
    }
}
