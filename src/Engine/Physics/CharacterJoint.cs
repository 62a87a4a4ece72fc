using Jitter2.Dynamics.Constraints;
using Jitter2.LinearMath;

namespace Dova.Engine.Physics;

/// <summary>
/// Hangs the body on its object on another, at the object's origin, within the angles that a joint of a limb allows. The limb runs
/// along its y axis. The joint holds while both bodies are switched on and this one is dynamic.
/// </summary>
public sealed class CharacterJoint : Component
{
    /// <summary>The library's own value lets limbs drift apart in a crash.</summary>
    const float BallBias = 0.5f;

    /// <summary>Metres. A crash tears further than the solver mends in one step; what is beyond this is taken back by force.</summary>
    const float WidestGap = 0.03f;

    /// <summary>The body nearer to the trunk.</summary>
    public RigidBody ConnectedBody = null!;

    /// <summary>The middle of its range, relative to the connected body.</summary>
    public Quaternion Neutral = Quaternion.Identity;

    /// <summary>Degrees by which it can swing away from the middle.</summary>
    public float SwingLimit = 45;

    /// <summary>Degrees by which it can turn about its own length.</summary>
    public float TwistLimit = 20;

    /// <summary>Swings about its x axis only and doesn't twist: an elbow or a knee.</summary>
    public bool IsHinge;

    readonly List<Constraint> constraints = [];
    RigidBody body = null!;
    BallSocket ball = null!;
    Vector3 anchorInConnected;

    /// <summary>Metres by which the two bodies have come apart at the joint.</summary>
    public float Gap => constraints.Count == 0 ? 0
        : Vector3.Distance(body.Position, ConnectedBody.Position + Vector3.Transform(anchorInConnected, ConnectedBody.Rotation));

    /// <summary>After the simulation, and after the joints nearer to the trunk.</summary>
    internal void Close()
    {
        Vector3 gap = ball.Anchor1 - ball.Anchor2;
        if (gap.Length() > WidestGap)
            body.Simulated.Position += (JVector)(gap - Vectors.ClampLength(gap, WidestGap));
    }

    protected internal override void OnEnable()
    {
        body = GetComponent<RigidBody>()!;
        body.Joints.Add(this);
        ConnectedBody.Joints.Add(this);
        Reconsider();
    }

    protected internal override void OnDisable()
    {
        body.Joints.Remove(this);
        ConnectedBody.Joints.Remove(this);
        Release();
    }

    internal void Reconsider()
    {
        if (!body.IsActiveAndEnabled || body.IsKinematic || !ConnectedBody.IsActiveAndEnabled)
            Release();
        else if (constraints.Count == 0)
            Hold();
    }

    void Hold()
    {
        // Asking for the centres of mass settles them: the anchors are kept relative to them.
        _ = (body.CenterOfMass, ConnectedBody.CenterOfMass);
        anchorInConnected = Vector3.Transform(body.Position - ConnectedBody.Position, Quaternion.Conjugate(ConnectedBody.Rotation));
        PhysicsWorld.Joints.Add(this);
        ball = Create<BallSocket>();
        ball.Initialize(body.Position);
        ball.Bias = BallBias;

        // The library takes the pose at creation as zero.
        var neutral = Quaternion.Normalize(ConnectedBody.Rotation * Neutral);
        body.Simulated.Data.Orientation = neutral;
        if (IsHinge)
        {
            Create<HingeAngle>().Initialize(Vector3.Transform(Vector3.UnitX, neutral), AngularLimit.FromDegree(-SwingLimit, SwingLimit));
        }
        else
        {
            JVector along = Vector3.Transform(Vector3.UnitY, neutral);
            Create<ConeLimit>().Initialize(along, AngularLimit.FromDegree(0, SwingLimit));
            Create<TwistAngle>().Initialize(along, along, AngularLimit.FromDegree(-TwistLimit, TwistLimit));
        }
        body.Simulated.Data.Orientation = body.Rotation;
    }

    T Create<T>() where T : Constraint, new()
    {
        var constraint = body.Simulated.World.CreateConstraint<T>(ConnectedBody.Simulated, body.Simulated);
        constraints.Add(constraint);
        return constraint;
    }

    void Release()
    {
        foreach (var constraint in constraints)
            if (constraint.IsValid)
                constraint.Body1.World.Remove(constraint);
        constraints.Clear();
        PhysicsWorld.Joints.Remove(this);
    }
}
