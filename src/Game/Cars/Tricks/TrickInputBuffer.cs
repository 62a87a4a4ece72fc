/*
 * Stamps each wish with its time in Push and checks its age only in Dequeue, so stale ones stay
 * queued until then.
 */
using Dova.Engine;
using Dova.Inputs;

namespace Dova.Core.Cars;

/// <summary>Wishes for tricks, oldest first, each kept for so many seconds.</summary>
public sealed class TrickInputBuffer(float bufferDuration)
{
    readonly Queue<(SwipeDirection Direction, double Time)> queue = new(capacity: 8);

    public void Push(SwipeDirection direction) => queue.Enqueue((direction, Time.Now));

    public SwipeDirection? Dequeue()
    {
        // With a duration of 0.3, wishes aged 0.5 and 0.2 seconds give the second.
        while (queue.TryDequeue(out var oldest))
            if (Time.Now - oldest.Time <= bufferDuration)
                return oldest.Direction;
        return null;
    }

    public void Clear() => queue.Clear();
}
