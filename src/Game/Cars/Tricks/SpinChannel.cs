using Dova.Engine;

namespace Dova.Core.Cars;

/// <summary>The turning about one axis. Degrees, and degrees a second.</summary>
struct SpinChannel
{
    const float SpinActiveVelocityThreshold = 0.01f;

    /// <summary>What was to be turned when the last trick began, and what is left of it.</summary>
    public float StartBudget;
    public float Budget;
    public float Velocity;
    public float TargetVelocity;
    public Vector3 LocalAxis;
    public float CumulativeAngle;

    public readonly float Progress => StartBudget <= 0 ? 0 : 1 - Numbers.Clamp01(Budget / StartBudget);

    /// <summary>The axis, as long as the turning is fast.</summary>
    public readonly Vector3 AngularVelocity => IsTurning ? Velocity * LocalAxis : Vector3.Zero;

    readonly bool IsTurning => MathF.Abs(Velocity) > SpinActiveVelocityThreshold;

    public void Add(float degrees, Vector3 axis, float targetVelocity)
    {
        (Velocity, LocalAxis, TargetVelocity) = (0, axis, targetVelocity);
        StartBudget = Budget += degrees;
    }

    public void UseBudget(float frame)
    {
        if (!IsTurning)
            return;
        var turned = MathF.Abs(Velocity) * frame;
        Budget = Math.Max(0, Budget - turned);
        CumulativeAngle += turned;
    }

    public void Reset() => this = new SpinChannel { StartBudget = StartBudget };
}
