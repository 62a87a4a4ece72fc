using System.Collections.Concurrent;

namespace Dova.Engine.Tasks;

/// <summary>
/// Brings work of other threads to the main thread, where it runs at the start of the next frame, and logs what forgotten
/// tasks throw.
/// </summary>
public sealed class MainThread : SynchronizationContext
{
    static readonly MainThread Context = new();
    static readonly ConcurrentQueue<(SendOrPostCallback Call, object? State)> Posted = new();
    static int threadId;

    /// <summary>Whether the caller is on the thread that runs the frames.</summary>
    public static bool IsCurrent => Environment.CurrentManagedThreadId == threadId;

    /// <summary>Runs the call on the main thread, soon.</summary>
    public static void Run(Action call) => Posted.Enqueue((static state => ((Action)state!)(), call));

    public override void Post(SendOrPostCallback d, object? state) => Posted.Enqueue((d, state));

    public override void Send(SendOrPostCallback d, object? state)
    {
        if (IsCurrent)
        {
            d(state);
            return;
        }
        using var done = new ManualResetEventSlim();
        Posted.Enqueue((_ =>
        {
            try
            {
                d(state);
            }
            finally
            {
                done.Set();
            }
        }, null));
        done.Wait();
    }

    public override SynchronizationContext CreateCopy() => this;

    /// <summary>Makes the calling thread the main thread.</summary>
    internal static void Install()
    {
        threadId = Environment.CurrentManagedThreadId;
        if (Current != Context)
            SetSynchronizationContext(Context);
    }

    internal static void RunPosted()
    {
        // What is posted meanwhile waits for the next call, and after the program's end for ever.
        for (var count = Posted.Count; count > 0 && !App.HasQuit && Posted.TryDequeue(out var work); count--)
            try
            {
                work.Call(work.State);
            }
            catch (OperationCanceledException)
            {
            }
            catch (Exception e)
            {
                Log.Exception(e);
            }
    }

    internal static void Reset() => Posted.Clear();
}
