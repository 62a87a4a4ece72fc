/*
 * Replays the step that the last completed level made on the unlock roadmap, then closes the
 * screen. OnEnable sets the items to one level fewer than are completed and hands the one in
 * progress to StepAndCloseAsync, which waits, moves that item to the true count, lets Fill glide
 * after it and executes Close. Skip only sets isSkipped, which WaitUnlessSkipped polls and clears,
 * so a press shortens a delay but not the fill. OnDisable releases the subscriptions and cancels
 * the token that the waits of the step share.
 */
using Dova.Analytics;
using Dova.Common;
using Dova.Core.Levels;
using Dova.Engine;
using Dova.Engine.Injection;
using Dova.Engine.Tasks;
using Dova.Engine.Tweening;
using Dova.Vehicles;
using Panto;
using Vell;

namespace Dova.UnlockRoadmap;

/// <summary>Moves the bar to the next unlock on by the race just ridden, and closes by itself.</summary>
public sealed class UnlockRoadmapScreenViewModel : ViewModel
{
    /// <summary>Seconds in which the bar fills a step. No skipping cuts that short.</summary>
    public const float ProgressFillTime = 0.5f;

    const string Placement = "unlock_roadmap_screen";

    [Inject] readonly UnlockRoadmapController roadmapController = null!;
    [Inject] readonly LevelsDataManager levelsDataManager = null!;
    [Inject] readonly UIFrame uiFrame = null!;
    [Inject] readonly AnalyticsService analytics = null!;

    readonly Subscriptions subscriptions = new();
    CancellationTokenSource? activityCts;
    bool isSkipped;

    /// <summary>Seconds before the step, after it, and after a step that unlocks.</summary>
    public float ProgressChangeDelay { get; set; }

    public float AutoContinueDelay { get; set; }
    public float AutoContinueDelayOnUnlock { get; set; }

    public ObservableVariable<UnlockRoadmapItemViewModel?> PrevProgressItem { get; } = new();
    public ObservableVariable<UnlockRoadmapItemViewModel?> CurrentProgressItem { get; } = new();
    public ObservableVariable<UnlockRoadmapItemViewModel?> NextProgressItem { get; } = new();
    public IReadOnlyObservableCollection<UnlockRoadmapItemViewModel> ProgressItems => roadmapController.RoadmapItems;

    /// <summary>The current item's progress as it is shown, which glides.</summary>
    public ObservableVariable<float> Fill { get; } = new(0);

    public ObservableEvent Stepped { get; } = new();

    public ObservableVariable<SceneObject?> PreviewTemplate { get; } = new();
    public ObservableVariable<IViewModel> PreviewViewModel { get; } = new(new VehiclePreviewViewModel { PlayAnimations = { Value = false } });

    public ObservableCommand Close { get; } = new();
    public ObservableCommand Skip { get; } = new();

    protected override void OnEnable()
    {
        List<UnlockRoadmapItemViewModel> items = [.. ProgressItems];
        // With 12 levels completed the items stand at 11 here, and the step later takes the
        // current one to 12.
        foreach (var item in items)
            item.UpdateProgress(levelsDataManager.CompletedCount.Value - 1);
        // FindIndex gives -1 if no item is in progress; ElementAtOrDefault then gives null, as it
        // does for a neighbour beyond either end, and the screen closes without a step.
        var index = items.FindIndex(item => item.IsInProgress.Value);
        var current = items.ElementAtOrDefault(index);
        CurrentProgressItem.Value = current;
        if (current != null)
        {
            (PrevProgressItem.Value, NextProgressItem.Value) = (items.ElementAtOrDefault(index - 1), items.ElementAtOrDefault(index + 1));
            Fill.Value = current.Progress.Value;
            PreviewTemplate.Value = current.Preview.Value.Load()?.Owner;
        }
        // The step ends with Close.Execute, so this handler has to be in place before it starts.
        subscriptions.On(Close, () => uiFrame.HideWindow<UnlockRoadmapScreen>().Execute());
        // A press during the last fill is taken by no wait and would otherwise cut the first delay
        // of the next showing.
        isSkipped = false;
        subscriptions.On(Skip, () => isSkipped = true);
        activityCts = new CancellationTokenSource();
        StepAndCloseAsync(current, activityCts.Token).Forget(this);
        analytics.TrackScreen(Placement);
    }

    protected override void OnDisable()
    {
        subscriptions.Release();
        activityCts.SafeCancelAndDispose();
        activityCts = null;
    }

    async Task StepAndCloseAsync(UnlockRoadmapItemViewModel? item, CancellationToken cancellation)
    {
        // A window can't be closed while it is still being opened.
        await Wait.NextFrame(cancellation);
        if (item != null)
        {
            await WaitUnlessSkipped(ProgressChangeDelay, cancellation);
            item.UpdateProgress(levelsDataManager.CompletedCount.Value);
            Stepped.Raise();
            // The item already has its new progress; Fill still holds the old one and is tweened
            // from there.
            var filling = Tween.To(() => Fill.Value, part => Fill.Value = part, item.Progress.Value, ProgressFillTime).SetUnscaled();
            // Runs alongside the fill: a delay of 2 seconds ends after 2, while one of 0.2 still
            // waits for the 0.5 of the fill below.
            await WaitUnlessSkipped(item.IsUnlocked.Value ? AutoContinueDelayOnUnlock : AutoContinueDelay, cancellation);
            await Wait.Until(() => !filling.IsPlaying, cancellation);
        }
        Close.Execute();
    }

    async Task WaitUnlessSkipped(float seconds, CancellationToken cancellation)
    {
        var end = Time.Now + seconds;
        await Wait.Until(() => isSkipped || Time.Now >= end, cancellation);
        // One press ends one wait, so the delay after the step needs a press of its own.
        isSkipped = false;
    }
}
