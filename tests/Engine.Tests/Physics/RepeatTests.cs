/*
 * Tests that the simulation is deterministic: the same scene, run twice in one process, must end
 * in exactly the same poses. Tumble resets the app, builds a pen of mixed bodies and kicks them on
 * a fixed schedule; between its two runs other bodies are made and stepped to disturb whatever
 * state might survive the reset.
 */
using Dova.Engine.Physics;

namespace Dova.Engine.Tests.Physics;

public sealed class RepeatTests : PhysicsScene
{
    [Fact]
    public void The_same_start_gives_the_same_end_to_the_last_bit()
    {
        var first = Tumble();
        // Makes sure that the run is worth comparing: nothing has fallen through the floor, whose
        // top is at 0, or flown off.
        Assert.All(first, pose => Assert.InRange(pose.Item1.Y, 0, 30));
        // What was there before must leave no trace.
        for (var i = 0; i < 7; i++)
            Body(new Vector3(i, 3, 0));
        RunSteps(33);

        // The comparison has no tolerance, so one differing bit in a position or rotation fails
        // it.
        Assert.Equal(first, Tumble());
    }

    /// <summary>Ten thousand steps in a pen of boxes, balls and capsules that are kicked around.</summary>
    static List<(Vector3, Quaternion)> Tumble()
    {
        App.Reset();
        Block(new Vector3(0, -1, 0), new Vector3(12, 2, 12));
        for (var side = -1; side <= 1; side += 2)
        {
            Block(new Vector3(6 * side, 5, 0), new Vector3(1, 14, 12));
            Block(new Vector3(0, 5, 6 * side), new Vector3(12, 14, 1));
        }
        var bodies = new List<RigidBody>();
        for (var i = 0; i < 8; i++)
        {
            var owner = new SceneObject("Toy");
            // Integer division and remainder lay out rows of three: i = 5 gives X = 2, Y = 1 + 1 *
            // 1.5 = 2.5 and Z = 1.
            owner.Transform.Position = new Vector3(i % 3 * 2 - 2, 1 + i / 3 * 1.5f, i % 2);
            owner.AddComponent((i % 3) switch
            {
                0 => typeof(BoxCollider),
                1 => typeof(SphereCollider),
                _ => typeof(CapsuleCollider),
            });
            bodies.Add(owner.AddComponent<RigidBody>(body =>
                body.CollisionDetection = i % 4 == 0 ? CollisionDetection.Continuous : CollisionDetection.Discrete));
        }
        for (var step = 0; step < 10_000; step++)
        {
            // Kicks follow from the step number and not from chance, so both runs get the same
            // ones. Step 150 kicks body 3 with (0, 5, -2). They go round all eight bodies and keep
            // them from staying at rest.
            if (step % 50 == 0)
                bodies[step / 50 % 8].AddForce(new Vector3(step % 7 - 3, 5, step % 5 - 2), ForceMode.VelocityChange);
            RunSteps(1);
        }
        return bodies.ConvertAll(body => (body.Position, body.Rotation));
    }
}
