/*
 * Drives the player's car past a thing with a magnet trigger and checks that the thing is pulled
 * to the car, travels with it and returns on Reset.
 */
using Dova.Core;
using Dova.Core.Cars;
using Dova.Core.Levels;
using Dova.Engine;
using Dova.Engine.Physics;
using Dova.Helpers;

namespace Dova.Game.Tests;

public sealed class MagnetFollowTests
{
    [Fact]
    public void A_thing_is_pulled_onto_the_car_rides_with_it_and_can_be_put_back()
    {
        using var game = new TestGame();
        var rig = game.Player.Resolve<VehicleRigController>().ActiveVehicleRig!.Transform;
        var thing = new SceneObject("Thing").Transform;
        var start = thing.Position = rig.Position + rig.Forward * 12;
        var trigger = new SceneObject("Magnet", thing.Owner) { Layer = GameLayers.Trigger };
        trigger.AddComponent<BoxCollider>(box => (box.Size, box.IsTrigger) = (new Vector3(6), true));
        trigger.AddComponent<CarPhysicalTrigger>(cars => cars.checkPlayerCarOnly = true);
        var magnet = trigger.AddComponent<MagnetFollow>(pull => (pull.magnetTarget, pull.followSpeed) = (thing, 2));

        TestGame.Steer(0, 1);
        TestGame.Run(4);

        // The car must be over 20 from the start, so the thing cannot be near it merely because it
        // passed by.
        Assert.True(Vector3.Distance(start, rig.Position) > 20 && Vector3.Distance(thing.Position, rig.Position) < 1);
        magnet.Reset();
        // A few more frames show that the magnet does not pull the thing away again after Reset.
        TestGame.Run(0.1f);
        Assert.Equal(start, thing.Position);
    }
}
