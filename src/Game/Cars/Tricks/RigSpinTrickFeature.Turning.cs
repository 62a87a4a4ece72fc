/*
 * Moves spinRoot, the visible part of the vehicle, one frame at a time. While turning budget is
 * left, TickSpin calls TurnFreely, or TurnForLanding once the landing is being prepared; when
 * nothing spins, LateUpdate calls Settle. Both turning methods go through Rotate with an offset
 * from PivotOffset, which shifts the position as well as the rotation, so both have to be brought
 * back to rest. ReturnToNeutral only arms the swing that Settle then plays, whereas SnapToNeutral
 * ends it at once.
 */
using Dova.Engine;

namespace Dova.Core.Cars;

public sealed partial class RigSpinTrickFeature
{
    /// <summary>The speeds of correction are given per frame of this rate.</summary>
    const float ReferenceRate = 60;

    Vector3 lastPivotProjectionAxis;
    bool isReturningToNeutral;
    Quaternion returnStart;
    float returnTime;
    Vector3 spinRootPositionVelocity;

    /// <summary>
    /// Overshoots before it rests: 0.25 gives 1 + 2^-2.5, about 1.18, so the vehicle swings past
    /// upright and back.
    /// </summary>
    static float ElasticOut(float t) => t <= 0 ? 0 : t >= 1 ? 1 : MathF.Pow(2, -10 * t) * MathF.Sin((t - 0.125f) * 4 * MathF.PI) + 1;

    void TurnFreely(float frame)
    {
        Turn(yawChannel.AngularVelocity + pitchChannel.AngularVelocity + rollChannel.AngularVelocity, frame);
        yawChannel.UseBudget(frame);
        pitchChannel.UseBudget(frame);
        rollChannel.UseBudget(frame);
        var left = TotalBudget;
        if (left >= ghostCorrectionDegrees)
            return;
        // The pull grows as the budget runs out: with 45 of 90 degrees left and speed 360, a frame
        // of 1/60 s takes away about 4.9% of the tilt.
        var pull = left > 0 ? Approach((1 - left / ghostCorrectionDegrees) * ghostCorrectionSpeed, frame) : frame * spinReturnDamping;
        // The axis remembered from Turn keeps the correction about the same point as the turn.
        Rotate(Quaternion.Slerp(spinRoot.LocalRotation, Quaternion.Identity, Numbers.Clamp01(pull)), PivotOffset(lastPivotProjectionAxis));
    }

    /// <summary>Only the spin goes on. The vehicle is levelled in the time that is left.</summary>
    void TurnForLanding(float timeLeft, float frame)
    {
        Turn(yawChannel.AngularVelocity, frame);
        yawChannel.UseBudget(frame);
        var ahead = Vector3.Transform(Vector3.UnitZ, spinRoot.LocalRotation) with { Y = 0 };
        var level = ahead.LengthSquared() > 0.001f ? Rotations.Look(ahead) : Quaternion.Identity;
        // With 0.1 s left and frames of 0.02 s the shares are 1/5, 1/4, 1/3 and so on up to 1, so
        // the vehicle is level just in time; the lower bound keeps the share from passing 1.
        var blend = frame / Math.Max(timeLeft, frame);
        Rotate(Quaternion.Slerp(spinRoot.LocalRotation, level, blend), PivotOffset(Vector3.UnitY));
        spinRoot.LocalPosition *= 1 - blend;
    }

    static float Approach(float speed, float frame) => 1 - MathF.Exp(-frame * speed / ReferenceRate);

    void Turn(Vector3 angularVelocity, float frame)
    {
        var axis = Vectors.Normalize(angularVelocity);
        if (axis != Vector3.Zero)
            Rotate(Rotations.AngleAxis(angularVelocity.Length() * frame, axis) * spinRoot.LocalRotation, PivotOffset(axis));
    }

    /// <summary>The point at the offset stays where it is.</summary>
    void Rotate(Quaternion rotation, Vector3 offset) => spinRoot.SetLocalPose(
        spinRoot.LocalPosition + Vector3.Transform(offset, spinRoot.LocalRotation) - Vector3.Transform(offset, rotation),
        Quaternion.Normalize(rotation));

    /// <summary>A spin is about the vehicle's own upright line, wherever the pivot lies.</summary>
    Vector3 PivotOffset(Vector3 axis)
    {
        var offset = Vector3.Transform(pivot.Position - spinRoot.Position, Quaternion.Inverse(spinRoot.Rotation));
        if (axis == Vector3.Zero)
            return offset;
        // Yaw mixed with an equally fast flip has an axis Y of about 0.71, so it turns about the
        // full offset instead.
        var isSpin = projectYawPivotToSpinAxis && MathF.Abs(axis.Y) > 0.99f;
        lastPivotProjectionAxis = isSpin ? axis : Vector3.Zero;
        return isSpin ? Vectors.Project(offset, axis) : offset;
    }

    void ReturnToNeutral() =>
        (isReturningToNeutral, returnStart, returnTime, spinRootPositionVelocity) = (true, spinRoot.LocalRotation, 0, Vector3.Zero);

    void SnapToNeutral()
    {
        // Otherwise Settle would go on from returnStart and tilt the vehicle again.
        isReturningToNeutral = false;
        spinRoot.SetLocalPose(Vector3.Zero, Quaternion.Identity);
    }

    /// <summary>After a turn the vehicle swings back upright; what is left then fades.</summary>
    void Settle(float frame)
    {
        var (position, rotation) = (spinRoot.LocalPosition, spinRoot.LocalRotation);
        if (isReturningToNeutral)
        {
            returnTime += frame;
            // In the last frame the flag falls and ElasticOut gives 1, so the rotation ends
            // upright; what remains of the position is left to the other branch.
            isReturningToNeutral = returnTime < returnDuration;
            spinRoot.SetLocalPose(Smooth.Damp(position, Vector3.Zero, ref spinRootPositionVelocity, positionReturnSmoothTime, frame),
                Quaternion.Normalize(Quaternion.Slerp(returnStart, Quaternion.Identity, ElasticOut(returnTime / returnDuration))));
        }
        else if (position != Vector3.Zero || !rotation.IsIdentity)
        {
            var blend = Numbers.Clamp01(spinReturnDamping * frame);
            spinRoot.SetLocalPose(position * (1 - blend), Quaternion.Slerp(rotation, Quaternion.Identity, blend));
        }
    }
}
