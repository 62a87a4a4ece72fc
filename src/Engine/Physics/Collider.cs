using JitterBody = Jitter2.Dynamics.RigidBody;
using Jitter2.Collision.Shapes;
using Jitter2.Dynamics;

namespace Dova.Engine.Physics;

/// <summary>
/// A shape that is touched. It belongs to the nearest <see cref="RigidBody"/> on its object or above, or else stands still.
/// Its fields are read when it comes alive; after a change in play call <see cref="Refresh"/>.
/// </summary>
public abstract class Collider : Component
{
    /// <summary>Lets everything through and only tells who is inside.</summary>
    public bool IsTrigger;

    /// <summary>Without one it rubs as usual and doesn't bounce.</summary>
    public PhysicsMaterial? Material;

    JitterBody? stand;
    Vector3 scale;
    Pose place, standing;
    bool isCarried;
    Action? onMoved;

    /// <summary>
    /// The body that it moves with; none for what stands still. Known on after it was switched off, so that the end of a touch can
    /// tell whose it was.
    /// </summary>
    public RigidBody? Body { get; private set; }

    /// <summary>The object of the body, or its own when it has none.</summary>
    public SceneObject BodyObject => Body?.Owner ?? Owner;

    internal RigidBodyShape[] Shapes { get; private set; } = [];

    /// <summary>Whether it takes part: switched on and not destroyed.</summary>
    internal bool IsPresent => Shapes.Length > 0 && Life == LifeState.Alive && !IsResting;

    /// <summary>It is switched off, but its shapes stay where they are until it comes back: nothing touches them meanwhile.</summary>
    internal bool IsResting { get; private set; }

    internal bool WasAwake => Body is { WasAwake: true };

    internal Vector3 ArrivingVelocity => Body?.ArrivingVelocity ?? Vector3.Zero;

    /// <summary>Takes over changed fields.</summary>
    public void Refresh()
    {
        if (!IsActiveAndEnabled)
            return;
        Detach();
        Attach();
    }

    protected internal override void OnCreate() => onMoved = OnMoved;

    protected internal override void OnEnable()
    {
        if (IsResting && !IsAsItWas())
            Detach();
        if (IsResting)
            IsResting = false;
        else
            Attach();
        Transform.Moved += onMoved;
    }

    protected internal override void OnDisable()
    {
        Transform.Moved -= onMoved;
        // A level has thousands of triangles: to take them all out and put them back would be felt as a hitch.
        if (stand == null || !IsBuilt || Life != LifeState.Alive)
        {
            Detach();
            return;
        }
        IsResting = true;
        PhysicsWorld.WakeAllOn(stand);
    }

    protected internal override void OnDestroy()
    {
        if (IsResting)
            Detach();
    }

    protected internal override void OnParentChanged() => ReconsiderBody();

    /// <summary>Its shapes: convex parts in its own space with the scale taken in, or triangles that have also the place taken in.</summary>
    private protected abstract RigidBodyShape[] Build(Vector3 scale, in Pose place);

    /// <summary>Whether shapes that were built earlier are still its own.</summary>
    private protected virtual bool IsBuilt => false;

    /// <summary>Moves over to the body that it now belongs to.</summary>
    internal void ReconsiderBody()
    {
        if (IsActiveAndEnabled && FindBody() != Body)
            Refresh();
    }

    /// <summary>The body has gone: it stands still from now on, or goes too.</summary>
    internal void LoseBody()
    {
        PhysicsWorld.Forget(this);
        Shapes = [];
        isCarried = false;
        if (IsActiveAndEnabled && Life == LifeState.Alive && Owner.IsActive)
            Attach();
    }

    /// <summary>Puts its shapes to where its object now is in the body.</summary>
    internal void PlaceShapes()
    {
        var to = PlaceInBody();
        place = to;
        if (Shapes is [ConvexPart part])
        {
            part.Place(to);
            return;
        }
        RemoveShapes();
        AddShapes(Body!.Simulated);
    }

    void Attach()
    {
        Body = FindBody();
        scale = Transform.WorldScale;
        if (Body != null)
        {
            var holder = Body.Simulated;
            place = PlaceInBody();
            AddShapes(holder);
            Body.Join(this);
            isCarried = true;
            return;
        }
        place = Pose.Identity;
        stand = PhysicsWorld.AddStand();
        MoveStand(Pose.Of(Transform));
        AddShapes(stand);
        PhysicsWorld.Seams.Place(this);
    }

    bool IsAsItWas() => FindBody() == null && Transform.WorldScale == scale && Pose.Of(Transform).IsSame(standing) && IsBuilt;

    void Detach()
    {
        IsResting = false;
        if (stand != null)
        {
            PhysicsWorld.Seams.Remove(this);
            PhysicsWorld.Forget(this);
            PhysicsWorld.RemoveStand(stand);
            stand = null;
            Shapes = [];
        }
        else if (isCarried)
        {
            RemoveShapes();
            Body!.Leave(this);
            isCarried = false;
        }
    }

    void AddShapes(JitterBody holder)
    {
        Shapes = Build(Vector3.Max(Vector3.Abs(scale), new Vector3(1e-4f)) * Signs(scale), place);
        if (Shapes is [ConvexPart part])
            part.Place(place);
        if (Shapes is [var only])
            holder.AddShape(only, MassInertiaUpdateMode.Preserve);
        else
            holder.AddShapes(Shapes, MassInertiaUpdateMode.Preserve);
        PhysicsWorld.Remember(this);
    }

    void RemoveShapes()
    {
        PhysicsWorld.Forget(this);
        // The library sets up tables to remove several.
        if (Shapes is [var only])
            Body!.Simulated.RemoveShape(only, MassInertiaUpdateMode.Preserve);
        else
            Body!.Simulated.RemoveShapes(Shapes, MassInertiaUpdateMode.Preserve);
        Shapes = [];
    }

    void OnMoved()
    {
        // Reading the pose arms the event again.
        var pose = Pose.Of(Transform);
        if (Transform.WorldScale != scale)
            Refresh();
        else if (stand != null && !pose.IsSame(standing))
        {
            MoveStand(pose);
            PhysicsWorld.Seams.Place(this);
        }
        else if (isCarried && Body!.Owner != Owner && !PlaceInBody().IsNear(place))
        {
            PlaceShapes();
            Body.ShapesChanged();
        }
    }

    void MoveStand(in Pose pose)
    {
        standing = pose;
        stand!.Data.Orientation = pose.Rotation;
        stand.Position = pose.Position;
    }

    Pose PlaceInBody()
    {
        var inObject = Body!.Owner == Owner ? Pose.Identity : Pose.Of(Transform).SeenFrom(Pose.Of(Body.Transform));
        return inObject with { Position = inObject.Position - Body.ShapeOrigin };
    }

    RigidBody? FindBody()
    {
        for (var at = Owner; at != null; at = at.Parent)
            if (at.GetComponent<RigidBody>() is { Enabled: true, Life: LifeState.Alive } body && at.IsActive)
                return body;
        return null;
    }

    static Vector3 Signs(Vector3 scale) => new(scale.X < 0 ? -1 : 1, scale.Y < 0 ? -1 : 1, scale.Z < 0 ? -1 : 1);
}
