using Dova.Engine.Modelling;
using static Dova.Art.Riders.Figure;

namespace Dova.Art.Riders;

/// <summary>The right half of the bare body. Garments grow outwards from these volumes.</summary>
public static class BodyShape
{
    /// <summary>The whole bare body, slightly slimmer, which shades whatever is worn.</summary>
    public static readonly Lazy<Model> Stand = new(() =>
    {
        var body = Fields.Join(0.04f, Torso(0), Shoulders(0), UpperArm(0), Forearm(0), Hips(0), Thigh(0), Shin(0),
            On(Bone.Head, Head.Skull), On(Bone.FootR, Sneakers.Upper(0)));
        var (low, high) = (new Vector3(0, 0, -0.35f), new Vector3(0.75f, 1.7f, 0.7f));
        return Sculpt.Symmetric(body.Inflated(-0.010f), low, high, 0.016f, 2400);
    });

    public static Field Torso(float cloth) => Fields.Join(0.06f,
        On(Bone.Chest, Fields.Ellipsoid(new(0, 0.085f, -0.004f), new Vector3(0.154f, 0.140f, 0.110f) + new Vector3(cloth))),
        On(Bone.Spine, Fields.Ellipsoid(new(0, 0.05f, 0), new Vector3(0.138f, 0.13f, 0.106f) + new Vector3(cloth))),
        On(Bone.Pelvis, Fields.Ellipsoid(new(0, 0.035f, 0), new Vector3(0.146f, 0.11f, 0.118f) + new Vector3(cloth))));

    public static Field Shoulders(float cloth) =>
        Fields.Limb(Point(Bone.Chest, 0.03f, 0.165f, -0.01f), Joint(Bone.UpperArmR), 0.056f + cloth, 0.058f + cloth);

    public static Field UpperArm(float cloth) => Fields.Limb(Joint(Bone.UpperArmR), Joint(Bone.ForearmR), 0.058f + cloth, 0.047f + cloth);

    public static Field Forearm(float cloth) =>
        Fields.Limb(Joint(Bone.ForearmR), Point(Bone.ForearmR, 0, -0.225f, 0), 0.047f + cloth, 0.034f + cloth);

    public static Field Hips(float cloth) => Fields.Join(0.05f,
        On(Bone.Pelvis, Fields.Ellipsoid(new(0, 0.01f, -0.005f), new Vector3(0.130f, 0.095f, 0.100f) + new Vector3(cloth))),
        On(Bone.Pelvis, Fields.Ball(new(0.062f, -0.035f, -0.045f), 0.070f + cloth)));

    /// <summary>The trunk of a top, which ends outside the widest trousers at this height over the pelvis.</summary>
    public static Field Top(float cloth, float hem, float overTrousers = 0.005f) => Torso(cloth)
        .With(Fields.Join(0.045f, Hips(0.012f + overTrousers), Thigh(0.014f + overTrousers)), 0.01f).CutAt(Bone.Pelvis, hem, 0.008f);

    public static Field Thigh(float cloth) => Fields.Limb(Joint(Bone.ThighR), Joint(Bone.ShinR), 0.082f + cloth, 0.062f + cloth);

    public static Field Shin(float cloth) =>
        Fields.Limb(Joint(Bone.ShinR), Point(Bone.ShinR, 0, -0.335f, -0.004f), 0.062f + cloth, 0.046f + cloth);

    /// <summary>Closes a sleeve, leg or hem with a rounded edge at a height along the bone.</summary>
    public static Field CutAt(this Field cloth, Bone bone, float y, float rounding) =>
        cloth.Within(On(bone, Fields.HalfSpace(new(0, y, 0), -Vector3.UnitY)), rounding);

    /// <summary>Draws the cloth tight beyond a height along the bone, as ribbed cuffs and hems do.</summary>
    public static Field GatheredBelow(this Field cloth, Bone bone, float y, float depth)
    {
        var seen = SeenFrom(bone);
        return p => cloth(p) + depth * (1 - Curve.SmoothStep(y - 0.006f, y + 0.013f, seen(p).Y));
    }
}
