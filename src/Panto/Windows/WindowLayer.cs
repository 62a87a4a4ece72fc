/*
 * Turns requests to show and hide windows into moves between a queue and a stack. ShowView queues
 * a request or passes it through ShowInForeground to ShowWindow, which pushes the entry, fills the
 * window, announces it and shows it. HideView pops the closing window's entry, may trim the
 * history down to a destination, and lets ShowNextWindow send the next entry through ShowWindow
 * again. Between changes CurrentWindow has to match the top of the stack, because HideView pops
 * the top without comparing the two. Pop-ups get their parent and shadow from priorityParaLayer,
 * which may be absent.
 */
using Dova.Engine;
using Vell.Utils;

namespace Panto;

/// <summary>
/// Runs the screens and pop-ups: one window at a time is the current one, those before it form the history, others may wait in a queue.
/// Requests aren't serialised: who needs strict order awaits each.
/// </summary>
public class WindowLayer : Layer<IWindow, WindowShowSettings, WindowHideSettings>
{
    /// <summary>
    /// Comes before the history when a window closes: ShowNextWindow looks here first and leaves
    /// the stack alone while an entry waits.
    /// </summary>
    readonly Queue<WindowHistoryEntry> windowQueue = [];

    /// <summary>The current window's own entry is on top.</summary>
    readonly Stack<WindowHistoryEntry> windowHistory = [];
    /// <summary>
    /// One list, handed out on each read and refilled after a change, so a caller who keeps it will
    /// see its content change later.
    /// </summary>
    readonly List<IWindow> currentPath = [];
    bool currentPathIsDirty;
    [Authored] WindowParaLayer? priorityParaLayer;

    /// <summary>Either window is null when there was or will be none.</summary>
    public delegate void WindowChangeHandler(IWindow? oldWindow, IWindow? newWindow, bool fromBack);

    /// <summary>Hears of an entry that has left the history.</summary>
    public delegate void HistoryEntryDiscardHandler(WindowHistoryEntry discardedEntry);

    /// <summary>
    /// Raised before the new window comes in. <c>fromBack</c> tells that it follows from closing another and not from a request to show it.
    /// </summary>
    public event WindowChangeHandler? CurrentWindowChanged;

    /// <summary>Raised for each window that is skipped on the way back, the latest first.</summary>
    public event HistoryEntryDiscardHandler? HistoryEntryDiscarded;

    /// <summary>Null while none is open.</summary>
    public IWindow? CurrentWindow { get; private set; }

    /// <summary>The windows that led here, the oldest first, and the current one.</summary>
    public IReadOnlyList<IWindow> CurrentPath
    {
        get
        {
            if (!currentPathIsDirty)
                return currentPath;
            currentPathIsDirty = false;
            currentPath.Clear();
            // A stack enumerates the newest first: after pushing A, B and C it yields C, B, A, and
            // Reverse makes that A, B, C.
            currentPath.AddRange(windowHistory.Select(entry => entry.View).Reverse());
            return currentPath;
        }
    }

    public override async Task HideAll()
    {
        SetCurrentWindow(null, fromBack: true);
        var hides = base.HideAll();
        // Cleared before the await, so that a window opened while the hides are still running
        // keeps its entry.
        windowHistory.Clear();
        await hides;
        priorityParaLayer.OrNull()?.RefreshBackground();
    }

    public override void ReparentView(IView view, Transform viewTransform)
    {
        // The error is only logged; such a view is still parented by the base class below.
        if (view is not IWindow)
            Log.Error($"View {viewTransform.Owner.Name} is not a Window!", this);
        if (view is IWindow { IsPopup: true } && priorityParaLayer.IsAlive())
            priorityParaLayer.AddView(viewTransform);
        else
            base.ReparentView(view, viewTransform);
    }

    /// <summary>The queue and the history as they are now.</summary>
    public WindowLayerState GetCurrentState() => new(Freeze(windowQueue), Freeze(windowHistory.Reverse()));

    /// <summary>Replaces the queue and the history, and opens the last window of that.</summary>
    public void SetState(WindowLayerState state)
    {
        windowQueue.Clear();
        windowHistory.Clear();
        foreach (var entry in state.WindowQueue)
        {
            // A waiting window needs neither payload nor view model yet; ShowWindow sets both from
            // the entry's settings when its turn comes.
            PutAway(entry.Window);
            windowQueue.Enqueue(new WindowHistoryEntry(entry.Window, entry.Settings));
        }
        foreach (var entry in state.WindowHistory)
        {
            windowHistory.Push(new WindowHistoryEntry(entry.Window, entry.Settings));
            if (!entry.IsVisible)
            {
                PutAway(entry.Window);
                continue;
            }
            // Windows that stay visible below the top are filled and shown directly, without
            // ShowWindow, so they raise no CurrentWindowChanged of their own.
            entry.Window.SetPayload(entry.Settings.Payload);
            entry.Window.SetViewModel(entry.Settings.ViewModel);
            entry.Window.Show(Transition.Null).RunAndForget();
        }
        // The last entry is taken off again because ShowWindow pushes it itself; left in place, it
        // would be in the history twice.
        if (!windowHistory.TryPop(out var top))
            return;
        // ShowWindow reports CurrentWindow as the old window. With a history of A, B, C, C is
        // popped, B becomes CurrentWindow, and the event tells of a change from B to C.
        if (windowHistory.TryPeek(out var below))
            CurrentWindow = below.View;
        ShowWindow(top, fromBack: false, null).RunAndForget();
    }

    protected override void OnEnable() => ListenToBackground();

    /// <summary>Raises <see cref="CurrentWindowChanged"/>.</summary>
    protected virtual void OnCurrentWindowChanged(IWindow? oldWindow, IWindow? newWindow, bool fromBack) =>
        CurrentWindowChanged?.Invoke(oldWindow, newWindow, fromBack);

    /// <summary>Raises <see cref="HistoryEntryDiscarded"/>.</summary>
    protected virtual void OnHistoryEntryDiscarded(WindowHistoryEntry discardedEntry) => HistoryEntryDiscarded?.Invoke(discardedEntry);

    internal void SetPriorityLayer(WindowParaLayer paraLayer)
    {
        priorityParaLayer = paraLayer;
        ListenToBackground();
    }

    protected override void ProcessViewRegister(IWindow view)
    {
        base.ProcessViewRegister(view);
        view.CloseRequested += OnCloseRequested;
        // Lets the window follow CurrentWindowChanged, from which Window derives its focus;
        // ProcessViewUnregister undoes it with null.
        view.SetLayer(this);
    }

    protected override void ProcessViewUnregister(IWindow view)
    {
        base.ProcessViewUnregister(view);
        view.CloseRequested -= OnCloseRequested;
        view.SetLayer(null);
    }

    protected override Task ShowView(IWindow view, WindowShowSettings settings)
    {
        var entry = new WindowHistoryEntry(view, settings);
        // A request with Enqueue still opens at once when no window is open and none waits.
        // Otherwise it joins the end of the queue, and the returned task is complete long before
        // the window is shown.
        if ((settings.Priority ?? view.WindowPriority) != WindowPriority.Enqueue || CurrentWindow == null && windowQueue.Count == 0)
            return ShowInForeground(entry);
        windowQueue.Enqueue(entry);
        return Task.CompletedTask;
    }

    protected override async Task HideView(IWindow view, WindowHideSettings settings)
    {
        if (view != CurrentWindow)
        {
            Log.Warning($"Hide requested on Window {view.GetType().Name} but that's not the currently open one " +
                $"({CurrentWindow?.GetType().Name ?? "current is null"})! Ignoring request.", this);
            return;
        }
        windowHistory.TryPop(out var hidden);
        // The destination named by the hide request goes before the one stored with the closing
        // window. An empty stack leaves hidden at its default, whose Settings is null, hence the
        // null check.
        if ((settings.DestinationViewType ?? hidden.Settings?.BackDestinationType) is { } destination)
            await RemoveHistoryUntilView(destination);

        // Chosen after the trimming, which can change the top of the history. The entry is only
        // peeked at here; ShowNextWindow takes it out.
        var next = NextEntry();
        // From one pop-up to another the shadow stays.
        if (view.IsPopup && next?.View is not { IsPopup: true })
            priorityParaLayer.OrNull()?.HideBackground();
        // Written into the next entry's own payload, which ShowWindow then hands to its window. An
        // equal key is overwritten: 1 stored under a key becomes 2 if the hide request brings 2.
        // With no next window the values go nowhere.
        if (next is { } receiver)
            foreach (var (key, value) in settings.Payload)
                receiver.Settings.Payload[key] = value;

        var hide = settings.HideTransition ?? view.GetHideTransition(new WindowTransitionData(next?.View));
        var show = settings.ShowTransition ?? next?.View.GetShowTransition(new WindowTransitionData(view));
        var hiding = view.Hide(hide);
        // When the same window comes next, as with a second request for it in the queue, showing
        // it now would cut its way out short. Different windows overlap: one goes while the other
        // comes.
        if (next?.View == view)
            await hiding;
        await Task.WhenAll(hiding, ShowNextWindow(show));
    }

    async Task ShowInForeground(WindowHistoryEntry entry)
    {
        var (window, settings) = entry;
        if (window == CurrentWindow)
            Log.Warning($"[WindowLayer] The requested ({window.GetType().Name}) is already open! This will add a duplicate to the history " +
                "and might cause inconsistent behaviour. It is recommended that if you need to open the same view multiple times " +
                "(eg: when implementing a warning message pop-up), it closes itself upon the player input that triggers the " +
                "continuation of the flow.", this);

        // Stays null for a first window, a pop-up or the window that is already current;
        // ShowWindow then falls back to the transition in the settings, and the widget to its own.
        ITransition? showTransition = null;
        if (CurrentWindow != null && CurrentWindow != window && !window.IsPopup)
        {
            if (CurrentWindow.IsPopup)
            {
                // Awaited, so the new screen doesn't start to come in until the pop-ups have gone.
                await HideAllPopups();
                priorityParaLayer.OrNull()?.HideBackground();
            }
            if (windowHistory.TryPeek(out var left))
            {
                showTransition = settings.ShowTransition ?? window.GetShowTransition(new WindowTransitionData(left.View));
                // Not awaited, so this hide runs alongside the new window's show. The entry stays
                // in the history, which is how closing the new window leads back to it.
                if (left.View.HideOnForegroundLost)
                    left.View.Hide(settings.HideTransition ?? left.View.GetHideTransition(new WindowTransitionData(window))).RunAndForget();
            }
        }
        await ShowWindow(entry, fromBack: false, showTransition);
    }

    Task ShowWindow(WindowHistoryEntry entry, bool fromBack, ITransition? overrideTransition)
    {
        var (window, settings) = entry;
        if (window.IsPopup)
            priorityParaLayer.OrNull()?.ShowBackground();
        // Callers pass an entry that is not on the stack. Pushing before SetCurrentWindow lets a
        // handler that reads CurrentPath find this window at its end.
        windowHistory.Push(entry);
        window.SetPayload(settings.Payload);
        // Stored in the settings that the history entry holds, so a window that is returned to
        // gets the same model again and not a fresh one.
        settings.ViewModel ??= window.GetNewViewModel();
        window.SetViewModel(settings.ViewModel);
        SetCurrentWindow(window, fromBack);
        return window.Show(overrideTransition ?? settings.ShowTransition);
    }

    Task ShowNextWindow(ITransition? overrideTransition)
    {
        // An entry from the history is popped here and pushed back by ShowWindow, so the stack
        // ends as high as it was.
        if (windowQueue.TryDequeue(out var next) || windowHistory.TryPop(out next))
            return ShowWindow(next, fromBack: true, overrideTransition);
        SetCurrentWindow(null, fromBack: true);
        return Task.CompletedTask;
    }

    /// <summary>
    /// Must keep the same order as ShowNextWindow, or HideView would give payload and transitions
    /// to a window other than the one that opens.
    /// </summary>
    WindowHistoryEntry? NextEntry() => windowQueue.TryPeek(out var next) || windowHistory.TryPeek(out next) ? next : null;

    void SetCurrentWindow(IWindow? window, bool fromBack)
    {
        var last = CurrentWindow;
        // Set before the event, so handlers that read CurrentWindow already see the new one.
        CurrentWindow = window;
        currentPathIsDirty = true;
        OnCurrentWindowChanged(last, window, fromBack);
    }

    async Task RemoveHistoryUntilView(Type viewType)
    {
        // An unknown destination leaves the history untouched, and the guard keeps Peek below from
        // meeting an empty stack. With A, B, C and destination A, C and B are removed, and
        // reported in that order once their hides have ended.
        if (!windowHistory.Any(entry => entry.IsOfType(viewType)))
            return;
        List<WindowHistoryEntry> discarded = [];
        while (!windowHistory.Peek().IsOfType(viewType))
            discarded.Add(windowHistory.Pop());
        await Task.WhenAll([.. discarded.Where(entry => entry.View.IsVisible).Select(entry => entry.View.Hide())]);
        foreach (var entry in discarded)
            OnHistoryEntryDiscarded(entry);
    }

    /// <summary>
    /// Takes the unbroken run of pop-ups from the top down to the first screen. Their entries stay
    /// in the history, so they can be returned to.
    /// </summary>
    Task HideAllPopups() => Task.WhenAll([.. windowHistory.TakeWhile(entry => entry.View.IsPopup).Select(entry => entry.View.Hide())]);

    void ListenToBackground()
    {
        if (!priorityParaLayer.IsAlive())
            return;
        // Removing first keeps a single subscription however often OnEnable or SetPriorityLayer
        // leads here; with two, one click would send two close requests.
        priorityParaLayer.BackgroundClicked -= OnBackgroundClicked;
        priorityParaLayer.BackgroundClicked += OnBackgroundClicked;
    }

    void OnBackgroundClicked()
    {
        if (CurrentWindow is { IsPopup: true, CloseOnShadowClick: true })
            uiFrame.CloseCurrentWindow().Execute();
    }

    void OnCloseRequested(IView view) => uiFrame.CloseCurrentWindow().Execute();

    static void PutAway(IWindow window)
    {
        window.Hide(Transition.Null).RunAndForget();
        window.SetPayload(null);
        // Window answers null with a new view model, so the old one is replaced and not merely
        // cleared.
        window.SetViewModel(null);
    }

    /// <summary>Keeps the entries of this moment; whether their windows are visible is read when they are looked at.</summary>
    static IEnumerable<WindowStateEntry> Freeze(IEnumerable<WindowHistoryEntry> entries)
    {
        // Copied at once, while the Select below runs on each enumeration. SetState can therefore
        // clear the queue and the stack and still read a state taken from this layer.
        WindowHistoryEntry[] frozen = [.. entries];
        return frozen.Select(entry => new WindowStateEntry(entry.View, entry.Settings, entry.View.IsVisible));
    }
}

/// <summary>A window and the request that showed it or will show it.</summary>
public readonly record struct WindowHistoryEntry(IWindow View, WindowShowSettings Settings)
{
    /// <summary>
    /// A match on either type is enough for a window to count as the destination.
    /// </summary>
    internal bool IsOfType(Type viewType) => Settings.StubViewType == viewType || Settings.ViewType == viewType;
}

/// <summary>The windows that waited and those that had led to the current one, the oldest first.</summary>
public sealed record WindowLayerState(IEnumerable<WindowStateEntry> WindowQueue, IEnumerable<WindowStateEntry> WindowHistory);

/// <summary>A window of a kept state, with the request that showed it.</summary>
public sealed record WindowStateEntry(IWindow Window, WindowShowSettings Settings, bool IsVisible);
