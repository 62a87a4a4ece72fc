namespace Dova.Engine.Tasks;

/// <summary>Which clock a delay follows. Real time runs on while the game is paused.</summary>
public enum TimeKind { Scaled, Unscaled, Real }

/// <summary>
/// What a task on the main thread can wait for. Each wait ends at its own point of the frame; a cancelled one ends there too,
/// by <see cref="OperationCanceledException"/>. Await each result once.
/// </summary>
public static class Wait
{
    /// <summary>Until the tasks of the next frame are resumed, after its updates.</summary>
    public static ValueTask NextFrame(CancellationToken cancellation = default) =>
        WaitQueue.Add(WaitPoint.Update, cancellation, isNextFrame: true);

    /// <summary>Parts long work into frames, so that the picture goes on moving. Where there is no picture it goes on at once.</summary>
    public static ValueTask NextPicture() => Screen.Visibility == ScreenVisibility.None ? ValueTask.CompletedTask : NextFrame();

    /// <summary>Until the next physics step has been simulated.</summary>
    public static ValueTask NextStep(CancellationToken cancellation = default) => WaitQueue.Add(WaitPoint.Step, cancellation);

    /// <summary>Until the end of the update stage: of this frame, if it is still to come.</summary>
    public static ValueTask EndOfUpdate(CancellationToken cancellation = default) => WaitQueue.Add(WaitPoint.EndOfUpdate, cancellation);

    /// <summary>Until late updates, cameras and layout are done, before destruction and drawing.</summary>
    public static ValueTask EndOfWork(CancellationToken cancellation = default) => WaitQueue.Add(WaitPoint.EndOfWork, cancellation);

    /// <summary>Until the frame has been drawn.</summary>
    public static ValueTask EndOfFrame(CancellationToken cancellation = default) => WaitQueue.Add(WaitPoint.EndOfFrame, cancellation);

    /// <summary>At least this long, and at least until the next frame.</summary>
    public static ValueTask Seconds(double seconds, TimeKind kind = TimeKind.Scaled, CancellationToken cancellation = default) =>
        WaitQueue.AddDelay(seconds, kind, cancellation);

    /// <summary>At least this long in game time, and at least until the next frame.</summary>
    public static ValueTask Seconds(double seconds, CancellationToken cancellation) => Seconds(seconds, TimeKind.Scaled, cancellation);

    /// <summary>Goes on at once when the condition holds already, else in the first frame in which it does.</summary>
    public static ValueTask Until(Func<bool> condition, CancellationToken cancellation = default) =>
        !cancellation.IsCancellationRequested && condition() ? ValueTask.CompletedTask : WaitQueue.AddCondition(condition, cancellation);
}
