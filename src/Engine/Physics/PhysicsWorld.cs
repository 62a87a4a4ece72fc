using System.Runtime.CompilerServices;
using JitterBody = Jitter2.Dynamics.RigidBody;
using Jitter2;
using Jitter2.Dynamics;
using Jitter2.LinearMath;

namespace Dova.Engine.Physics;

/// <summary>The one space in which bodies and colliders meet. It comes to life with the first of them.</summary>
public static partial class PhysicsWorld
{
    static readonly List<RigidBody> Bodies = [];
    static readonly List<Collider> Below = [];
    static readonly Dictionary<ulong, Collider> CollidersByShape = [];
    static readonly ShapesByLayer ShapesByLayer = new();
    static readonly Touches Contacts = new();
    static readonly Touches Triggers = new();
    static World? world;
    static PairTable? pairs;
    static bool areBodiesShownBetween;

    static PhysicsWorld() => App.Resetting += Reset;

    /// <summary>Metres a second squared, for every body that uses gravity.</summary>
    public static Vector3 Gravity { get; set; } = DefaultGravity;

    static Vector3 DefaultGravity => new(0, -9.81f, 0);

    internal static MeshSeams Seams { get; } = new();

    /// <summary>Those that hold, in the order in which they began to.</summary>
    internal static List<CharacterJoint> Joints { get; } = [];

    static World World => world ??= Start();

    internal static JitterBody Add(RigidBody body)
    {
        var twin = body.IsLimb ? World.CreateRigidBody() : Create();
        Bodies.Add(body);
        return twin;
    }

    internal static void Remove(RigidBody body, JitterBody twin)
    {
        Bodies.Remove(body);
        World.Remove(twin);
    }

    /// <summary>Colliders that came alive before their body move over to it.</summary>
    internal static void Adopt(RigidBody body)
    {
        body.Owner.GetComponentsInChildren(Below);
        foreach (var collider in Below)
            collider.ReconsiderBody();
        Below.Clear();
    }

    /// <summary>So that the first hard crash isn't held up by the compiler.</summary>
    public static void CompileAhead()
    {
        Engine.CompileAhead.Begin(typeof(PhysicsWorld).Assembly, typeof(PhysicsWorld).Namespace!);
        Engine.CompileAhead.Begin(typeof(Jitter2.World).Assembly, nameof(Jitter2));
    }

    /// <summary>What a collider without a body stands on.</summary>
    internal static JitterBody AddStand()
    {
        var stand = Create();
        stand.MotionType = MotionType.Static;
        // Awake, a road would be looked over triangle by triangle in every step.
        stand.DeactivationTime = TimeSpan.Zero;
        return stand;
    }

    internal static void RemoveStand(JitterBody stand) => World.Remove(stand);

    /// <summary>Whoever slept on it is to notice that it has gone.</summary>
    internal static void WakeAllOn(JitterBody stand)
    {
        foreach (var arbiter in stand.Contacts)
            (arbiter.Body1 == stand ? arbiter.Body2 : arbiter.Body1).SetActivationState(true);
    }

    internal static void Remember(Collider collider)
    {
        ShapesByLayer.Add(collider);
        foreach (var shape in collider.Shapes)
            CollidersByShape.Add(shape.ShapeId, collider);
    }

    internal static void Forget(Collider collider)
    {
        ShapesByLayer.Remove(collider);
        foreach (var shape in collider.Shapes)
            CollidersByShape.Remove(shape.ShapeId);
    }

    static JitterBody Create()
    {
        const int UsualContacts = 4;

        var created = World.CreateRigidBody();
        try
        {
            ContactsOf(created).EnsureCapacity(UsualContacts);
        }
        catch (MissingFieldException)
        {
            PackageInsides.TellMissing("InternalContacts", "tables of touches grow during races");
        }
        return created;
    }

    /// <summary>The library's own table: left to grow with the first touches, it would do so all through a race.</summary>
    [UnsafeAccessor(UnsafeAccessorKind.Field, Name = "InternalContacts")]
    static extern ref HashSet<Arbiter> ContactsOf(JitterBody body);

    static World Start()
    {
        var rules = new TouchRules(Contacts, Triggers);
        // Forces, gravity and damping are ours: the library would apply them a step late.
        var started = new World
        {
            Gravity = JVector.Zero,
            SolveMode = SolveMode.Deterministic,
            BroadPhaseFilter = rules,
            NarrowPhaseFilter = rules,
        };
        started.DynamicTree.Filter = TouchRules.CanEverTouch;
        pairs = new PairTable(started.DynamicTree);
        started.PreSubStep += _ => rules.GatherContacts(started, CollidersByShape);
        rules.World = started;
        FrameLoop.Add(FramePhase.StepStart, ShowCurrentPoses);
        FrameLoop.Add(FramePhase.Forces, ApplyForces);
        FrameLoop.Add(FramePhase.Simulation, Simulate);
        FrameLoop.Add(FramePhase.Contacts, TellTouches);
        FrameLoop.Add(FramePhase.Interpolation, ShowPosesBetween);
        return started;
    }

    static void Reset()
    {
        world?.Dispose();
        (world, pairs) = (null, null);
        Bodies.Clear();
        Joints.Clear();
        CollidersByShape.Clear();
        ShapesByLayer.Clear();
        Contacts.Clear();
        Triggers.Clear();
        Seams.Clear();
        LayerRules.Reset();
        Gravity = DefaultGravity;
        QueriesHitTriggers = false;
        areBodiesShownBetween = false;
    }

    static void ShowCurrentPoses()
    {
        if (!areBodiesShownBetween)
            return;
        areBodiesShownBetween = false;
        foreach (var body in Bodies)
            body.ShowCurrent();
    }

    static void ApplyForces()
    {
        foreach (var body in Bodies)
            body.ApplyForces(Time.FixedDeltaTime);
    }

    static void Simulate()
    {
        Seams.Join();
        Contacts.Begin();
        Triggers.Begin();
        pairs!.DropParted();
        World.Step(Time.FixedDeltaTime, multiThread: false);
        foreach (var joint in Joints)
            joint.Close();
        foreach (var body in Bodies)
            body.EndStep();
    }

    static void TellTouches()
    {
        Triggers.Tell();
        Contacts.Tell();
    }

    static void ShowPosesBetween()
    {
        areBodiesShownBetween = true;
        foreach (var body in Bodies)
            body.ShowBetween(Time.StepFraction);
    }
}
