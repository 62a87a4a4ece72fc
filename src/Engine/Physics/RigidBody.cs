using Jitter2.LinearMath;

namespace Dova.Engine.Physics;

/// <summary>How closely a moving body is watched.</summary>
public enum CollisionDetection
{
    /// <summary>Looks where the body is after each step.</summary>
    Discrete,

    /// <summary>Looks at the way as well, so that a fast body can't pass through a thin one.</summary>
    Continuous,
}

/// <summary>
/// Lets forces move its object, with the colliders on and below it. Velocities are in metres and radians a second. Pushes gather
/// until the next simulation and don't show in <see cref="Velocity"/> before; writing a velocity or a pose acts at once.
/// </summary>
public sealed partial class RigidBody : Component
{
    /// <summary>The share of the speed that is lost in a second.</summary>
    public float LinearDamping;

    /// <summary>The share of the turning speed that is lost in a second.</summary>
    public float AngularDamping = 0.05f;

    /// <summary>The fastest it can turn, in radians a second.</summary>
    public float MaxAngularSpeed = 7;

    [Authored] float mass = 1;
    [Authored] bool useGravity = true;
    [Authored] bool isKinematic;
    [Authored] bool keepsBalance;
    [Authored] LayerMask excludeLayers;
    [Authored] CollisionDetection collisionDetection;
    [Authored] Vector3? centerOfMass;

    /// <summary>Kilograms, spread evenly over its colliders.</summary>
    public float Mass
    {
        get => mass;
        set
        {
            mass = Math.Max(value, 1e-4f);
            isMassStale = true;
        }
    }

    /// <summary>Whether <see cref="PhysicsWorld.Gravity"/> pulls it.</summary>
    public bool UseGravity
    {
        get => useGravity;
        set
        {
            if (useGravity == value)
                return;
            useGravity = value;
            WakeUp();
        }
    }

    /// <summary>What it touches turns it about its own up axis alone, never over. Its own forces turn it as ever.</summary>
    public bool KeepsBalance
    {
        get => keepsBalance;
        set
        {
            keepsBalance = value;
            isMassStale = true;
        }
    }

    /// <summary>Layers that it doesn't touch, on top of those that its colliders' layers leave out.</summary>
    public LayerMask ExcludeLayers
    {
        get => excludeLayers;
        set
        {
            if (excludeLayers == value)
                return;
            excludeLayers = value;
            WakeUp();
        }
    }

    /// <summary>Moves only as it is told, and pushes others without being pushed.</summary>
    public bool IsKinematic
    {
        get => isKinematic;
        set
        {
            if (isKinematic == value)
                return;
            isKinematic = value;
            if (body != null)
                ApplyKind();
            TellJoints();
        }
    }

    /// <summary>May change in any step.</summary>
    public CollisionDetection CollisionDetection
    {
        get => collisionDetection;
        set
        {
            collisionDetection = value;
            if (body != null)
                body.EnableCcd = value == CollisionDetection.Continuous;
        }
    }

    /// <summary>In the object's own space. By default the middle of its colliders.</summary>
    public Vector3 CenterOfMass
    {
        get
        {
            RefreshMass();
            return body != null ? currentCenter : centerOfMass ?? Vector3.Zero;
        }
        set
        {
            centerOfMass = value;
            isMassStale = true;
        }
    }

    /// <summary>Where the simulation has its centre of mass.</summary>
    public Vector3 WorldCenterOfMass
    {
        get
        {
            var center = CenterOfMass;
            return Position + Vector3.Transform(center, Rotation);
        }
    }

    /// <summary>Where the simulation has the object; frame code sees its transform between two steps. Writing is a jump.</summary>
    public Vector3 Position
    {
        get => body != null ? pose.Current.Position : Transform.Position;
        set
        {
            if (body != null)
                Jump(new Pose(value, pose.Current.Rotation));
            else
                Transform.Position = value;
        }
    }

    /// <inheritdoc cref="Position"/>
    public Quaternion Rotation
    {
        get => body != null ? pose.Current.Rotation : Transform.Rotation;
        set
        {
            if (body != null)
                Jump(new Pose(pose.Current.Position, Quaternion.Normalize(value)));
            else
                Transform.Rotation = value;
        }
    }

    /// <summary>Of the centre of mass. Writing does nothing to a kinematic body.</summary>
    public Vector3 Velocity
    {
        get => body != null ? (Vector3)body.Data.Velocity : Vector3.Zero;
        set
        {
            if (body == null || isKinematic)
                return;
            isWoken |= value != Vector3.Zero;
            body.Velocity = value;
        }
    }

    /// <inheritdoc cref="Velocity"/>
    public Vector3 AngularVelocity
    {
        get => body != null ? (Vector3)body.Data.AngularVelocity : Vector3.Zero;
        set
        {
            if (body == null || isKinematic)
                return;
            isWoken |= value != Vector3.Zero;
            body.AngularVelocity = value;
        }
    }

    /// <summary>At rest, and left out of the simulation until something touches or moves it.</summary>
    public bool IsSleeping => body is { IsActive: false } && !isWoken;

    /// <summary>The colliders that move with it.</summary>
    public IReadOnlyList<Collider> Colliders => colliders;

    /// <summary>Asked about each contact of this body inside the simulation, before it acts.</summary>
    public IContactModifier? ContactModifier { get; set; }

    /// <summary>A push through the centre of mass.</summary>
    public void AddForce(Vector3 force, ForceMode mode = ForceMode.Force)
    {
        if (CanPush(force))
            pendingVelocity += force * VelocityPerUnit(mode);
    }

    /// <summary>A push at a point in the world, which also turns the body.</summary>
    public void AddForceAtPosition(Vector3 force, Vector3 position, ForceMode mode = ForceMode.Force)
    {
        if (!CanPush(force))
            return;
        var change = force * VelocityPerUnit(mode);
        pendingVelocity += change;
        pendingAngularVelocity += Turn(Vector3.Cross(position - WorldCenterOfMass, change * mass));
    }

    /// <summary>A turning push; in the modes that don't ask for the mass, in radians a second (squared).</summary>
    public void AddTorque(Vector3 torque, ForceMode mode = ForceMode.Force)
    {
        if (CanPush(torque))
            pendingAngularVelocity += mode switch
            {
                ForceMode.Force => Turn(torque * Time.FixedDeltaTime),
                ForceMode.Impulse => Turn(torque),
                ForceMode.Acceleration => torque * Time.FixedDeltaTime,
                _ => torque,
            };
    }

    /// <summary>
    /// A velocity change away from the centre, falling off evenly to nothing at the radius; a radius of 0 reaches everywhere alike.
    /// <paramref name="upward"/> lowers the centre for the direction, so that things are lifted.
    /// </summary>
    public void AddExplosion(float speed, Vector3 center, float radius, float upward = 0)
    {
        var middle = WorldCenterOfMass;
        var share = radius > 0 ? 1 - Vector3.Distance(middle, center) / radius : 1;
        if (share <= 0)
            return;
        var direction = Vectors.Normalize(middle - (center - Vector3.UnitY * upward));
        AddForce((direction == Vector3.Zero ? Vector3.UnitY : direction) * (speed * share), ForceMode.VelocityChange);
    }

    /// <summary>The velocity of the body's matter at a point in the world.</summary>
    public Vector3 GetPointVelocity(Vector3 point) => Velocity + Vector3.Cross(AngularVelocity, point - WorldCenterOfMass);

    /// <summary>
    /// Takes the object there as a motion, not as a jump: it is interpolated, and a kinematic body pushes what stands in its way.
    /// </summary>
    public void MovePosition(Vector3 position) => Move(new Pose(position, target?.Rotation ?? Rotation));

    /// <inheritdoc cref="MovePosition"/>
    public void MoveRotation(Quaternion rotation) => Move(new Pose(target?.Position ?? Position, Quaternion.Normalize(rotation)));

    /// <summary>Brings it back into the simulation.</summary>
    public void WakeUp()
    {
        if (body == null)
            return;
        isWoken = true;
        body.SetActivationState(true);
    }

    /// <summary>Stops it and leaves it out of the simulation until something touches or moves it.</summary>
    public void Sleep()
    {
        if (body == null)
            return;
        RefreshMass();
        pendingVelocity = pendingAngularVelocity = Vector3.Zero;
        isWoken = false;
        body.Data.Velocity = body.Data.AngularVelocity = JVector.Zero;
        if (body.Island.Bodies.Count == 1)
            body.World.ForceSleepIsland(body.Island);
        else
            body.SetActivationState(false);
    }

    bool CanPush(Vector3 push)
    {
        if (body == null || isKinematic || push == Vector3.Zero)
            return false;
        if (!body.IsActive)
            WakeUp();
        return true;
    }

    float VelocityPerUnit(ForceMode mode) => mode switch
    {
        ForceMode.Force => Time.FixedDeltaTime / mass,
        ForceMode.Acceleration => Time.FixedDeltaTime,
        ForceMode.Impulse => 1 / mass,
        _ => 1,
    };

    Vector3 Turn(Vector3 angularImpulse)
    {
        RefreshMass();
        var rotation = (Quaternion)body!.Data.Orientation;
        Vector3 turn = JVector.Transform(Vector3.Transform(angularImpulse, Quaternion.Conjugate(rotation)), inverseInertia);
        return Vector3.Transform(turn, rotation);
    }
}
