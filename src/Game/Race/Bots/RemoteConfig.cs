using Dova.CarPhysics;
using Dova.Core.Cars;
using Dova.Engine;

namespace Dova.Remote;

/// <summary>What the game ships for remote sections to choose from by name.</summary>
public sealed class RemoteConfig : Asset
{
    public AIBehaviourConfig[] AIConfigs = [];
    public VehiclesConfigOverrideData[] VehiclesRigsConfigsOverrides = [];
}

/// <summary>Lets developers try the other settings for the vehicles.</summary>
public interface IRemoteVehiclesConfigDebugger
{
    string? AppliedConfigId { get; }

    IReadOnlyList<VehiclesConfigOverrideData> VehiclesConfigsOverridesData { get; }

    void ApplyConfigOverride(string id);
}

/// <summary>Other settings for the vehicles, under one name.</summary>
public sealed class VehiclesConfigOverrideData
{
    public string Id = "";
    public CarTrackPhysicsConfigOverrideData? TrackPhysicsConfigOverride;
    public VehicleRigConfigOverrideData[] VehicleRigConfigsOverrides = [];
}

public sealed class CarTrackPhysicsConfigOverrideData
{
    public CarTrackPhysicsConfig? CopyTo;
    public CarTrackPhysicsConfig? CopyFrom;
}

public sealed class VehicleRigConfigOverrideData
{
    public VehicleRigConfig? CopyTo;
    public VehicleRigConfig? CopyFrom;
}
