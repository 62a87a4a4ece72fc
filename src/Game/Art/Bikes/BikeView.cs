using Dova.Engine;

namespace Dova.Art.Bikes;

/// <summary>Moves the parts of a bike: handlebar, wheels and suspension.</summary>
public sealed class BikeView : Component
{
    /// <summary>The front wheel cannot sink further into the fork.</summary>
    const float LargestTravel = 0.14f;

    /// <summary>
    /// A third of the way to the next spoke. Wheels that turned further from picture to picture would seem to roll backwards.
    /// </summary>
    const float LargestStep = MathF.Tau / 5 * 0.35f;

    /// <summary>Degrees to the right.</summary>
    public float Steer;

    /// <summary>Metres a second over the ground, which roll the wheels.</summary>
    public float Speed;

    /// <summary>How far the wheels have been pushed up from where they hang at rest, in metres.</summary>
    public float FrontTravel, RearTravel;

    /// <summary>In the order of <see cref="BikeBone"/>.</summary>
    public Transform[] Bones = [];

    float roll;

    /// <summary>Creates the bones under an object.</summary>
    public static Transform[] CreateBones(SceneObject owner)
    {
        var bones = new Transform[Enum.GetValues<BikeBone>().Length];
        foreach (var bone in Enum.GetValues<BikeBone>())
        {
            var parent = BikeLayout.Parent(bone);
            bones[(int)bone] = new SceneObject(bone.ToString(), bone == BikeBone.Body ? owner : bones[(int)parent].Owner).Transform;
            bones[(int)bone].LocalPosition = BikeLayout.Pivot(bone) - BikeLayout.Pivot(parent);
        }
        return bones;
    }

    protected override void OnLateUpdate()
    {
        roll = (roll + Math.Clamp(Speed * Time.DeltaTime / BikeLayout.WheelRadius, -LargestStep, LargestStep)) % MathF.Tau;
        var wheelTurn = Quaternion.CreateFromAxisAngle(Vector3.UnitX, roll);
        Bones[(int)BikeBone.RearWheel].LocalRotation = wheelTurn;
        Bones[(int)BikeBone.FrontWheel].LocalRotation = wheelTurn;

        var toAxle = BikeLayout.RearAxle - BikeLayout.SwingPivot;
        var rise = Math.Clamp(RearTravel, -LargestTravel, LargestTravel) / -toAxle.Z;
        Bones[(int)BikeBone.SwingArm].LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitX, MathF.Asin(rise));

        Bones[(int)BikeBone.Steering].LocalRotation = BikeLayout.SteerTurn(Steer);
        var dive = Math.Clamp(FrontTravel, -LargestTravel, LargestTravel) / BikeLayout.SteeringAxis.Y;
        Bones[(int)BikeBone.ForkLegs].LocalPosition = BikeLayout.SteeringAxis * dive;
    }
}
