using Dova.Engine;

namespace Dova.Art.Vehicles;

/// <summary>The moving parts of a vehicle's model, and the places where its rider and its effects belong. It stands on its origin.</summary>
public class VehicleView : Component
{
    /// <summary>
    /// A third of the way to the next spoke. Wheels that turned further from picture to picture would seem to roll backwards.
    /// </summary>
    const float LargestStep = MathF.Tau / 5 * 0.35f;

    /// <summary>What its mesh hangs on.</summary>
    public Transform[] Bones = [];

    /// <summary>They roll about their x.</summary>
    public Transform[] Wheels = [];
    public Stance Stance;

    /// <summary>Steers when it is turned about its own y.</summary>
    public Transform? Handlebar;

    /// <summary>Wheels that stay flat on the road when the rest leans.</summary>
    public Transform? Undercarriage;

    /// <summary>What carries the rider, and where: his hips, or the middle of the deck on which he stands.</summary>
    public Transform Body = null!;
    public Vector3 Saddle;
    public Transform? LeftFoot, RightFoot, LeftGrip, RightGrip;

    /// <summary>Fire comes out along their z.</summary>
    public Transform[] Nozzles = [];

    /// <summary>Lamps and tips that draw bands of light.</summary>
    public Transform[] Tips = [];

    float roll;

    /// <summary>Metres a second over the ground, which roll the wheels.</summary>
    public float Speed { get; set; }

    /// <summary>Degrees to the right by which it has been laid over.</summary>
    public float Lean { get; set; }

    /// <summary>How far the wheels have been pushed up from where they hang at rest, in metres.</summary>
    public float FrontTravel { get; set; }

    public float RearTravel { get; set; }

    /// <summary>A new object at a place of the model, which must be at rest at the world's origin.</summary>
    public static Transform Node(Transform parent, string name, Vector3 place, Vector3? direction = null)
    {
        var node = new SceneObject(name, parent.Owner).Transform;
        node.SetPose(place, direction is { } forward ? Rotations.Look(forward) : Quaternion.Identity);
        return node;
    }

    /// <summary>Adds a handlebar with a slanted axis; gives a bone that turns with it.</summary>
    public Transform AddSteering(Transform parent, Vector3 head, Vector3 axis)
    {
        var tube = Node(parent, "Head tube", head);
        tube.Rotation = Rotations.FromTo(Vector3.UnitY, axis);
        Handlebar = new SceneObject("Handlebar", tube.Owner).Transform;
        return Node(Handlebar, "Steering", head);
    }

    /// <summary>Two objects that mirror each other, given by the right one.</summary>
    public static (Transform Left, Transform Right) Pair(Transform parent, string name, Vector3 right, Vector3? direction = null)
    {
        var mirror = new Vector3(-1, 1, 1);
        return (Node(parent, $"Left {name}", right * mirror, direction * mirror), Node(parent, $"Right {name}", right, direction));
    }

    protected override void OnLateUpdate()
    {
        Undercarriage?.LocalRotation = Rotations.Euler(0, 0, Lean);
        if (Wheels.Length == 0)
            return;
        roll = (roll + Math.Clamp(Speed * Time.DeltaTime / Stance.WheelRadius, -LargestStep, LargestStep)) % MathF.Tau;
        foreach (var wheel in Wheels)
            wheel.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitX, roll);
    }
}

/// <summary>How a vehicle meets the road, in metres.</summary>
/// <param name="Front">Where its axles are along it.</param>
/// <param name="CrownRadius">A leaning tyre rolls onto its shoulder, which is round by so much.</param>
/// <param name="HalfWidth">How high its middle lies when it has fallen over.</param>
/// <param name="Travel">How far its wheels go up from their rest; beyond it the whole vehicle moves.</param>
/// <param name="Droop">The same downwards.</param>
public record struct Stance(float Front, float Rear, float WheelRadius, float CrownRadius, float HalfWidth, float Travel = 0, float Droop = 0);
