using Dova.Art.Bikes;
using Dova.Engine;

namespace Dova.Art.Riders;

/// <summary>
/// Seats a rider on a bike: hands on the steered grips, feet on the pegs, the body going with the lean. It runs after the rig that
/// moves him and before the cameras that look at him.
/// </summary>
[ExecutionOrder(-5)]
public sealed class RiderView : Component
{
    /// <summary>From the shoulder to the grip, with the arm not quite straight.</summary>
    const float ArmReach = 0.47f;

    /// <summary>Kicks of a leg and punches of a fist, in radians a second.</summary>
    const float KickRate = 17, PunchRate = 11;

    public BikeView Bike = null!;

    /// <summary>Sets him apart from others who do the same at the same time.</summary>
    public int Habit;

    /// <summary>The bike's lean to the right in degrees, which the rider hangs into.</summary>
    public float Lean;

    /// <summary>From 0 (upright) to 1 (flat on the tank).</summary>
    public float Tuck = 0.4f;

    /// <summary>Metres by which he stands up from the saddle.</summary>
    public float Rise;

    /// <summary>Degrees by which the head turns to the right.</summary>
    public float Look;

    /// <summary>At 1 only his hands hold on, and his legs kick in the air.</summary>
    public float Float;

    /// <summary>At 1 his left fist punches the sky.</summary>
    public float Cheer;

    /// <summary>At 1 he has left the bike and sprawls at this place of the world.</summary>
    public float Thrown;
    public Vector3 ThrownPosition;
    public Quaternion ThrownRotation = Quaternion.Identity;

    /// <summary>How wildly the limbs of a thrown rider go, 0 to 1.</summary>
    public float Flail;

    /// <summary>In the order of <see cref="Bone"/>.</summary>
    public Transform[] Bones = [];

    readonly Pose pose = new(), sprawl = new();

    protected override void OnLateUpdate()
    {
        var hang = Lean / 45;
        var steerTurn = BikeLayout.SteerTurn(Bike.Steer);
        PlaceTrunk(hang);
        foreach (var left in (ReadOnlySpan<bool>)[false, true])
            KeepGripInReach(left, steerTurn);
        foreach (var left in (ReadOnlySpan<bool>)[false, true])
        {
            PlaceArm(left, steerTurn);
            PlaceLeg(left, hang);
        }
        if (Thrown > 0)
        {
            Sprawl.Shape(sprawl, Quaternion.Inverse(Transform.Rotation) * ThrownRotation, Swing(KickRate), Flail);
            pose.BlendTo(sprawl, Thrown);
            pose.PelvisPosition = Transform.InverseTransformPoint(ThrownPosition);
        }
        pose.ApplyTo(Bones);
    }

    void PlaceTrunk(float hang)
    {
        pose.PelvisPosition = BikeLayout.Saddle
            + new Vector3(hang * 0.05f, 0.108f - MathF.Abs(hang) * 0.008f + Rise + 0.42f * Float, -0.02f * Tuck - Rise * 0.4f);
        pose[Bone.Pelvis] = Rotations.Euler(8 + 14 * Tuck + 40 * Float, 0, -hang * 6);
        pose[Bone.Spine] = Rotations.Euler(22 + 24 * Tuck + 32 * Float, Look * 0.1f, -hang * 10);
        pose[Bone.Chest] = Rotations.Euler(32 + 32 * Tuck + 22 * Float - 14 * Cheer, Look * 0.2f, -hang * 12);
        pose[Bone.Neck] = Rotations.Euler(20 + 18 * Tuck - 14 * Cheer, Look * 0.5f, hang * 2);
        pose[Bone.Head] = Rotations.Euler(2 + 4 * Tuck - 12 * Cheer, Look, hang * 16);
        pose[Bone.Tail] = pose[Bone.Head];
        pose[Bone.ShoulderR] = Quaternion.Slerp(pose[Bone.Chest], Rotations.Euler(20, -18, 6), 0.35f);
        pose[Bone.ShoulderL] = Quaternion.Slerp(pose[Bone.Chest], Rotations.Euler(20, 18, -6), 0.35f);
    }

    /// <summary>However far he is lifted, his arms hold him at the handlebar.</summary>
    void KeepGripInReach(bool left, Quaternion steerTurn)
    {
        var way = BikeLayout.Steered(BikeLayout.Grip * Mirror(left), steerTurn) - pose.Joint(Bone.UpperArmR.OnSide(left));
        pose.PelvisPosition += way - Vectors.ClampLength(way, ArmReach);
    }

    void PlaceArm(bool left, Quaternion steerTurn)
    {
        var mirror = Mirror(left);
        var cheer = left ? Cheer : 0;
        var sky = pose.Joint(Bone.UpperArmR.OnSide(left)) + new Vector3(0.2f, 0.42f + 0.08f * MathF.Sin(Swing(PunchRate)), 0.12f) * mirror;
        Limbs.Grip(pose, left, Vector3.Lerp(BikeLayout.Steered(BikeLayout.Grip * mirror, steerTurn), sky, cheer),
            Vector3.Transform(new Vector3(1, 0.02f, -0.20f) * mirror, steerTurn), new Vector3(0.9f, 0.15f - 0.3f * Tuck, -0.35f) * mirror,
            straightWrist: cheer);
    }

    void PlaceLeg(bool left, float hang)
    {
        var mirror = Mirror(left);
        var (sin, cos) = MathF.SinCos(Swing(KickRate) + (left ? MathF.PI : 0));
        var air = pose.PelvisPosition + new Vector3(0.66f, -0.06f + 0.26f * sin, -0.2f + 0.12f * cos) * mirror;
        // In a bend the inner knee points at the road.
        var inside = MathF.Max(0, hang * mirror.X);
        Limbs.Plant(pose, left, Vector3.Lerp(BikeLayout.Peg * mirror, air, Float),
            Rotations.Euler(12 + 60 * Float, mirror.X * (12 - 40 * Float), 0),
            new Vector3(0.22f + inside * 0.9f, 0.35f - 1.1f * Float, 0.9f) * mirror);
    }

    float Swing(float rate) => (float)((Time.Now * rate + Habit) % Math.Tau);

    static Vector3 Mirror(bool left) => new(left ? -1 : 1, 1, 1);
}
