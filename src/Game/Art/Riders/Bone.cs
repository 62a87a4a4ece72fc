/*
 * Numbers the bones so that side and mirror image can be read from the lowest bit.
 */
namespace Dova.Art.Riders;

/// <summary>Left bones follow their right counterparts directly, so mirroring a model only swaps neighbours.</summary>
public enum Bone
{
    Pelvis, Spine, Chest, Neck, Head, Tail,
    /// <summary>
    /// ShoulderR must keep an even number, now 6: UpperArmR is 8, and flipping its lowest bit gives
    /// 9, UpperArmL.
    /// </summary>
    ShoulderR, ShoulderL, UpperArmR, UpperArmL, ForearmR, ForearmL, HandR, HandL, FingersR, FingersL,
    ThighR, ThighL, ShinR, ShinL, FootR, FootL
}

public static class Bones
{
    public const int Count = (int)Bone.FootL + 1;

    public static bool IsPaired(this Bone bone) => bone >= Bone.ShoulderR;

    public static bool IsLeft(this Bone bone) => bone.IsPaired() && ((int)bone & 1) == 1;

    public static Bone OnSide(this Bone right, bool left) => left && right.IsPaired() ? right + 1 : right;

    public static int Mirrored(int bone) => (Bone)bone < Bone.ShoulderR ? bone : bone ^ 1;
}
