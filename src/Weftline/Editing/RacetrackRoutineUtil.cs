using Dova.Engine.Tasks;

namespace Weftline;

/// <summary>Work over several frames. Unlike a task it doesn't begin until it is called, so it can be put together beforehand.</summary>
public delegate Task Routine();

/// <summary>Building blocks for tools that work frame by frame.</summary>
public static class RacetrackRoutineUtil
{
    /// <summary>The second routine begins when the first has ended.</summary>
    public static Routine Then(this Routine first, Routine second) => async () =>
    {
        await first();
        await second();
    };

    /// <summary>The action follows the routine.</summary>
    public static Routine Then(this Routine first, Action action) => first.Then(Do(action));

    /// <summary>Calls the action and ends a frame later.</summary>
    public static Routine Do(Action action) => async () =>
    {
        action();
        await Wait.NextFrame();
    };

    /// <summary>Ends at once.</summary>
    public static Routine EmptyRoutine() => () => Task.CompletedTask;

    /// <summary>Tells the action frame by frame which share of so many real seconds has passed; never 0, and 1 at last.</summary>
    public static Routine LerpUnscaled(float duration, Action<float> action) => async () =>
    {
        for (var elapsed = 0f; elapsed < duration; await Wait.EndOfFrame())
        {
            elapsed += Time.UnscaledDeltaTime;
            action(Math.Clamp(elapsed / duration, 0, 1));
        }
    };
}
