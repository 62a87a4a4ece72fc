using Dova.Engine;
using Dova.Engine.Tasks;

namespace Dova.Common.TimeSpanExtensions;

/// <summary>Waits and countdowns by the player's calendar.</summary>
public static class CalendarWait
{
    /// <summary>A wait may last weeks, in which the machine sleeps and its clock is set: it looks at the calendar this often.</summary>
    const double SecondsBetweenLooks = 1;

    /// <summary>Ends when the moment lies in the past; at once, when it does already.</summary>
    public static async Task UntilPast(DateTime moment, CancellationToken cancellation)
    {
        while (Time.LocalNow <= moment)
            await Wait.Seconds(Math.Min(SecondsUntil(moment), SecondsBetweenLooks), TimeKind.Real, cancellation);
    }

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
