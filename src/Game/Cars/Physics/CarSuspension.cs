using Dova.Engine;

namespace Dova.CarPhysics;

/// <summary>Lets the body of a vehicle on four wheels bob and tilt when they hit the ground. Only what is seen moves.</summary>
public sealed class CarSuspension : Component
{
    /// <summary>A bounce that stands higher than this isn't begun anew.</summary>
    const float RestartHeight = 0.01f;

    public Transform child = null!;
    public DiagonalBase FirstDiagonal = new(), SecondDiagonal = new();

    /// <summary>Metres of the highest bounce, and radians a second.</summary>
    public float amplitude = 1, frequency = 6;

    /// <summary>How fast the highest and the lowest bounce die down.</summary>
    public float dampingMaxAmp = 2, dampingMinAmp = 4;

    /// <summary>The upward acceleration of a wheel that starts a bounce, and that of the highest.</summary>
    public float compressionAccThresh = 200, compressionAccAmplitudeNorm = 1200;

    /// <summary>After so many seconds a weaker knock may start a bounce too.</summary>
    public float springCooldown = 2;

    WheelPoint[] points = [];

    protected override void OnCreate()
    {
        points = [FirstDiagonal.WheelA, FirstDiagonal.WheelB, SecondDiagonal.WheelA, SecondDiagonal.WheelB];
        foreach (var point in points)
            point.Wheel ??= Owner.GetComponentInParent<CarController>()!.Wheels[point.WheelIndex];
    }

    protected override void OnEnable()
    {
        foreach (var point in points)
            (point.PrevWheelWorldPos, point.PrevSpringCompressionSpeed) = (point.Wheel!.Transform.Position, null);
    }

    protected override void OnLateUpdate()
    {
        if (Time.DeltaTime <= 0)
            return;
        foreach (var point in points)
            Bounce(point, Time.DeltaTime);
        FitPlane();
    }

    void Bounce(WheelPoint point, float frame)
    {
        var position = point.Wheel!.Transform.Position;
        // Along the wheel's axis: that of a body which leans would take a change of lanes for a knock.
        var speed = Vector3.Dot(position - point.PrevWheelWorldPos, point.Wheel.Transform.Up) / frame;
        if (point.Wheel.IsGrounded)
        {
            var acceleration = (speed - (point.PrevSpringCompressionSpeed ?? speed)) / frame;
            if (acceleration > compressionAccThresh)
                Knock(point, compressionAccAmplitudeNorm == 0 ? 0 : Numbers.Clamp01(acceleration / compressionAccAmplitudeNorm));
            var swing = MathF.Sin(point.SpringTime * frequency);
            point.Height = swing * swing * point.SpringAmplitude * MathF.Exp(-point.SpringTime * point.SpringDamping);
        }
        (point.PrevSpringCompressionSpeed, point.PrevWheelWorldPos) = (speed, position);
        point.SpringTime += frame;
    }

    void Knock(WheelPoint point, float strength)
    {
        if ((strength * amplitude <= point.SpringAmplitude && point.SpringTime <= springCooldown) || point.Height >= RestartHeight)
            return;
        (point.SpringTime, point.SpringAmplitude) = (0, strength * amplitude);
        point.SpringDamping = Numbers.Lerp(dampingMinAmp, dampingMaxAmp, strength);
    }

    /// <summary>Like a table with one short leg, the body rests on the higher diagonal and one more point.</summary>
    void FitPlane()
    {
        var (high, low) = SecondDiagonal.Height > FirstDiagonal.Height ? (SecondDiagonal, FirstDiagonal) : (FirstDiagonal, SecondDiagonal);
        var (first, second) = (high.WheelA.Position, high.WheelB.Position);
        var normal = Vectors.Normalize(Vector3.Cross(second - first, low.WheelA.Position - first));
        if (Vector3.Dot(normal, (first + second) / 2 - low.WheelB.Position) < 0)
            normal = Vectors.Normalize(Vector3.Cross(second - first, low.WheelB.Position - first));
        if (normal.Y < 0)
            normal = -normal;
        if (normal.Y == 0)
            return;
        var place = child.LocalPosition;
        place.Y = first.Y - (normal.X * (place.X - first.X) + normal.Z * (place.Z - first.Z)) / normal.Y;
        child.SetLocalPose(place, Rotations.FromTo(Vector3.UnitY, normal));
    }
}

/// <summary>Two corners that lie across from each other.</summary>
public sealed class DiagonalBase
{
    public WheelPoint WheelA = new(), WheelB = new();

    public float Height => (WheelA.Y + WheelB.Y) / 2;
}

/// <summary>A corner of the body, and its bounce.</summary>
public sealed class WheelPoint
{
    /// <summary>Without one it follows the car's wheel of the index: a vehicle is built apart from its car.</summary>
    public RaycastWheel? Wheel;
    public int WheelIndex;
    public Vector3 Origin;
    public float OriginHeightOffset;

    internal Vector3 PrevWheelWorldPos;
    internal float? PrevSpringCompressionSpeed;
    internal float SpringTime, SpringAmplitude, SpringDamping;

    public float Height { get; internal set; }

    public float Y => Origin.Y + Height + OriginHeightOffset;

    public Vector3 Position => Origin with { Y = Y };
}
