/*
 * Lets the remote configuration decide whether cars collide, by writing its flag into the physics
 * layer table, inverted, for the flag says ignore and the table says touch.
 */
using Brimlo;
using Dova.Core;
using Dova.Engine.Physics;

namespace Dova.Remote;

/// <summary>The section "CarPhysics" of the remote configuration.</summary>
public sealed class RemoteCarPhysicsConfigData
{
    /// <summary>Riders pass through each other.</summary>
    public bool IgnoreCarsCollision;
}

public sealed class RemoteCarPhysicsConfigLoader : RemoteConfigLoader<RemoteCarPhysicsConfigData>
{
    public override string? DataSource => Zalbo.gameConfig.CarPhysics;

    /// <summary>
    /// Read from the layer table as it stands, so that the default mirrors the current setting.
    /// </summary>
    protected override RemoteCarPhysicsConfigData GetDefaultConfig() =>
        new() { IgnoreCarsCollision = !PhysicsWorld.DoLayersTouch(GameLayers.Car, GameLayers.Car) };

    protected override void LoadRemoteData(RemoteCarPhysicsConfigData remote) =>
        PhysicsWorld.SetLayersTouch(GameLayers.Car, GameLayers.Car, !remote.IgnoreCarsCollision);
}
