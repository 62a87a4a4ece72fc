using Dova.Engine;
using Dova.GameContent;
using Dova.Vehicles;

namespace Dova.Core.Levels;

/// <summary>The order of levels: the first sequence once, then the other over and over.</summary>
[NeedsItsFile]
public sealed class DoubleSequenceLevelsConfig : Asset, ICheckedContent
{
    [field: Authored] [NotEmpty] public LevelConfig[] BaseSequence { get; set; } = [];
    [field: Authored] public LevelConfig[] MainSequence { get; set; } = [];

    /// <summary>The level that is ridden after so many races.</summary>
    public LevelConfig After(int completed) => completed < BaseSequence.Length ? BaseSequence[completed]
        : MainSequence[(completed - BaseSequence.Length) % MainSequence.Length];

    /// <summary>Neither a level nor its gates ask whether a vehicle is unlocked, so the order has to see to that.</summary>
    public void Check(IContentCheck check)
    {
        var vehicles = check.Resolve<VehiclesDataManager>().Data;
        foreach (var (completed, level) in BaseSequence.Concat(MainSequence).Index())
            foreach (var type in LevelFiles.Load(level.Id).Gates.Select(gate => gate.Vehicle).Append(level.DefaultVehicle).Distinct())
                check.Require(vehicles.GetValueOrDefault(type)?.Config.UnlockRestriction is not LevelPassedRestriction unlock
                    || unlock.LevelNumber <= completed, $"Level {completed + 1}, {level.Id}, needs the {type}, which is still locked.");
    }
}
