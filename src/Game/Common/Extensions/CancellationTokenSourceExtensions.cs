namespace Dova.Common;

public static class CancellationTokenSourceExtensions
{
    /// <summary>Cancels and disposes, whatever state the source is in; none at all is fine too.</summary>
    public static void SafeCancelAndDispose(this CancellationTokenSource? cts)
    {
        if (cts == null)
            return;
        try
        {
            if (!cts.IsCancellationRequested)
                cts.Cancel();
        }
        catch (ObjectDisposedException)
        {
            return;
        }
        cts.Dispose();
    }
}
