/*
 * Watches the upgrade step of every parameter of every vehicle and fires once for each change.
 */
using Dova.Vehicles;

namespace Dova.Quests;

public sealed class UpgradeVehicleQuestTracker : BaseQuestTracker, IDisposable
{
    /// <summary>
    /// Copied into an array at construction, so that Dispose detaches from the very parameters that
    /// were attached.
    /// </summary>
    readonly ParameterUpgradeData[] parameters;

    public UpgradeVehicleQuestTracker(VehiclesDataManager vehiclesDataManager) : base(QuestType.UpgradeVehicle)
    {
        parameters = [.. vehiclesDataManager.Data.Values.SelectMany(vehicle => vehicle.Data.Values)];
        foreach (var parameter in parameters)
            parameter.UpgradeStep.Changed += OnUpgraded;
    }

    public void Dispose()
    {
        foreach (var parameter in parameters)
            parameter.UpgradeStep.Changed -= OnUpgraded;
    }

    /// <summary>
    /// The new step isn't looked at: any change adds 1.
    /// </summary>
    void OnUpgraded(int step) => FireEvent();
}
