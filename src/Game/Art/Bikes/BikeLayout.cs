namespace Dova.Art.Bikes;

public enum BikeBone { Body, SwingArm, RearWheel, Steering, ForkLegs, FrontWheel }

/// <summary>The fixed points every part of the bike is built around, in metres. The wheels stand on y = 0.</summary>
public static class BikeLayout
{
    public const float WheelRadius = 0.31f;
    public const float RimRadius = 0.205f;

    public static readonly Vector3 RearAxle = new(0, 0.31f, -0.60f);
    public static readonly Vector3 FrontAxle = new(0, 0.31f, 0.63f);
    public static readonly Vector3 SwingPivot = new(0, 0.43f, -0.12f);
    public static readonly Vector3 SteeringHead = new(0, 0.90f, 0.30f);
    public static readonly Vector3 SteeringAxis = Vector3.Normalize(new Vector3(0, 0.906f, -0.423f));
    public static readonly Vector3 ForkTop = FrontAxle + SteeringAxis * 0.72f;

    /// <summary>On the right side, like the peg.</summary>
    public static readonly Vector3 Grip = new(0.345f, 1.045f, 0.235f);
    public static readonly Vector3 Peg = new(0.185f, 0.395f, -0.16f);
    public static readonly Vector3 Saddle = new(0, 0.885f, -0.30f);

    /// <summary>The point that a part turns around.</summary>
    public static Vector3 Pivot(BikeBone bone) => bone switch
    {
        BikeBone.SwingArm => SwingPivot,
        BikeBone.RearWheel => RearAxle,
        BikeBone.Steering or BikeBone.ForkLegs => SteeringHead,
        BikeBone.FrontWheel => FrontAxle,
        _ => Vector3.Zero
    };
}
