using Dova.Art.Bikes;
using Dova.Engine;

namespace Dova.Art.Riders;

/// <summary>Seats a rider on a bike: hands on the steered grips, feet on the pegs, the body going with the lean.</summary>
public sealed class RiderView : Component
{
    public BikeView Bike = null!;

    /// <summary>The bike's lean to the right in degrees, which the rider hangs into.</summary>
    public float Lean;

    /// <summary>From 0 (upright) to 1 (flat on the tank).</summary>
    public float Tuck = 0.4f;

    /// <summary>Metres by which he stands up from the saddle.</summary>
    public float Rise;

    /// <summary>Degrees by which the head turns to the right.</summary>
    public float Look;

    /// <summary>In the order of <see cref="Bone"/>.</summary>
    public Transform[] Bones = [];

    readonly Pose pose = new();

    protected override void OnLateUpdate()
    {
        var hang = Lean / 45;
        pose.PelvisPosition = BikeLayout.Saddle
            + new Vector3(hang * 0.05f, 0.108f - MathF.Abs(hang) * 0.008f + Rise, -0.02f * Tuck - Rise * 0.4f);
        pose[Bone.Pelvis] = Rotations.Euler(8 + 14 * Tuck, 0, -hang * 6);
        pose[Bone.Spine] = Rotations.Euler(22 + 24 * Tuck, Look * 0.1f, -hang * 10);
        pose[Bone.Chest] = Rotations.Euler(32 + 32 * Tuck, Look * 0.2f, -hang * 12);
        pose[Bone.Neck] = Rotations.Euler(20 + 18 * Tuck, Look * 0.5f, hang * 2);
        pose[Bone.Head] = Rotations.Euler(2 + 4 * Tuck, Look, hang * 16);
        pose[Bone.Tail] = pose[Bone.Head];
        var steerTurn = BikeLayout.SteerTurn(Bike.Steer);
        PlaceSide(false, steerTurn, hang);
        PlaceSide(true, steerTurn, hang);
        pose.ApplyTo(Bones);
    }

    void PlaceSide(bool left, Quaternion steerTurn, float hang)
    {
        var side = left ? -1 : 1;
        var mirror = new Vector3(side, 1, 1);
        pose[Bone.ShoulderR.OnSide(left)] = Quaternion.Slerp(pose[Bone.Chest], Rotations.Euler(20, -side * 18, side * 6), 0.35f);
        Limbs.Grip(pose, left, BikeLayout.Steered(BikeLayout.Grip * mirror, steerTurn),
            Vector3.Transform(new Vector3(side, 0.02f, -0.20f), steerTurn), new Vector3(side * 0.9f, 0.15f - 0.3f * Tuck, -0.35f));
        // In a bend the inner knee points at the road.
        var inside = MathF.Max(0, hang * side);
        Limbs.Plant(pose, left, BikeLayout.Peg * mirror, Rotations.Euler(12, side * 12, 0),
            new Vector3(side * (0.22f + inside * 0.9f), 0.35f, 0.9f));
    }
}
