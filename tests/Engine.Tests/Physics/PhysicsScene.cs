/*
 * Base of the physics tests: it starts each one from a reset app without gravity, as xUnit builds
 * a new instance per test, and offers helpers to place bodies and fixed blocks, advance time and
 * compare vectors.
 */
using Dova.Engine.Physics;

namespace Dova.Engine.Tests.Physics;

/// <summary>An empty space without gravity, and quick ways to fill it.</summary>
public abstract class PhysicsScene
{
    protected const float Step = 0.02f;

    protected PhysicsScene()
    {
        App.Reset();
        PhysicsWorld.Gravity = Vector3.Zero;
    }

    /// <summary>
    /// One frame lasts exactly one fixed step here. Tests that look between steps call FrameLoop
    /// with shorter frames instead.
    /// </summary>
    protected static void RunSteps(int count) => FrameLoop.RunFrames(count, Step);

    protected static RigidBody Body(Vector3 position, Action<RigidBody>? configure = null, Vector3? size = null)
    {
        var owner = new SceneObject("Body");
        owner.Transform.Position = position;
        owner.AddComponent<BoxCollider>(box => box.Size = size ?? Vector3.One);
        return owner.AddComponent<RigidBody>(body =>
        {
            // Set before configure runs, so a test may still choose its own damping.
            body.AngularDamping = 0;
            configure?.Invoke(body);
        });
    }

    /// <summary>
    /// There is no RigidBody on it, so it stays where it is put, as a wall, floor or trigger.
    /// </summary>
    protected static BoxCollider Block(Vector3 position, Vector3 size, bool isTrigger = false, int layer = 0)
    {
        var owner = new SceneObject(isTrigger ? "Trigger" : "Block") { Layer = layer };
        owner.Transform.Position = position;
        return owner.AddComponent<BoxCollider>(box =>
        {
            box.Size = size;
            box.IsTrigger = isTrigger;
        });
    }

    /// <summary>
    /// Measures the length of the difference, not each axis on its own.
    /// </summary>
    protected static void AssertNear(Vector3 expected, Vector3 actual, float tolerance = 1e-4f) =>
        Assert.True(Vector3.Distance(expected, actual) <= tolerance, $"expected {expected}, got {actual}");
}
