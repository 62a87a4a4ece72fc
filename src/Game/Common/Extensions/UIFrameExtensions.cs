using Dova.Engine.Tasks;
using Panto;

namespace Dova.Common.PantoExtensions;

public static class UIFrameExtensions
{
    /// <summary>Ends when the current window, if it is of that type, has gone. A later window of the type doesn't count.</summary>
    public static async Task WaitWhileWindowIsVisibleAsync<T>(this UIFrame uiFrame, CancellationToken cancellationToken = default)
        where T : IWindow
    {
        if (uiFrame.CurrentWindow is not T window)
            return;
        while (window.IsVisible && !cancellationToken.IsCancellationRequested)
            await Wait.NextFrame(cancellationToken);
    }
}
