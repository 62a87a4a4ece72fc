/*
 * Turns one raise of a command or an event into a task. Both public methods only say how to
 * subscribe and unsubscribe; Once does the waiting, and whichever comes first, the raise or the
 * cancellation, removes the handler and completes the task.
 */
using Vell;

namespace Dova.Common.VellExtensions;

/// <summary>Lets a flow wait for the player. The wait takes nothing away from the other listeners.</summary>
public static class ObservableCommandExtensions
{
    /// <summary>
    /// Each call.Invoke makes a new delegate, yet the removal finds the added one, because
    /// delegates with the same target and method are equal.
    /// </summary>
    public static Task WaitForExecuteAsync(this IObservableCommand observableCommand, CancellationToken cancellationToken = default) =>
        Once(call => observableCommand.ExecuteRequested += call.Invoke, call => observableCommand.ExecuteRequested -= call.Invoke,
            cancellationToken);

    public static Task WaitForExecuteAsync(this IObservableEvent observableEvent, CancellationToken cancellationToken = default) =>
        Once(call => observableEvent.Raised += call.Invoke, call => observableEvent.Raised -= call.Invoke, cancellationToken);

    static Task Once(Action<Action> subscribe, Action<Action> unsubscribe, CancellationToken cancellation)
    {
        var completion = new TaskCompletionSource();
        CancellationTokenRegistration registration = default;
        // Declared before it is assigned, since the lambda has to name itself to unsubscribe.
        Action handler = null!;
        handler = () =>
        {
            unsubscribe(handler);
            registration.Unregister();
            completion.TrySetResult();
        };
        subscribe(handler);
        registration = cancellation.Register(() =>
        {
            unsubscribe(handler);
            completion.TrySetCanceled(cancellation);
        });
        return completion.Task;
    }
}
