using Vell;

namespace Dova.Vehicles;

/// <summary>What the player has made of one vehicle.</summary>
public sealed class VehicleData(VehicleConfig config)
{
    public VehicleConfig Config { get; } = config;

    /// <summary>The upgrade tracks by the ids of their parameters.</summary>
    public IReadOnlyDictionary<string, ParameterUpgradeData> Data { get; } =
        config.UpgradeParameters.ToDictionary(parameter => parameter.ParameterConfig.Id, parameter => new ParameterUpgradeData(parameter));

    /// <summary>From its unlocking until its tab in the garage is opened.</summary>
    public ObservableVariable<bool> IsNew { get; } = new(false);

    public ObservableVariable<bool> ShowAlert { get; } = new(false);

    public ObservableVariable<bool> IsUnlocked { get; } = new(false);

    /// <summary>The one it is ridden in.</summary>
    public ObservableVariable<VehicleSkinData> Skin { get; } = new();

    /// <summary>Every step that was bought counts one.</summary>
    public int CombatPower => Data.Values.Sum(track => track.UpgradeStep.Value);
}
