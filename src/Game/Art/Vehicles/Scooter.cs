/*
 * Builds the scooter's moving nodes in AddView and its mesh in Create, both from the same
 * constants. Bone, Pivots and view.Bones must keep one order, or parts would move with the wrong
 * node. Stem, shield, fork and front guard are bound to the steering, and each wheel to a bone of
 * its own. Here z points ahead and y up, and paired parts are built for positive x and mirrored.
 */
using Dova.Art.Liveries;
using Dova.Engine;
using Dova.Engine.Modelling;
using static Dova.Art.Vehicles.VehicleView;

namespace Dova.Art.Vehicles;

/// <summary>A kick scooter with fat tyres and a shield on its stem.</summary>
static class Scooter
{
    const float DeckTop = 0.205f, WheelRadius = 0.145f;

    enum Bone { Deck, Steering, FrontWheel, RearWheel }

    /// <summary>
    /// Axles are one radius up, so that the tyres just touch the ground at 0.
    /// </summary>
    static readonly Vector3 Rear = new(0, WheelRadius, -0.46f), Front = new(0, WheelRadius, 0.56f);
    static readonly Vector3 StemFoot = new(0, 0.30f, 0.47f), StemHead = new(0, 1.08f, 0.28f);
    static readonly Vector3 Grip = new(0.235f, 1.095f, 0.255f);

    /// <summary>
    /// Indexed like Bone, so the front wheel comes before the rear.
    /// </summary>
    public static readonly Vector3[] Pivots = [Vector3.Zero, StemFoot, Front, Rear];

    public static VehicleView AddView(SceneObject model) => model.AddComponent<VehicleView>(view =>
    {
        var deck = view.Body = Node(model.Transform, "Deck", Vector3.Zero);
        var steering = view.AddSteering(deck, StemFoot, StemHead - StemFoot);
        // The front wheel hangs from the steering and turns with it; the rear one stays with the
        // deck.
        view.Wheels = [Node(steering, "Front wheel", Front), Node(deck, "Rear wheel", Rear)];
        view.Bones = [deck, steering, .. view.Wheels];
        (view.Stance, view.Saddle) = (new Stance(Front.Z, Rear.Z, WheelRadius, 0.04f, 0.12f), new Vector3(0, DeckTop, -0.02f));
        view.LeftFoot = Node(deck, "Left foot rest", new(-0.035f, DeckTop, 0.13f));
        view.RightFoot = Node(deck, "Right foot rest", new(0.04f, DeckTop, -0.13f));
        (view.LeftGrip, view.RightGrip) = Pair(steering, "grip", Grip);
        // The pipe in Tail ends at this same point; move both together.
        var (left, right) = Pair(deck, "nozzle", new(0.095f, 0.16f, -0.5f), new(0.05f, 0.1f, -1));
        (view.Nozzles, view.Tips) = ([left, right], [Node(deck, "Tail lamp", new(0, 0.3f, -0.58f))]);
    });

    public static Model Create() => Model.Of(
        Model.Of(Deck(), Tail()).OnBone((int)Bone.Deck),
        Model.Of(Stem(), Shield(), Fork()).OnBone((int)Bone.Steering),
        Wheel(Front).OnBone((int)Bone.FrontWheel), Wheel(Rear).OnBone((int)Bone.RearWheel)).WithOcclusion(0.4f);

    static Model Deck()
    {
        // A side view in z and y, whose front end climbs to meet the stem at about y = 0.39.
        // Within then limits the width by z: 0.115 to each side underfoot, 0.075 at the tail and
        // 0.045 at the neck.
        var shape = Fields.Silhouette(Outline.Rounded(0.04f, 4, new(-0.33f, 0.25f), new(-0.26f, DeckTop), new(0.24f, DeckTop),
                new(0.42f, 0.43f), new(0.47f, 0.39f), new(0.37f, 0.19f), new(0.26f, 0.115f), new(-0.26f, 0.115f), new(-0.33f, 0.17f)))
            .Within(p => MathF.Abs(p.X) - Curve.Sample(p.Z, (-0.36f, 0.075f), (-0.22f, 0.115f), (0.18f, 0.115f), (0.36f, 0.045f)), 0.016f);
        var body = Sculpt.Symmetric(shape, new(0, 0.08f, -0.45f), new(0.16f, 0.48f, 0.52f), 0.0085f, 1100);
        var mat = new Model().Box(new(0, DeckTop, -0.015f), new(0.17f, 0.008f, 0.44f), 0.003f);
        var light = new Model().Box(new(0.118f, 0.165f, 0), new(0.012f, 0.016f, 0.34f), 0.004f)
            .Painted(Swatch.Accent, new Finish(0.4f, 0, 0, 0.5f));
        return Model.Of(body.Painted(Swatch.Primary, Finish.Lacquer), mat.Painted(Swatch.DarkPlastic, Finish.Rubber), light.WithMirror());
    }

    static Model Tail()
    {
        var arm = new Model().Rod(new(0.06f, 0.17f, -0.26f), Rear with { X = 0.06f }, 0.02f, 8).Painted(Swatch.DarkMetal, Finish.Satin);
        var pipe = new Model().Rod(new(0.09f, 0.15f, -0.26f), new(0.095f, 0.16f, -0.5f), 0.026f, 12).Painted(Swatch.Gold, Finish.Metallic);
        var lamp = new Model().Box(new(0, 0.275f, -0.585f), new(0.085f, 0.03f, 0.03f), 0.008f).Painted(Swatch.TailLamp, Finish.Lamp);
        return Model.Of(Model.Of(arm, pipe).WithMirror(), Guard(Rear, -55, 50), lamp);
    }

    /// <summary>Angles are degrees back from straight up.</summary>
    static Model Guard(Vector3 axle, float from, float to)
    {
        // A shell 0.014 thick around the wheel. Its middle is 0.171 from the axle at x = 0 but
        // only 0.153 at x = 0.055, as 6 times x squared is taken off, so it bends down over the
        // tyre's shoulders.
        Field ring = p => MathF.Abs(new Vector2(p.Y - axle.Y, p.Z - axle.Z).Length() - WheelRadius - 0.026f + p.X * p.X * 6) - 0.007f;
        var shell = ring.Within(p => MathF.Abs(p.X) - 0.055f, 0.005f).Within(p =>
        {
            var angle = MathF.Atan2(axle.Z - p.Z, p.Y - axle.Y) * Angles.ToDegrees;
            // Degrees past either end become metres along the tyre, to match the other distances:
            // with to at 50, an angle of 60 is 10 degrees outside, or 0.025.
            return MathF.Max(from - angle, angle - to) * Angles.ToRadians * WheelRadius;
        }, 0.005f);
        // The box starts at the axle's height, so a guard can reach no further than 90 degrees to
        // either side.
        return Sculpt.Symmetric(shell, axle - new Vector3(0, 0, 0.22f), axle + new Vector3(0.08f, 0.22f, 0.22f), 0.006f, 260)
            .Painted(Swatch.Primary, Finish.Lacquer);
    }

    static Model Wheel(Vector3 axle)
    {
        var tyre = new Model().Lathe(28, 60, new(-0.032f, 0.088f), new(-0.044f, 0.104f), new(-0.038f, 0.130f), new(-0.016f, WheelRadius),
            new(0.016f, WheelRadius), new(0.038f, 0.130f), new(0.044f, 0.104f), new(0.032f, 0.088f)).Painted(Swatch.Rubber, Finish.Rubber);
        var rim = new Model()
            .Lathe(24, 40, new(-0.02f, 0.076f), new(-0.034f, 0.09f), new(0.034f, 0.09f), new(0.02f, 0.076f), new(-0.02f, 0.076f))
            .Disc(0.03f, 0.06f, 0.006f, 12);
        // Spokes reach from 0.017 to 0.083, into both hub and rim. They turn about the origin, so
        // the wheel is moved to its axle only afterwards.
        for (var spoke = 0; spoke < 5; spoke++)
            using (rim.At(Matrix4x4.CreateRotationX(spoke * MathF.Tau / 5)))
                rim.Box(new(0, 0.05f, 0), new(0.036f, 0.066f, 0.02f), 0.005f);
        return Model.Of(tyre, rim.Painted(Swatch.Rim, Finish.Satin)).Moved(axle);
    }

    static Model Stem()
    {
        // Unit length makes the offsets along it metres: the rubber is 0.115 long, and the end
        // piece overlaps it by 0.002.
        var outward = Vector3.Normalize(new Vector3(1, 0.02f, -0.12f));
        // The bar starts 0.002 past the middle, so that the mirrored halves overlap.
        var half = Model.Of(
            new Model().Rod(StemHead with { X = -0.002f }, Grip, 0.026f, 8).Painted(Swatch.Accent, Finish.Lacquer),
            new Model().Rod(Grip - outward * 0.055f, Grip + outward * 0.06f, 0.0195f, 10, 0.2f).Painted(Swatch.Rubber, Finish.Rubber),
            new Model().Rod(Grip + outward * 0.058f, Grip + outward * 0.08f, 0.023f, 10).Painted(Swatch.Accent, Finish.Plastic));
        return Model.Of(half.WithMirror(),
            new Model().Rod(StemFoot, StemHead, 0.029f, 12, 0.05f).Painted(Swatch.Secondary, Finish.Lacquer),
            new Model().Rod(OnStem(0.03f), OnStem(0.2f), 0.042f, 12).Painted(Swatch.Accent, Finish.Satin),
            new Model().Box(StemHead + new Vector3(0, 0.012f, 0), new(0.08f, 0.05f, 0.065f), 0.014f).Painted(Swatch.DarkPlastic, Finish.Satin));
    }

    static Model Shield()
    {
        // Modelled and printed upright around its own origin, then tilted and moved. The tilt of
        // -0.24 radians is the stem's own lean, the arctangent of 0.19 / 0.78, and the 0.045 holds
        // the plate clear of the stem, whose radius is 0.029.
        var plate = new Model().Plate(Outline.Rounded(0.03f, 3, new(-0.05f, -0.17f), new(0.05f, -0.17f), new(0.115f, 0.1f), new(-0.115f, 0.1f)),
                0.025f, 0.008f).Painted(Swatch.Primary, Finish.Lacquer)
            .Printed(p => new(-p.X, p.Y, p.Z), Sheet.NumberPlate, new(0, 0.015f), new(0.125f, 0.115f));
        var lamp = new Model().Ball(new(0, -0.1f, 0.012f), new(0.034f, 0.034f, 0.016f), 10).Painted(Swatch.HeadLamp, Finish.Lamp);
        return Model.Of(plate, lamp)
            .Placed(Matrix4x4.CreateRotationX(-0.24f) * Matrix4x4.CreateTranslation(OnStem(0.8f) + new Vector3(0, 0, 0.045f)));
    }

    /// <summary>
    /// Legs at x = 0.06 pass the tyre, which is 0.044 wide to each side. The guard belongs here and
    /// not to the wheel, so it steers without spinning.
    /// </summary>
    static Model Fork() => Model.Of(
        Model.Of(new Model().Rod(StemFoot + new Vector3(0.06f, 0.03f, 0), Front with { X = 0.06f }, 0.016f, 8).WithMirror(),
            new Model().Box(StemFoot + new Vector3(0, 0.025f, 0), new(0.15f, 0.035f, 0.07f), 0.012f)).Painted(Swatch.DarkMetal, Finish.Satin),
        Guard(Front, -45, 20));

    /// <summary>
    /// A share of 0 is the foot and 1 the head; 0.8 gives y = 0.924 and z = 0.318.
    /// </summary>
    static Vector3 OnStem(float share) => Vector3.Lerp(StemFoot, StemHead, share);
}
