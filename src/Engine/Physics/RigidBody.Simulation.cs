/*
 * Links the component to its twin in the simulation and carries poses, velocities and mass between
 * them. The twin is made by OnEnable, or earlier when Simulated is first asked for, and is given
 * up in OnDisable. In each step the world calls ApplyForces, runs the simulation and then calls
 * EndStep; ShowBetween and ShowCurrent only pass on to pose. Dynamic bodies take their pose from
 * the twin, while kinematic ones steer the twin to a target.
 */
using JitterBody = Jitter2.Dynamics.RigidBody;
using Jitter2.Dynamics;
using Jitter2.LinearMath;

namespace Dova.Engine.Physics;

// Its life in the simulation.
public sealed partial class RigidBody
{
    static readonly TimeSpan SecondsToSleep = TimeSpan.FromSeconds(0.5);

    readonly List<Collider> colliders = [];
    JitterBody? body;
    LimbTables? tables;
    BodyPose pose = null!;
    Vector3 pendingVelocity;
    Vector3 pendingAngularVelocity;
    /// <summary>
    /// Centre of mass in the object's own coordinates. The twin's position is this point, not the
    /// object's origin, so each crossing between them adds or subtracts the turned centre.
    /// </summary>
    Vector3 currentCenter;
    JSymmetricMatrix inverseInertia;
    Pose? target;
    float thickness;
    bool isMassStale;
    /// <summary>
    /// Set when a kinematic body without colliders was moved and its twin left behind. Code that
    /// needs the twin in position has to call Place first.
    /// </summary>
    bool isMisplaced;
    bool isWoken;
    bool wasAwakeBefore;
    Action? onMoved;

    /// <summary>They hear when it was switched on, is being switched off, or has become kinematic or dynamic.</summary>
    internal List<CharacterJoint> Joints { get; } = [];

    internal bool IsLimb => Joints.Count > 0;

    /// <summary>The velocity after this step's forces, before anything was hit.</summary>
    internal Vector3 ArrivingVelocity { get; private set; }

    /// <summary>Took part in the whole of the last step.</summary>
    internal bool WasAwake => wasAwakeBefore && body is { IsActive: true };

    /// <summary>Its twin in the simulation; made when it or a collider of it comes alive first.</summary>
    internal JitterBody Simulated => body ?? Join();

    internal Vector3 ShapeOrigin => currentCenter;

    /// <summary>Riders are thrown off in mid-race: what can be made beforehand is.</summary>
    protected internal override void OnCreate()
    {
        pose ??= new BodyPose(Transform);
        onMoved ??= OnMoved;
    }

    protected internal override void OnEnable()
    {
        if (body == null)
            Join();
        PhysicsWorld.Adopt(this);
        TellJoints();
    }

    protected internal override void OnDisable()
    {
        if (body == null)
            return;
        // Joints hear of it while the twin still exists.
        TellJoints();
        Transform.Moved -= onMoved;
        PhysicsWorld.Remove(this, body);
        body = null;
        tables?.TakeBack();
        tables = null;
        // LoseBody must not call Leave, which would change the list during this loop.
        foreach (var collider in colliders)
            collider.LoseBody();
        colliders.Clear();
        pendingVelocity = pendingAngularVelocity = Vector3.Zero;
        target = null;
    }

    void TellJoints()
    {
        foreach (var joint in Joints)
            joint.Reconsider();
    }

    JitterBody Join()
    {
        body = PhysicsWorld.Add(this);
        if (IsLimb)
            tables = LimbTables.Lend(body);
        pose ??= new BodyPose(Transform);
        pose.Begin();
        // A first guess when no centre is set; RefreshMass works out the real one before the next
        // step.
        currentCenter = centerOfMass ?? Vector3.Zero;
        isMassStale = true;
        // ApplyForces does damping and gravity itself, so the library's must stay off or they
        // would count twice.
        body.Damping = (0, 0);
        body.AffectedByGravity = false;
        body.DeactivationTime = SecondsToSleep;
        Place();
        body.EnableCcd = collisionDetection == CollisionDetection.Continuous;
        if (isKinematic)
            ApplyKind();
        Transform.Moved += onMoved ??= OnMoved;
        return body;
    }

    internal void Join(Collider collider)
    {
        if (isMisplaced)
            Place();
        colliders.Add(collider);
        isMassStale = true;
    }

    internal void Leave(Collider collider)
    {
        colliders.Remove(collider);
        isMassStale = true;
    }

    internal void ShapesChanged() => isMassStale = true;

    /// <summary>Turns what was gathered into velocity.</summary>
    internal void ApplyForces(float step)
    {
        // Comes first, because thickness and the centre are used below.
        RefreshMass();
        ref var data = ref body!.Data;
        wasAwakeBefore = data.IsActive;
        if (isKinematic)
        {
            ApproachTarget(step);
            return;
        }
        // What is pending stays pending while the body sleeps, until it is woken.
        if (!wasAwakeBefore && !isWoken)
            return;
        isWoken = false;
        var velocity = (Vector3)data.Velocity + pendingVelocity;
        if (useGravity)
            velocity += PhysicsWorld.Gravity * step;
        // With damping 0.5 and a step of 0.02 the factor is 0.99. The floor of 0 keeps strong
        // damping from turning the motion round.
        ArrivingVelocity = velocity * Math.Max(0, 1 - LinearDamping * step);
        data.Velocity = ArrivingVelocity;
        data.AngularVelocity = Vectors.ClampLength(
            ((Vector3)data.AngularVelocity + pendingAngularVelocity) * Math.Max(0, 1 - AngularDamping * step), MaxAngularSpeed);
        pendingVelocity = pendingAngularVelocity = Vector3.Zero;
        // What moves by less than half its own thickness can't pass through anything, and looking ahead costs more than all else.
        body.EnableCcd = collisionDetection == CollisionDetection.Continuous && ArrivingVelocity.Length() * step > thickness / 2;
        if (body.EnableCcd)
            foreach (var shape in body.Shapes)
                shape.UpdateWorldBoundingBox(step);
    }

    /// <summary>Takes over where the simulation put it.</summary>
    internal void EndStep()
    {
        ref var data = ref body!.Data;
        if (isKinematic)
        {
            EndMotion();
        }
        else if (data.IsActive)
        {
            // Hits during the step may have spun it past the limit that ApplyForces kept.
            data.AngularVelocity = Vectors.ClampLength(data.AngularVelocity, MaxAngularSpeed);
            Quaternion rotation = data.Orientation;
            pose.Step(new Pose((Vector3)data.Position - Vector3.Transform(currentCenter, rotation), rotation));
        }
        else
        {
            // The last forces of a body that falls asleep are never spent.
            if (wasAwakeBefore)
                data.Velocity = data.AngularVelocity = JVector.Zero;
            ArrivingVelocity = Vector3.Zero;
            pose.Rest();
        }
    }

    internal void ShowCurrent() => pose.ShowCurrent();

    internal void ShowBetween(float fraction) => pose.ShowBetween(fraction);

    void OnMoved()
    {
        if (!pose.TakeFromTransform(isKinematic))
            return;
        if (isKinematic && colliders.Count == 0)
            isMisplaced = true;
        else
            Place();
    }

    void Jump(in Pose to)
    {
        pose.Jump(to);
        Place();
    }

    /// <summary>
    /// A kinematic body travels there during the next step, so that it has a velocity for what it
    /// meets; a dynamic one is put there at once, and without a twin only the transform changes.
    /// </summary>
    void Move(in Pose to)
    {
        if (isKinematic && body != null)
        {
            // ApproachTarget measures the way from the twin's position, which must be up to date.
            if (isMisplaced)
                Place();
            target = to;
            WakeUp();
        }
        else if (body != null)
        {
            pose.Shift(to);
            Place();
        }
        else
        {
            Transform.SetPose(to.Position, to.Rotation);
        }
    }

    void ApproachTarget(float step)
    {
        isWoken = false;
        ArrivingVelocity = Vector3.Zero;
        if (target is not { } to)
            return;
        var turn = to.Rotation * Quaternion.Conjugate(pose.Current.Rotation);
        // A quaternion and its negative are the same rotation; a positive W gives the shorter way.
        // A turn of 270 degrees has W -0.707 and becomes 90 degrees the other way.
        if (turn.W < 0)
            turn = -turn;
        var axis = new Vector3(turn.X, turn.Y, turn.Z);
        var angle = 2 * MathF.Atan2(axis.Length(), turn.W);
        var center = to.Position + Vector3.Transform(currentCenter, to.Rotation);
        ArrivingVelocity = (center - (Vector3)body!.Data.Position) / step;
        body.Velocity = ArrivingVelocity;
        body.AngularVelocity = Vectors.Normalize(axis) * (angle / step);
    }

    void EndMotion()
    {
        if (target is not { } reached)
        {
            pose.Rest();
            return;
        }
        target = null;
        // Otherwise it would drift on in the next step without a target. Placing it at the target
        // itself also removes the rounding of the simulated motion.
        body!.Data.Velocity = body.Data.AngularVelocity = JVector.Zero;
        pose.Step(reached);
        Place();
    }

    void ApplyKind()
    {
        // Neither a target nor gathered velocity carries over to the other kind.
        target = null;
        pendingVelocity = pendingAngularVelocity = Vector3.Zero;
        if (isMisplaced)
            Place();
        body!.Data.Velocity = body.Data.AngularVelocity = JVector.Zero;
        body.MotionType = isKinematic ? MotionType.Kinematic : MotionType.Dynamic;
    }

    /// <summary>Puts the twin where the object is.</summary>
    void Place()
    {
        isMisplaced = false;
        var (position, rotation) = pose.Current;
        body!.Data.Orientation = rotation;
        // With the centre at (0, 0.5, 0) and an upright object at height 1, the twin stands at
        // 1.5.
        body.Position = position + Vector3.Transform(currentCenter, rotation);
    }

    void RefreshMass()
    {
        if (!isMassStale || body == null)
            return;
        isMassStale = false;
        // Becomes the shortest side of any shape's box, measured unturned. Without shapes it stays
        // infinite, so looking ahead is never switched on.
        thickness = float.PositiveInfinity;
        foreach (var shape in body.Shapes)
        {
            shape.CalculateBoundingBox(JQuaternion.Identity, JVector.Zero, out var box);
            var size = box.Max - box.Min;
            thickness = Math.Min(thickness, Math.Min(size.X, Math.Min(size.Y, size.Z)));
        }
        var properties = MassProperties.Of(colliders, mass);
        // The measured centre is relative to the current one: 0.3 measured with 0.2 in use gives
        // 0.5.
        var center = centerOfMass ?? properties.Center + currentCenter;
        JSymmetricMatrix.Inverse(properties.Inertia, out inverseInertia);
        // Zero inverse inertia about X and Z lets no torque tip the body; it can only turn about
        // its own Y axis.
        body.SetMassInertia(keepsBalance ? JSymmetricMatrix.CreateScale(0, inverseInertia.M22, 0) : inverseInertia, 1 / mass, setAsInverse: true);
        if (center == currentCenter)
            return;
        // Set before the shapes are placed, since ShapeOrigin hands it out. Place then moves the
        // twin to the new centre, and the object stays where it is.
        currentCenter = center;
        foreach (var collider in colliders)
            collider.PlaceShapes();
        Place();
    }
}
