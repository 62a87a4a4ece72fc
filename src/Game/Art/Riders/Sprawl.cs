using Dova.Engine;

namespace Dova.Art.Riders;

/// <summary>A rider without a bike: spread out like a starfish, rowing with arms and legs.</summary>
static class Sprawl
{
    /// <param name="swing">Where in their circle the limbs are, in radians.</param>
    /// <param name="flail">From 0 (lying flat) to 1.</param>
    public static void Shape(Pose pose, Quaternion body, float swing, float flail)
    {
        pose[Bone.Pelvis] = pose[Bone.Spine] = body;
        pose[Bone.Chest] = pose[Bone.ShoulderR] = pose[Bone.ShoulderL] = body * Rotations.Euler(-8, 0, 0);
        pose[Bone.Neck] = body * Rotations.Euler(-20, 0, 0);
        pose[Bone.Head] = pose[Bone.Tail] = body * Rotations.Euler(-40, 0, 0);
        foreach (var left in (ReadOnlySpan<bool>)[false, true])
        {
            var side = left ? -1 : 1;
            var (sin, cos) = MathF.SinCos(swing + (left ? MathF.PI : 0));
            var arm = body * Rotations.Euler(0, side * (-15 + 35 * flail * cos), side * (100 + 25 * flail * sin));
            pose[Bone.UpperArmR.OnSide(left)] = arm;
            pose[Bone.ForearmR.OnSide(left)] = pose[Bone.HandR.OnSide(left)] = pose[Bone.FingersR.OnSide(left)] =
                arm * Rotations.Euler(-15, 0, side * 15);

            var thigh = body * Rotations.Euler(-12 - 35 * flail * sin, 0, side * 28);
            pose[Bone.ThighR.OnSide(left)] = thigh;
            pose[Bone.ShinR.OnSide(left)] = thigh * Rotations.Euler(45 + 35 * flail * cos, 0, 0);
            pose[Bone.FootR.OnSide(left)] = pose[Bone.ShinR.OnSide(left)] * Rotations.Euler(20, 0, 0);
        }
    }
}
