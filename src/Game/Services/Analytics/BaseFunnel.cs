/*
 * Reports progress along a configured list of steps to Zalbo, as tutorial steps of base_funnel.
 * Load builds the lookup and reads the last reported index and the eligibility; Track then lets a
 * step through if its index is higher than the last. Until Load has run, isEligible is false and
 * Track does nothing.
 */
using Brimlo;
using Dova.Core.Levels;
using Dova.Engine;

namespace Dova.Analytics;

/// <summary>Reports each step of a new player's way once, and only forwards. It is kept in the preferences, apart from the save.</summary>
sealed class BaseFunnel(AnalyticsConfig config, ILevelProgress levels)
{
    const string FunnelEventName = "base_funnel";
    const string FunnelStepIndexSaveKey = "AnalyticsFunnelStepIndex", FunnelEligibleSaveKey = "AnalyticsFunnelEligible";

    readonly Dictionary<string, FunnelStepData> funnelStepsMap = [];
    bool isEligible;
    int lastTrackedFunnelStepIndex;

    public int CurrentLevelNumber { get; set; }

    public void Load()
    {
        lastTrackedFunnelStepIndex = Preferences.GetInt(FunnelStepIndexSaveKey);
        funnelStepsMap.Clear();
        // Step indexes start at 1, so a last index of 0 lets the first step through. Incomplete
        // entries are left out but still use up a number, and of two entries with one EventId the
        // later wins. Progress is saved as an index, so reordering the list shifts what it points
        // to.
        foreach (var (index, step) in config.FunnelSteps.Index())
            if (!string.IsNullOrEmpty(step.EventId) && !string.IsNullOrEmpty(step.StepName))
                funnelStepsMap[step.EventId] = new FunnelStepData(step.StepName, index + 1);
        // Decided once and then kept: a player with no completed level gets 1 and stays eligible
        // as levels are completed, and others get 0.
        if (!Preferences.HasKey(FunnelEligibleSaveKey))
            Store(FunnelEligibleSaveKey, levels.CompletedCount.Value == 0 ? 1 : 0);
        isEligible = Preferences.GetInt(FunnelEligibleSaveKey) == 1;
    }

    public void Reset()
    {
        Preferences.DeleteKey(FunnelStepIndexSaveKey);
        Preferences.DeleteKey(FunnelEligibleSaveKey);
        // Judges eligibility anew, so a player who has completed levels by now drops out of the
        // funnel.
        Load();
    }

    public void Track(string what)
    {
        // In level 2, LevelStarted is looked up as LevelStarted_2. Once step 5 is reported, step 4
        // is refused even if it happens later.
        if (!isEligible || !funnelStepsMap.TryGetValue($"{what}_{CurrentLevelNumber}", out var step) || step.StepIndex <= lastTrackedFunnelStepIndex)
            return;
        Zalbo.trackTutorialStep(FunnelEventName, step.StepName);
        Logger.Log("TrackFunnel", step.StepName);
        lastTrackedFunnelStepIndex = step.StepIndex;
        Store(FunnelStepIndexSaveKey, step.StepIndex);
    }

    static void Store(string key, int value)
    {
        Preferences.SetInt(key, value);
        Preferences.Flush();
    }

    readonly record struct FunnelStepData(string StepName, int StepIndex);
}
