using Dova.Engine;
using Dova.Engine.Tasks;

namespace Dova.Common.TimeSpanExtensions;

/// <summary>Waits and countdowns by the player's calendar.</summary>
public static class CalendarWait
{
    /// <summary>A wait may last weeks, in which the machine sleeps and its clock is set: it looks at the calendar this often.</summary>
    const double SecondsBetweenLooks = 1;

    /// <summary>Ends when the moment lies in the past; at once, when it does already.</summary>
    /// <param name="moment">Asked at each look, for the clock may have been set back.</param>
    public static async Task UntilPast(Func<DateTime> moment, CancellationToken cancellation)
    {
        for (var next = moment(); Time.LocalNow <= next; next = moment())
            await Wait.Seconds(Math.Min(SecondsUntil(next), SecondsBetweenLooks), TimeKind.Real, cancellation);
    }

    /// <summary>Ends when the clock was set back to before the moment.</summary>
    public static async Task UntilBefore(DateTime moment, CancellationToken cancellation)
    {
        while (Time.LocalNow > moment)
            await Wait.Seconds(SecondsBetweenLooks, TimeKind.Real, cancellation);
    }

    /// <summary>The end of something that never lasts longer than this: one that lies farther ahead was set under a wrong clock.</summary>
    public static DateTime Within(TimeSpan longest, DateTime end) => end - Time.LocalNow > longest ? Time.LocalNow + longest : end;

    /// <summary>0 for a moment that has passed.</summary>
    public static float SecondsUntil(DateTime moment) => (float)Math.Max(0, (moment - Time.LocalNow).TotalSeconds);

    /// <summary>Calls now and in every frame from now on, until it is cancelled.</summary>
    public static async Task EachFrame(Action tick, CancellationToken cancellation)
    {
        while (true)
        {
            tick();
            await Wait.NextFrame(cancellation);
        }
    }
}
