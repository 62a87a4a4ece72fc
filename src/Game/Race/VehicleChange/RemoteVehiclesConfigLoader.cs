/*
 * Writes the remote vehicle settings into the game's live config objects. LoadRemoteData first
 * copies the chosen override set over its targets, then replaces the unlock restrictions of the
 * vehicles and skins that are named. GetDefaultConfig builds data of the same shape from the
 * restrictions in force when it is called. ApplyConfigOverride is public, so a set can also be
 * applied by its id alone.
 */
using Brimlo;
using Dova.Common;
using Dova.Core.Cars;
using Dova.Restrictions;
using Dova.Vehicles;

namespace Dova.Remote;

/// <summary>The section "Vehicles" of the remote configuration. A restriction that is given as null is lifted.</summary>
public sealed class RemoteVehiclesConfigData
{
    /// <summary>One of the sets of <see cref="RemoteConfig"/>.</summary>
    public string? OverrideConfigId;
    /// <summary>
    /// If the whole dictionary is null, no vehicle's restriction changes; otherwise only the listed
    /// types are touched.
    /// </summary>
    public Dictionary<VehicleType, IRestriction?>? VehiclesRestrictions;
    public Dictionary<string, IRestriction?>? SkinsRestrictions;
}

public sealed class RemoteVehiclesConfigLoader(RemoteConfig remoteConfig, VehiclesDataManager vehicles, VehiclesSkinsDataManager vehiclesSkins)
    : RemoteConfigLoader<RemoteVehiclesConfigData>, IRemoteVehiclesConfigDebugger
{
    public override string? DataSource => Zalbo.gameConfig.Vehicles;

    public string? AppliedConfigId { get; private set; }

    public IReadOnlyList<VehiclesConfigOverrideData> VehiclesConfigsOverridesData => remoteConfig.VehiclesRigsConfigsOverrides;

    /// <summary>What an earlier set has written is not undone.</summary>
    public void ApplyConfigOverride(string? id)
    {
        // A null, empty or unknown id gives no set: AppliedConfigId then becomes null and nothing
        // is copied.
        var set = string.IsNullOrEmpty(id) ? null : VehiclesConfigsOverridesData.FirstOrDefault(other => other.Id == id);
        AppliedConfigId = set?.Id;
        if (set?.TrackPhysicsConfigOverride is { } physics)
            physics.CopyTo.ReflectionCopyFrom(physics.CopyFrom);
        foreach (var rig in set?.VehicleRigConfigsOverrides ?? [])
            rig.CopyTo.ReflectionCopyFrom(rig.CopyFrom);
    }

    protected override RemoteVehiclesConfigData GetDefaultConfig() => new()
    {
        OverrideConfigId = "",
        VehiclesRestrictions = vehicles.Data.ToDictionary(vehicle => vehicle.Key, vehicle => vehicle.Value.Config.UnlockRestriction),
        SkinsRestrictions = vehiclesSkins.Skins.ToDictionary(skin => skin.Key, skin => skin.Value.Config.UnlockRestriction),
    };

    protected override void LoadRemoteData(RemoteVehiclesConfigData remote)
    {
        ApplyConfigOverride(remote.OverrideConfigId);
        // A type that has no data here is skipped, because the assignment after ?. doesn't run on
        // null.
        foreach (var (type, restriction) in remote.VehiclesRestrictions ?? [])
            vehicles.Data.GetValueOrDefault(type)?.Config.UnlockRestriction = restriction;
        foreach (var (id, restriction) in remote.SkinsRestrictions ?? [])
            vehiclesSkins.Skins.GetValueOrDefault(id)?.Config.UnlockRestriction = restriction;
    }
}
