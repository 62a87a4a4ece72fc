using Dova.Common;
using Dova.Core.Levels;
using Dova.Engine;
using Dova.Engine.Injection;
using Dova.Engine.Tasks;
using Dova.Localization;
using Dova.UI;
using Panto;
using Stowa;

namespace Dova.Persistence;

/// <summary>
/// Tells the player of each kind of trouble with his disk, as soon as no load screen hides it: once, and again if it was over for a while.
/// </summary>
public sealed class SaveNotices(UIFrame uiFrame, IViewFactory viewFactory, LevelLoadingLocker loadingLocker) : IInitializable, IDisposable
{
    const float SecondsShown = 9;

    /// <summary>While the disk takes nothing, each try fails anew, every second or so.</summary>
    const double SecondsUntilNews = 60;

    readonly HashSet<string> told = [];
    readonly CancellationTokenSource lifetimeCts = new();
    Task lastNotice = Task.CompletedTask;
    SaveNoticePanel? panel;
    double lastFailure;

    public void Initialize() => JsonSaveHandler.Troubled += Tell;

    public void Dispose()
    {
        JsonSaveHandler.Troubled -= Tell;
        lifetimeCts.SafeCancelAndDispose();
    }

    /// <summary>Shows the text of this key, unless it was told before.</summary>
    public void Tell(string text)
    {
        if (told.Add(text))
            (lastNotice = ShowAsync(lastNotice, text, lifetimeCts.Token)).Forget(this);
    }

    static string TextOf(SaveTrouble trouble) => trouble switch
    {
        SaveTrouble.SetAside => "save.set-aside",
        SaveTrouble.CopyKept => "save.copy-kept",
        _ => "save.not-written",
    };

    void Tell(SaveTrouble trouble) => MainThread.Run(() =>
    {
        var text = TextOf(trouble);
        if (trouble == SaveTrouble.NotWritten)
        {
            if (Time.RealNow - lastFailure > SecondsUntilNews)
                told.Remove(text);
            lastFailure = Time.RealNow;
        }
        Tell(text);
    });

    async Task ShowAsync(Task before, LocalizedString text, CancellationToken token)
    {
        await before;
        await Wait.Until(() => uiFrame.CurrentWindow != null && loadingLocker.WaitUnlockAsync().IsCompleted, token);
        if (panel == null)
            uiFrame.RegisterView(panel = viewFactory.Create<SaveNoticePanel, SaveNoticeViewModel>()!);
        panel.ViewModel!.Text.Value = text;
        await panel.Show();
        await Wait.Seconds(SecondsShown, TimeKind.Unscaled, token);
        await panel.Hide();
    }
}
