/*
 * Turns the names of animator parameters into integer hashes once, when the class is first used,
 * so that rigs and their features can address a parameter without hashing its name each frame. A
 * name has to match the parameter in the animator controller letter for letter. StopSpeed stands
 * beside them as a plain threshold and is no parameter.
 */
using Dova.Engine.Animation;

namespace Dova.Core.Cars;

/// <summary>What rigs tell their animators.</summary>
static class RigParameters
{
    /// <summary>Slower than this, in any direction, a vehicle stands.</summary>
    public const float StopSpeed = 0.3f;

    /// <summary>
    /// Computed at run time, hence readonly and not const: unlike StopSpeed, these hashes can't
    /// serve as case labels.
    /// </summary>
    public static readonly int Stop = Animator.Hash("Stop");
    public static readonly int IsGrounded = Animator.Hash("IsGrounded");
    public static readonly int IsBoosting = Animator.Hash("IsBoosting");
    public static readonly int Drift = Animator.Hash("Drift");
    public static readonly int Lean = Animator.Hash("Lean");
    public static readonly int Hang = Animator.Hash("Hang");
    public static readonly int SlopeAngle = Animator.Hash("SlopeAngle");
    public static readonly int RandomOffset = Animator.Hash("RandomOffset");
    public static readonly int Speed = Animator.Hash("Speed");
    public static readonly int ForwardSpeed = Animator.Hash("ForwardSpeed");
    public static readonly int VerticalSpeed = Animator.Hash("VerticalSpeed");
    public static readonly int Push = Animator.Hash("Push");
    public static readonly int PushSpeedMultiplier = Animator.Hash("PushSpeedMultiplier");
    public static readonly int PushPedals = Animator.Hash("PushPedals");
    public static readonly int PedalingSpeedMultiplier = Animator.Hash("PedalingSpeedMultiplier");
    public static readonly int MinPushPedalsTimer = Animator.Hash("MinPushPedalsTimer");
    public static readonly int MaxIdlePedalsTimer = Animator.Hash("MaxIdlePedalsTimer");
}
