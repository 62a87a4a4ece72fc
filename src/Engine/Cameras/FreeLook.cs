namespace Dova.Engine.Cameras;

/// <summary>Circles the followed object as its two axes say; whoever drives them writes their input.</summary>
public sealed class FreeLook : CameraStep
{
    /// <summary>Degrees about the object.</summary>
    public LookAxis XAxis = new() { Wraps = true, Minimum = -180, Maximum = 180 };

    /// <summary>Degrees above the object's own height.</summary>
    public LookAxis YAxis = new() { Value = 15, Minimum = -5, Maximum = 70 };

    public float Distance = 5;

    public override CameraStage Stage => CameraStage.Body;

    protected internal override void Apply(VirtualCamera camera, ref CameraState state, float deltaTime)
    {
        XAxis.Advance(deltaTime);
        YAxis.Advance(deltaTime);
        if (camera.Follow is not { } target)
            return;
        state.RawOrientation = target.Rotation * Rotations.Euler(YAxis.Value, XAxis.Value, 0);
        state.RawPosition = target.Position - Vector3.Transform(Vector3.UnitZ, state.RawOrientation) * Distance;
    }
}

/// <summary>An angle that follows an input and, when nobody touches it, goes home.</summary>
public sealed class LookAxis
{
    public float Value;
    public float Minimum;
    public float Maximum;
    public bool Wraps;

    /// <summary>Degrees a second for an input of 1.</summary>
    public float Speed = 300;

    /// <summary>Seconds without input before the axis goes back to its <see cref="Center"/>; 0 for never.</summary>
    public float RecenterAfter;
    public float RecenterTime = 1;
    public float Center;

    [NotAuthored] public float Input;

    float idle;
    float velocity;

    /// <summary>Stays where it is, and waits anew before it goes home.</summary>
    public void CancelRecentering() => idle = velocity = 0;

    internal void Advance(float deltaTime)
    {
        if (deltaTime <= 0)
            return;
        if (Input != 0)
        {
            CancelRecentering();
            Value += Input * Speed * deltaTime;
        }
        else if (RecenterAfter > 0 && (idle += deltaTime) > RecenterAfter)
        {
            Value = Wraps ? Smooth.DampAngle(Value, Center, ref velocity, RecenterTime, deltaTime)
                : Smooth.Damp(Value, Center, ref velocity, RecenterTime, deltaTime);
        }
        Value = Wraps ? Minimum + Numbers.Repeat(Value - Minimum, Maximum - Minimum) : Math.Clamp(Value, Minimum, Maximum);
    }
}
