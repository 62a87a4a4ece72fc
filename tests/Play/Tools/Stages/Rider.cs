/*
 * Drives a rigid body along TestRoad in fixed steps, by forces and torques except for the jump
 * back near the end. Each step rolls two wheels, pushes the body towards a point 12 ahead on the
 * middle line and turns it that way. Roll counts the wheels that touch, so the count must be
 * zeroed before it and read after it.
 */
using Dova.Engine;
using Dova.Engine.Physics;

namespace Dova.Play.Stages;

/// <summary>A stand-in for a bike: two sprung wheels on rays, and for a bot four spheres swept along the road ahead.</summary>
public sealed class Rider : Component
{
    const float Speed = 30;
    const float RestLength = 1.2f;
    static readonly LayerMask Road = LayerMask.OfLayer(TestRoad.RoadLayer);
    static readonly LayerMask Obstacles = LayerMask.OfLayer(TestRoad.ObstacleLayer);

    public bool LooksAhead;

    readonly SphereSweep[] sweeps = new SphereSweep[4];
    readonly RaycastHit[] seen = new RaycastHit[4];
    RigidBody body = null!;
    float secondsOnRoad;
    int wheelsOnRoad;

    protected override void OnCreate() => body = GetComponent<RigidBody>()!;

    protected override void OnFixedUpdate()
    {
        var position = body.Position;
        if (position.Z > TestRoad.Length - 100)
        {
            body.Position = TestRoad.Middle(20) + new Vector3(0, 1, 0);
            return;
        }
        wheelsOnRoad = 0;
        Roll(new Vector3(0, 0, 0.7f));
        Roll(new Vector3(0, 0, -0.7f));
        secondsOnRoad = wheelsOnRoad > 0 ? secondsOnRoad + Time.DeltaTime : 0;
        // Half a second of unbroken contact is needed before the cheaper collision mode; one step
        // without a wheel on the road starts the count again.
        body.CollisionDetection = secondsOnRoad > 0.5f ? CollisionDetection.Discrete : CollisionDetection.Continuous;
        var way = Vector3.Normalize(TestRoad.Middle(position.Z + 12) - position);
        var change = (way * Speed - body.Velocity) * 3;
        // Height is left to gravity and the wheels.
        body.AddForce(change with { Y = 0 }, ForceMode.Acceleration);
        Straighten(way);
        if (LooksAhead)
            LookAhead(position);
    }

    void Roll(Vector3 wheel)
    {
        var from = Transform.TransformPoint(wheel);
        var up = Transform.Up;
        if (!PhysicsWorld.Raycast(from, -up, RestLength, Road, out var hit))
            return;
        wheelsOnRoad++;
        // A spring with damping: with the road 1.0 away the push is 0.2 * 60 = 12, less 6 for each
        // unit of speed along up.
        var push = (RestLength - hit.Distance) * 60 - Vector3.Dot(up, body.GetPointVelocity(hit.Point)) * 6;
        body.AddForceAtPosition(up * push, hit.Point, ForceMode.Acceleration);
    }

    void Straighten(Vector3 way)
    {
        var turn = Rotations.Look(way) * Quaternion.Conjugate(body.Rotation);
        // A quaternion and its negative are the same rotation; the one with positive W turns the
        // shorter way.
        if (turn.W < 0)
            turn = -turn;
        body.AddTorque(new Vector3(turn.X, turn.Y, turn.Z) * 120 - body.AngularVelocity * 14, ForceMode.Acceleration);
    }

    void LookAhead(Vector3 position)
    {
        var from = position + new Vector3(0, 1.3f, 0);
        for (var i = 0; i < sweeps.Length; i++)
        {
            var to = TestRoad.Middle(position.Z + (i + 1) * 7.5f) + new Vector3(0, 1.6f, 0);
            // The sweeps form a chain, each starting where the last ended, to 7.5, 15, 22.5 and 30
            // ahead.
            sweeps[i] = new SphereSweep(from, 1.3f, to - from, Vector3.Distance(from, to));
            from = to;
        }
        PhysicsWorld.SphereCast(sweeps, seen, 1, Obstacles);
    }
}
