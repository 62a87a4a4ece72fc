using Dova.Engine;

namespace Dova.Art.Riders;

/// <summary>
/// Puts hands on bars and feet on pegs, whatever the vehicle: two bones reach for a target, their joint points where it is told.
/// </summary>
public static class Limbs
{
    static readonly Vector3 BallOfFoot = new(0, -Skeleton.SoleDepth, 0.070f);

    /// <summary>The bar direction points outwards, away from the middle of the vehicle.</summary>
    /// <param name="straightWrist">At 1 the hand holds nothing and goes on from the forearm.</param>
    public static void Grip(Pose pose, bool left, Vector3 grip, Vector3 barOutward, Vector3 elbowDirection, float straightWrist = 0)
    {
        var hand = HandOnBar(Vector3.Normalize(barOutward));
        pose[Bone.HandR.OnSide(left)] = hand;
        var held = Gloves.BarCentre with { X = left ? -Gloves.BarCentre.X : Gloves.BarCentre.X };
        BendArm(pose, left, grip - Vector3.Transform(held, hand), elbowDirection);
        pose[Bone.HandR.OnSide(left)] = pose[Bone.FingersR.OnSide(left)] = Quaternion.Slerp(hand, pose[Bone.ForearmR.OnSide(left)], straightWrist);
    }

    public static void Plant(Pose pose, bool left, Vector3 ground, Quaternion foot, Vector3 kneeDirection)
    {
        pose[Bone.FootR.OnSide(left)] = foot;
        BendLeg(pose, left, ground - Vector3.Transform(BallOfFoot, foot), kneeDirection);
    }

    static void BendLeg(Pose pose, bool left, Vector3 ankle, Vector3 kneeDirection)
    {
        var thigh = Bone.ThighR.OnSide(left);
        var (upper, lower, bend) = Reach(pose.Joint(thigh), ankle, Skeleton.ThighLength, Skeleton.ShinLength, kneeDirection);
        pose[thigh] = Along(upper, bend);
        pose[Bone.ShinR.OnSide(left)] = Along(lower, bend);
    }

    static void BendArm(Pose pose, bool left, Vector3 wrist, Vector3 elbowDirection)
    {
        var upperArm = Bone.UpperArmR.OnSide(left);
        var (upper, lower, bend) = Reach(pose.Joint(upperArm), wrist, Skeleton.UpperArmLength, Skeleton.ForearmLength, elbowDirection);
        pose[upperArm] = Along(upper, -bend);
        pose[Bone.ForearmR.OnSide(left)] = ShareTwist(Along(lower, -bend), pose[Bone.HandR.OnSide(left)], lower);
    }

    static (Vector3 Upper, Vector3 Lower, Vector3 Bend) Reach(Vector3 root, Vector3 target, float upperLength, float lowerLength,
        Vector3 hint)
    {
        var reach = Math.Clamp(Vector3.Distance(root, target), MathF.Abs(upperLength - lowerLength) + 0.01f,
            (upperLength + lowerLength) * 0.998f);
        var direction = Vector3.Normalize(target - root);
        var bend = Vector3.Normalize(hint - direction * Vector3.Dot(hint, direction));
        var cosine = (upperLength * upperLength + reach * reach - lowerLength * lowerLength) / (2 * upperLength * reach);
        var joint = direction * cosine * upperLength + bend * MathF.Sqrt(1 - cosine * cosine) * upperLength;
        return (Vector3.Normalize(joint), Vector3.Normalize(direction * reach - joint), bend);
    }

    /// <summary>The turn of a limb bone, which hangs down its own y axis and faces forward.</summary>
    static Quaternion Along(Vector3 limb, Vector3 front) => Rotations.Look(front + limb * Vector3.Dot(front, -limb), -limb);

    static Quaternion HandOnBar(Vector3 barOutward)
    {
        var fingers = new Vector3(0, -0.45f, 0.89f);
        return Rotations.Look(-barOutward, -fingers);
    }

    /// <summary>A forearm follows half of its hand's twist, as bones do.</summary>
    static Quaternion ShareTwist(Quaternion forearm, Quaternion hand, Vector3 axis)
    {
        var difference = hand * Quaternion.Conjugate(forearm);
        var along = Vector3.Dot(new Vector3(difference.X, difference.Y, difference.Z), axis);
        var angle = 2 * MathF.Atan2(along, difference.W);
        if (angle > MathF.PI)
            angle -= MathF.Tau;
        if (angle < -MathF.PI)
            angle += MathF.Tau;
        return Quaternion.CreateFromAxisAngle(axis, angle * 0.5f) * forearm;
    }
}
