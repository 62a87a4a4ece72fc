namespace Dova.Engine;

/// <summary>Work that may have to wait for a device. It is done in order on another thread, so that no frame waits with it.</summary>
public sealed class BackgroundWork
{
    readonly Lock gate = new();
    Task last = Task.CompletedTask;

    BackgroundWork() => AppDomain.CurrentDomain.ProcessExit += (_, _) => Finish(TimeSpan.FromSeconds(2));

    /// <summary>Files that are written while the game goes on. The program doesn't end before they are.</summary>
    public static BackgroundWork Disk { get; } = new();

    /// <summary>A terminal may be held by its user, or gone.</summary>
    internal static BackgroundWork Terminal { get; } = new();

    /// <summary>Does it after everything that was added before.</summary>
    public void Add(Action work)
    {
        lock (gate)
            last = last.ContinueWith(_ => work(), CancellationToken.None, TaskContinuationOptions.None, TaskScheduler.Default);
    }

    /// <summary>Waits until all is done that was added so far, or until patience ends.</summary>
    public void Finish(TimeSpan? patience = null)
    {
        Task added;
        lock (gate)
            added = last;
        Task.WaitAny([added], patience ?? Timeout.InfiniteTimeSpan);
    }
}
