using Dova.Engine;
using Dova.Engine.Physics;

namespace Dova.Core;

/// <summary>The layers of the game, by the names that masks use.</summary>
public static class GameLayers
{
    public const int Default = 0;
    public const int Car = 3;

    /// <summary>What wheels roll on.</summary>
    public const int Road = 4;

    /// <summary>What stands in the way.</summary>
    public const int Obstacle = 5;

    /// <summary>Volumes that only notice cars.</summary>
    public const int Trigger = 6;

    /// <summary>Pieces of broken things.</summary>
    public const int Debris = 7;

    /// <summary>The limbs of a thrown rider.</summary>
    public const int Ragdoll = 12;

    /// <summary>What keeps thrown riders on the road; cars are held by their track.</summary>
    public const int Rail = 13;

    /// <summary>Models that are filmed for the interface.</summary>
    public const int Preview = 20;

    /// <summary>What is left of something that burst. It gets in nobody's way.</summary>
    public const int Shards = 16;

    [RunAtStart(StartMoment.BeforeFirstScene)]
    public static void Register()
    {
        Layers.Name(Car, "Car");
        Layers.Name(Road, "Road");
        Layers.Name(Obstacle, "Obstacle");
        Layers.Name(Trigger, "Trigger");
        Layers.Name(Debris, "Debris");
        Layers.Name(Ragdoll, "Ragdoll");
        Layers.Name(Rail, "Rail");
        Layers.Name(Preview, "Preview");
        Layers.Name(Shards, "Shards");
        // Obstacles stand or are moved; only their pieces fall. A car in the traffic would be looked over with all the road below it.
        PhysicsWorld.SetLayersTouch(Obstacle, Road, false);
        PhysicsWorld.SetLayersTouch(Shards, Car, false);
        PhysicsWorld.SetLayersTouch(Shards, Obstacle, false);
        PhysicsWorld.SetLayersTouch(Shards, Shards, false);
        for (var layer = 0; layer < 32; layer++)
        {
            PhysicsWorld.SetLayersTouch(Trigger, layer, layer == Car);
            PhysicsWorld.SetLayersTouch(Ragdoll, layer, layer is Road or Rail or Obstacle);
            PhysicsWorld.SetLayersTouch(Rail, layer, layer == Ragdoll);
        }
    }
}
