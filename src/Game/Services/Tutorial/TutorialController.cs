using Dova.Analytics;
using Dova.Engine;
using Dova.Engine.Injection;
using Dova.Persistence;
using Dova.Restrictions;

namespace Dova.Tutorial;

public enum TutorialRaceState { Initialized, Started, Finished, Idle }

/// <summary>Runs the tutorials that are due, one at a time. Only success is saved: an interrupted one begins anew.</summary>
public sealed class TutorialController(TutorialsConfig config, IResolver resolver, AnalyticsService analytics) : ISavable, IInitializable
{
    readonly HashSet<string> completedTutorials = [];
    RestrictionsProcessor restrictions = null!;
    TutorialData? activeTutorialData;
    ITutorialFlowController? activeTutorialFlowController;

    public bool IsActive => activeTutorialFlowController != null;
    public string? ActiveTutorialId => activeTutorialData?.Id;
    public TutorialRaceState RaceState { get; private set; } = TutorialRaceState.Idle;

    /// <summary>Not in the constructor: two of the restrictions ask this controller.</summary>
    public void Initialize() => restrictions = resolver.Resolve<RestrictionsProcessor>();

    public bool IsTutorialCompleted(string? tutorialId) => !string.IsNullOrEmpty(tutorialId) && completedTutorials.Contains(tutorialId);

    public void Reset() => completedTutorials.Clear();

    public void UpdateRaceState(TutorialRaceState newState) => RaceState = newState;

    public void TrackTutorialStep(string? stepName)
    {
        if (activeTutorialData != null && !string.IsNullOrEmpty(stepName))
            analytics.TrackTutorialStep(activeTutorialData.Id, stepName);
    }

    public void ActivateNextTutorial(string? skipTutorial = null)
    {
        if (IsActive || Array.Find(config.Tutorials, tutorial => tutorial.Id != skipTutorial && IsDue(tutorial)) is not { } next)
            return;
        Log.Info($"Activate tutorial {next.Id}");
        var flow = next.TutorialAsset.Create();
        resolver.Inject(flow);
        // Both before it runs: a flow may end inside this call.
        (activeTutorialData, activeTutorialFlowController) = (next, flow);
        flow.Run(OnFinished);
    }

    public void Load(SaveData saveData)
    {
        if (saveData.Tutorial.Completed?.ToArray() is not { } saved)
            return;
        completedTutorials.Clear();
        completedTutorials.UnionWith(saved.Where(id => !string.IsNullOrEmpty(id)));
    }

    public void Save(ref SaveData saveData) => saveData.Tutorial.Completed = [.. completedTutorials];

    bool IsDue(TutorialData tutorial) =>
        tutorial.IsEnabled && !IsTutorialCompleted(tutorial.Id) && restrictions.IsPassed(tutorial.Restrictions);

    void OnFinished(bool success)
    {
        var (id, flow) = (ActiveTutorialId, activeTutorialFlowController);
        Log.Info($"Finish tutorial {id}, success:{success}");
        if (success && !string.IsNullOrEmpty(id))
        {
            completedTutorials.Add(id);
            analytics.TrackTutorialCompleted(id);
        }
        (activeTutorialData, activeTutorialFlowController) = (null, null);
        flow?.Dispose();
        ActivateNextTutorial(success ? null : id);
    }
}
