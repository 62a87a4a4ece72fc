using Brimlo;
using Dova.Commands;
using Dova.Engine.Tasks;

namespace Dova.Publishing;

/// <summary>Waits until the publisher's SDK is up, but no longer than a player would: without it the game has its own values.</summary>
public sealed class WaitZalboInitCommand : IAsyncCommand
{
    const double LongestWait = 15;

    public async Task ExecuteAsync()
    {
        using var end = new CancellationTokenSource();
        await Task.WhenAny(Wait.Seconds(LongestWait, end.Token).AsTask(), Wait.Until(() => Zalbo.isInitialized, end.Token).AsTask());
        end.Cancel();
    }
}
