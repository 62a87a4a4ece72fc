using Dova.Engine;
using Dova.Engine.Canvas2D;
using Dova.Localization;

namespace Dova.Vehicles;

/// <summary>The steps by which one rating of one vehicle rises.</summary>
public sealed class VehicleUpgradeParameterConfig
{
    public UpgradeParameterConfig ParameterConfig = null!;
    public int BaseValue;
    public UpgradeMilestoneConfig[] Milestones = [];
}

/// <summary>A rating that vehicles have.</summary>
public sealed class UpgradeParameterConfig : Asset
{
    public new LocalizedString Name;
    public Sprite? Icon;

    /// <summary>The name of its file. Saves hold it: renaming the file loses the steps that were bought.</summary>
    public string Id => base.Name;
}

/// <summary>A row of steps. Tracks with the same row share its file.</summary>
public sealed class UpgradeMilestoneConfig : Asset
{
    public const int DefaultUpgradeSteps = 5;

    public UpgradeStepConfig[] Steps = new UpgradeStepConfig[DefaultUpgradeSteps];
}

/// <param name="Value">The rating once the step is bought.</param>
/// <param name="Price">In coins.</param>
public readonly record struct UpgradeStepConfig(int Value, int Price);
