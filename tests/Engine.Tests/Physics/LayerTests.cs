/*
 * Tests which layers touch, set either for the whole world through the matrix or for one body
 * through ExcludeLayers. Both ways must take effect in the middle of play, on solid contacts as
 * well as on triggers.
 */
using Dova.Engine.Physics;

namespace Dova.Engine.Tests.Physics;

public sealed class LayerTests : PhysicsScene
{
    [Fact]
    public void Layers_are_switched_for_both_orders_and_read_back()
    {
        Assert.True(PhysicsWorld.DoLayersTouch(3, 31));

        PhysicsWorld.SetLayersTouch(3, 31, false);
        PhysicsWorld.SetLayersTouch(4, 4, false);

        Assert.False(PhysicsWorld.DoLayersTouch(31, 3));
        Assert.False(PhysicsWorld.DoLayersTouch(4, 4));
        Assert.True(PhysicsWorld.DoLayersTouch(3, 4));
        PhysicsWorld.SetLayersTouch(31, 3, true);
        Assert.True(PhysicsWorld.DoLayersTouch(3, 31));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Separated_in_play_a_resting_box_falls_through_and_triggers_fall_silent(bool byMatrix)
    {
        PhysicsWorld.Gravity = new Vector3(0, -10, 0);
        Block(new Vector3(0, -1, 0), new Vector3(10, 1, 10), layer: 5);
        var trigger = Block(new Vector3(0, -20, 0), new Vector3(10, 1, 10), isTrigger: true, layer: 5).Owner.AddComponent<Witness>();
        var body = Body(Vector3.Zero);
        RunSteps(200);
        // The box has to be asleep before the layers change, so that the change itself must wake
        // it.
        Assert.True(body.IsSleeping);

        if (byMatrix)
            PhysicsWorld.SetLayersTouch(0, 5, false);
        else
            body.ExcludeLayers = LayerMask.OfLayer(5);
        RunSteps(200);

        // 200 steps are 4 s, a fall of about 80 units. The box therefore passes the trigger at
        // -20, which shares the floor's layer and must hear nothing.
        Assert.True(body.Position.Y < -40);
        Assert.Empty(trigger.Heard);
    }
}
