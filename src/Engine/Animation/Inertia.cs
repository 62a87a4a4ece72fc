namespace Dova.Engine.Animation;

/// <summary>A mass on a spring that lags behind when the body is thrown about.</summary>
public sealed class InertiaBody
{
    /// <summary>The pelvis is shifted; any other bone bends the back.</summary>
    public Transform? Bone;

    /// <summary>Swings a second.</summary>
    public float Frequency = 2.5f;

    /// <summary>At 1 it comes back without swinging.</summary>
    public float Damping = 0.45f;

    /// <summary>The share of a jolt that it feels.</summary>
    public float Response = 0.4f;

    /// <summary>Metres that it never lags more than.</summary>
    public float Limit = 0.07f;

    internal Vector3 Lag, Velocity;
}

/// <summary>Gives the body of a <see cref="FullBodyIK"/> weight: it sinks into a landing and is left behind by a start.</summary>
[ExecutionOrder(UpdateOrder.Arranging)]
public sealed class Inertia : Component
{
    /// <summary>Metres a second: a greater change within a frame is no jolt, but a jump to another place.</summary>
    const float LargestJolt = 25;

    /// <summary>Whose body it is.</summary>
    public FullBodyIK? IK;

    /// <summary>What lags.</summary>
    public InertiaBody[] Bodies = [];

    /// <summary>0 to 1.</summary>
    public float Weight = 1;

    Vector3 lastPosition, lastVelocity;
    int framesSeen;

    /// <summary>Brings everything to rest.</summary>
    public void ResetBodies()
    {
        framesSeen = 0;
        foreach (var body in Bodies)
            body.Lag = body.Velocity = Vector3.Zero;
    }

    protected internal override void OnEnable() => ResetBodies();

    protected internal override void OnLateUpdate()
    {
        var frame = Time.DeltaTime;
        if (IK is not { IsActiveAndEnabled: true })
            ResetBodies();
        else if (frame > 0)
            Swing(IK, frame);
    }

    void Swing(FullBodyIK ik, float frame)
    {
        var velocity = (Transform.Position - lastPosition) / frame;
        var jolt = ++framesSeen > 2 && Vector3.Distance(velocity, lastVelocity) < LargestJolt ? velocity - lastVelocity : default;
        (lastPosition, lastVelocity) = (Transform.Position, velocity);
        ik.PelvisLag = ik.ChestLag = Vector3.Zero;
        foreach (var body in Bodies)
        {
            // Solved for the end of the frame, the spring holds at any frame rate.
            var rate = body.Frequency * MathF.Tau;
            body.Velocity = (body.Velocity - jolt * body.Response - body.Lag * (rate * rate * frame))
                / (1 + 2 * body.Damping * rate * frame + rate * rate * frame * frame);
            body.Lag = Vectors.ClampLength(body.Lag + body.Velocity * frame, body.Limit);
            if (body.Bone == ik.Pelvis)
                ik.PelvisLag += body.Lag * Weight;
            else if (body.Bone != null)
                ik.ChestLag += body.Lag * Weight;
        }
    }
}
