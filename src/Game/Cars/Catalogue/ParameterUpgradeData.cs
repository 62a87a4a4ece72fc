using Vell;

namespace Dova.Vehicles;

/// <summary>One position on an upgrade track.</summary>
/// <param name="MilestoneUpgradeStep">Which step of the milestone is bought next; all of them are at the track's end.</param>
public sealed record UpgradeStepData(
    int Milestone, int MilestoneSteps, int MilestoneUpgradeStep, int Value, int NextValue, int UpgradePrice);

/// <summary>How far one rating of one vehicle has been upgraded.</summary>
public sealed class ParameterUpgradeData
{
    readonly ObservableVariable<UpgradeStepData> stepData = new();
    readonly ObservableVariable<int> upgradeStep = new();
    readonly ObservableVariable<bool> isMaxState = new();

    public ParameterUpgradeData(VehicleUpgradeParameterConfig config)
    {
        Config = config;
        UpgradeSteps = BuildTrack(config);
        SetUpgradeStep(0);
    }

    public VehicleUpgradeParameterConfig Config { get; }

    public UpgradeStepData[] UpgradeSteps { get; }

    public IReadOnlyObservableVariable<UpgradeStepData> StepData => stepData;

    /// <summary>How many steps have been bought.</summary>
    public IReadOnlyObservableVariable<int> UpgradeStep => upgradeStep;

    public IReadOnlyObservableVariable<bool> IsMaxState => isMaxState;

    /// <summary>Whoever hears of one of the three values finds the other two up to date.</summary>
    public void SetUpgradeStep(int step)
    {
        var last = UpgradeSteps.Length - 1;
        step = Math.Clamp(step, 0, last);
        stepData.SetValueWithoutNotification(UpgradeSteps[step]);
        upgradeStep.SetValueWithoutNotification(step);
        isMaxState.SetValueWithoutNotification(step == last);
        stepData.OnChanged();
        upgradeStep.OnChanged();
        isMaxState.OnChanged();
    }

    /// <summary>Paying is up to the caller.</summary>
    public void Upgrade() => SetUpgradeStep(upgradeStep.Value + 1);

    static UpgradeStepData[] BuildTrack(VehicleUpgradeParameterConfig config)
    {
        List<UpgradeStepData> track = [];
        var end = new UpgradeStepData(0, 0, 0, config.BaseValue, config.BaseValue, 0);
        foreach (var (milestone, row) in config.Milestones.Index())
            foreach (var (index, step) in row.Steps.Index())
            {
                track.Add(new UpgradeStepData(milestone, row.Steps.Length, index, end.Value, step.Value, step.Price));
                end = new UpgradeStepData(milestone, row.Steps.Length, index + 1, step.Value, step.Value, 0);
            }
        return [.. track, end];
    }
}
