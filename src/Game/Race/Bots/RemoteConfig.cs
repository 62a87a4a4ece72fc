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

/// <summary>Other settings for the vehicles, under one name.</summary>
public sealed class VehiclesConfigOverrideData
{
    public string Id = "";
    public CarTrackPhysicsConfigOverrideData? TrackPhysicsConfigOverride;
    // public VehicleRigConfigOverrideData[] VehicleRigConfigsOverrides = [];
}

public sealed class CarTrackPhysicsConfigOverrideData
{
    public CarTrackPhysicsConfig? CopyTo;
    public CarTrackPhysicsConfig? CopyFrom;
}
