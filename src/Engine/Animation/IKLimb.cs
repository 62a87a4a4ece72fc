namespace Dova.Engine.Animation;

/// <summary>Draws a joint to a target.</summary>
public sealed class IKEffector
{
    /// <summary>Without one the weights don't count.</summary>
    public Transform? Target;

    /// <summary>0 to 1.</summary>
    public float PositionWeight;

    /// <summary>0 to 1; at 0 a hand or foot goes straight on from its limb.</summary>
    public float RotationWeight;
}

/// <summary>An arm or a leg of a <see cref="FullBodyIK"/>: two bones, and the hand or foot at their end.</summary>
public sealed class IKLimb
{
    /// <summary>Nearly straight: a limb that locks snaps.</summary>
    const float Longest = 0.995f;

    /// <summary>A limb that is folded to less than this share of its length pushes.</summary>
    const float Cramped = 0.3f;

    /// <summary>The collar bone; legs have none.</summary>
    public Transform? Girdle;

    /// <summary>Upper arm or thigh.</summary>
    public Transform Upper = null!;

    /// <summary>Forearm or shin.</summary>
    public Transform Lower = null!;

    /// <summary>Hand or foot.</summary>
    public Transform End = null!;

    /// <summary>For the hand or foot.</summary>
    public IKEffector Effector = new();

    /// <summary>For the shoulder or hip joint, which takes the trunk along.</summary>
    public IKEffector RootEffector = new();

    /// <summary>Elbow or knee point towards it.</summary>
    public Transform? BendGoal;

    /// <summary>At 0 knees point forward and elbows back.</summary>
    public float BendWeight;

    /// <summary>How much a target that is out of reach draws the trunk after it.</summary>
    public float Pull = 1;

    /// <summary>How much a target that is too near pushes back.</summary>
    public float Push;

    /// <summary>The share of that push which moves the trunk.</summary>
    public float PushParent;

    /// <summary>How far the collar bone turns towards the target.</summary>
    public float Reach;

    Vector3 girdleOffset, upperOffset, goal, bendPoint;
    Quaternion goalRotation, girdleTurn;
    float upperLength, lowerLength;

    /// <summary>Takes the lengths of the bones, which no pose changes.</summary>
    internal void Measure()
    {
        (girdleOffset, upperOffset) = (Girdle?.LocalPosition ?? default, Upper.LocalPosition);
        (upperLength, lowerLength) = (Lower.LocalPosition.Length(), End.LocalPosition.Length());
    }

    /// <summary>Reads the targets, for a limb that hangs on this bone of the trunk.</summary>
    internal void Aim(in IKSpace space, in BonePose trunk)
    {
        girdleTurn = Quaternion.Identity;
        var root = RootOn(trunk);
        goal = root + Vector3.Transform(-Vector3.UnitY, trunk.Rotation) * ((upperLength + lowerLength) * Longest);
        if (Effector.Target is { } target)
            (goal, goalRotation) = (Vector3.Lerp(goal, space.PositionOf(target), Effector.PositionWeight), space.RotationOf(target));
        bendPoint = root + Vector3.Transform(Vector3.UnitZ, trunk.Rotation) * (Girdle == null ? 1 : -1);
        if (BendGoal != null)
            bendPoint = Vector3.Lerp(bendPoint, space.PositionOf(BendGoal), BendWeight);
        if (Girdle != null && Reach > 0)
        {
            var way = Vector3.Transform(goal - trunk.Place(girdleOffset), Quaternion.Conjugate(trunk.Rotation));
            // Shoulders are raised and brought forward, but hang no lower than at rest.
            way.Y = Math.Max(way.Y, 0);
            girdleTurn = Quaternion.Slerp(Quaternion.Identity, Rotations.FromTo(upperOffset, way), Reach);
        }
    }

    /// <summary>How the trunk would have to move for the limb's root to meet its effector.</summary>
    internal Vector3 RootStrain(in IKSpace space, in BonePose trunk) =>
        RootEffector is { Target: { } target, PositionWeight: > 0 and var weight }
            ? (space.PositionOf(target) - RootOn(trunk)) * weight : default;

    /// <summary>How the trunk would have to move for the limb to be at ease.</summary>
    internal Vector3 Strain(in BonePose trunk)
    {
        var way = goal - RootOn(trunk);
        var (distance, length) = (way.Length(), upperLength + lowerLength);
        var strain = Math.Max(0, distance - length * Longest) * Pull - Math.Max(0, length * Cramped - distance) * Push * PushParent;
        return Effector.Target == null || strain == 0 ? default : Vectors.Normalize(way) * (strain * Effector.PositionWeight);
    }

    internal void Solve(in BonePose trunk)
    {
        var root = RootOn(trunk);
        var distance =
            Math.Clamp(Vector3.Distance(root, goal), MathF.Abs(upperLength - lowerLength) + 0.02f, (upperLength + lowerLength) * Longest);
        var direction = Vectors.Normalize(goal - root) is var way && way != default ? way : -Vector3.UnitY;
        var bend = Vectors.Normalize(Vectors.ProjectOnPlane(bendPoint - root, direction));
        if (bend == default)
            bend = Vector3.Transform(Vector3.UnitX, Rotations.Look(direction));
        var cosine = Math.Clamp(
            (upperLength * upperLength + distance * distance - lowerLength * lowerLength) / (2 * upperLength * distance), -1, 1);
        var upperWay = direction * cosine + bend * MathF.Sqrt(1 - cosine * cosine);
        var lowerWay = Vector3.Normalize(direction * distance - upperWay * upperLength);

        // Both bones turn about one hinge, so neither can flip however tightly the limb folds.
        var hinge = Vector3.Cross(bend, direction) * (Girdle == null ? 1 : -1);
        var upper = Along(upperWay, hinge);
        var lower = Along(lowerWay, hinge);
        var end = Effector.Target == null ? lower : Quaternion.Slerp(lower, goalRotation, Effector.RotationWeight);
        if (Girdle != null)
        {
            Girdle.LocalRotation = girdleTurn;
            lower = ShareTwist(lower, end);
        }
        Upper.LocalRotation = Quaternion.Conjugate(trunk.Rotation * girdleTurn) * upper;
        Lower.LocalRotation = Quaternion.Conjugate(upper) * lower;
        End.LocalRotation = Quaternion.Conjugate(lower) * end;
    }

    Vector3 RootOn(in BonePose trunk) => trunk.Place(girdleOffset + Vector3.Transform(upperOffset, girdleTurn));

    static Quaternion Along(Vector3 limb, Vector3 hinge) => Rotations.Look(Vector3.Cross(hinge, -limb), -limb);

    /// <summary>A forearm follows half of its hand's twist, as bones do.</summary>
    static Quaternion ShareTwist(Quaternion forearm, Quaternion hand)
    {
        var difference = Quaternion.Conjugate(forearm) * hand;
        var twist = 2 * MathF.Atan2(difference.W < 0 ? -difference.Y : difference.Y, MathF.Abs(difference.W));
        // The sine lets the share die away towards half a turn, where the twist jumps to the other side.
        return forearm * Quaternion.CreateFromAxisAngle(Vector3.UnitY, MathF.Sin(twist) * 0.6f);
    }
}

/// <summary>Where a bone is while a body is being solved, seen from the body's object.</summary>
record struct BonePose(Vector3 Position, Quaternion Rotation)
{
    public readonly Vector3 Place(Vector3 offset) => Position + Vector3.Transform(offset, Rotation);
}

/// <summary>Sees the world from a body's object.</summary>
readonly struct IKSpace(Transform body)
{
    readonly Matrix4x4 toLocal = body.WorldToLocal;
    readonly Quaternion turnToLocal = Quaternion.Conjugate(body.Rotation);

    public Vector3 PositionOf(Transform target) => Vector3.Transform(target.Position, toLocal);

    public Quaternion RotationOf(Transform target) => turnToLocal * target.Rotation;

    public Vector3 Direction(Vector3 world) => Vector3.Transform(world, turnToLocal);
}
