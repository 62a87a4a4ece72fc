/*
 * Models the parts that turn with the handlebar, in bike space. Steering holds the upper tubes,
 * clamps and bar, while ForkLegs holds what slides below them; BikeMesh gives the two different
 * bones, so the legs can move into the tubes. Places on the fork are given as metres down the
 * steering axis from LegTop, with the axle at 0.72. Single-sided parts are mirrored at the end.
 */
using Dova.Art.Liveries;
using Dova.Engine.Modelling;

namespace Dova.Art.Bikes;

public static class FrontEnd
{
    const float LegSpread = 0.108f;
    /// <summary>
    /// Only X differs from ForkTop, so both legs run parallel to the steering axis.
    /// </summary>
    static readonly Vector3 LegTop = BikeLayout.ForkTop with { X = LegSpread };
    static readonly Vector3 Down = -BikeLayout.SteeringAxis;

    public static Model Steering() => Model.Of(UpperLegs(), Clamps(), HandleBar());

    /// <summary>
    /// The guard runs from 34 degrees ahead of straight up to 48 degrees behind it, and a taper of
    /// 0.45 leaves 55 percent of the half width at the ends.
    /// </summary>
    public static Model Mudguard() => Fender.Over(BikeLayout.FrontAxle, 0.145f, -34, 48, 0.45f, 700).Painted(Swatch.Primary, Finish.Lacquer);

    public static Model ForkLegs()
    {
        // The slider starts at 0.36, inside the upper tube that ends at 0.40, and is thinner than
        // it (0.0215 against 0.0315). The overlap hides its top end, and compression only pushes
        // it further in.
        var slider = new Model().Rod(LegTop + Down * 0.36f, LegTop + Down * 0.68f, 0.0215f, 12).Painted(Swatch.Steel, Finish.Metallic);
        var foot = new Model().Box(Vector3.Zero, new(0.045f, 0.13f, 0.062f), 0.014f).Placed(Tilted(LegTop + Down * 0.70f))
            .Painted(Swatch.DarkMetal, Finish.Satin);
        var caliper = new Model().Box(Vector3.Zero, new(0.046f, 0.105f, 0.052f), 0.012f)
            .Placed(Tilted(LegTop + Down * 0.645f + new Vector3(-0.022f, 0.03f, -0.062f))).Painted(Swatch.Accent, Finish.Lacquer);
        // The axle crosses the whole fork, so it is added after the mirroring instead of being
        // doubled by it.
        var axle = new Model().Disc(0.019f, 0.29f, 0.005f, 12).Moved(BikeLayout.FrontAxle).Painted(Swatch.Gold, Finish.Metallic);
        return Model.Of(Model.Of(slider, foot, caliper).WithMirror(), axle);
    }

    static Model UpperLegs()
    {
        var tube = new Model().Rod(LegTop - Down * 0.02f, LegTop + Down * 0.40f, 0.0315f, 14, 0.15f).Painted(Swatch.Gold, Finish.Metallic);
        var cap = new Model().Rod(LegTop - Down * 0.035f, LegTop - Down * 0.01f, 0.022f, 10).Painted(Swatch.Accent, Finish.Metallic);
        // The seal covers the tube's lower edge at 0.40, from 15 mm above it to 15 mm below.
        var seal = new Model().Rod(LegTop + Down * 0.385f, LegTop + Down * 0.415f, 0.034f, 14, 0.2f)
            .Painted(Swatch.DarkPlastic, Finish.Plastic);
        return Model.Of(tube, cap, seal).WithMirror();
    }

    static Model Clamps()
    {
        // The clamps lie on the centre line and are not mirrored. Their half width of 0.145 takes
        // in the tubes, which reach out to 0.1395.
        var centre = BikeLayout.ForkTop + new Vector3(0, 0, -0.012f);
        var top = new Model().Box(Vector3.Zero, new(0.29f, 0.030f, 0.095f), 0.011f).Placed(Tilted(centre + Down * 0.015f));
        var lower = new Model().Box(Vector3.Zero, new(0.29f, 0.045f, 0.095f), 0.014f).Placed(Tilted(centre + Down * 0.20f));
        return Model.Of(top, lower).Painted(Swatch.DarkMetal, Finish.Satin);
    }

    static Model HandleBar()
    {
        var grip = BikeLayout.Grip;
        // This is the direction of the right grip, slightly upwards and back. The parts around the
        // grip are placed by their distance along it, with neighbours overlapping by about 2 mm so
        // that no gap shows.
        var outward = Vector3.Normalize(new Vector3(1, 0.02f, -0.20f));
        // The path begins just past the centre, at x = -0.001, so the mirrored halves overlap
        // there.
        var bar = new Model().Tube(Curve.Through(4, new Vector3(-0.001f, 1.035f, 0.285f), new(0.07f, 1.035f, 0.285f),
            new(0.16f, 1.052f, 0.275f), grip - outward * 0.10f, grip + outward * 0.03f), 0.026f, 8)
            .Painted(Swatch.Accent, Finish.Lacquer);
        var rubber = new Model().Rod(grip - outward * 0.062f, grip + outward * 0.068f, 0.0195f, 12, 0.2f)
            .Painted(Swatch.Rubber, Finish.Rubber);
        var flange = new Model().Rod(grip - outward * 0.072f, grip - outward * 0.060f, 0.028f, 12).Painted(Swatch.Accent, Finish.Plastic);
        var end = new Model().Rod(grip + outward * 0.066f, grip + outward * 0.090f, 0.0215f, 12).Painted(Swatch.Accent, Finish.Metallic);
        var lever = new Model().Tube(Curve.Through(4, grip - outward * 0.095f + new Vector3(0, 0, 0.03f),
            grip - outward * 0.03f + new Vector3(0, 0.002f, 0.068f), grip + outward * 0.065f + new Vector3(0, -0.004f, 0.062f)),
            t => 0.008f - 0.002f * t, 6).Painted(Swatch.Steel, Finish.BrushedMetal);
        var pump = new Model().Box(Vector3.Zero, new(0.052f, 0.034f, 0.046f), 0.010f)
            .Moved(grip - outward * 0.108f + new Vector3(0, 0.010f, 0.014f)).Painted(Swatch.DarkPlastic, Finish.Plastic);
        var riser = new Model().Box(new(0.045f, 1.015f, 0.285f), new(0.05f, 0.055f, 0.05f), 0.012f).Painted(Swatch.DarkMetal, Finish.Satin);
        return Model.Of(bar, rubber, flange, end, lever, pump, riser).WithMirror();
    }

    /// <summary>
    /// The turn takes the y axis onto the steering axis, about 25 degrees back. It comes before the
    /// translation, so a box turns about its own centre and then goes to its place.
    /// </summary>
    static Matrix4x4 Tilted(Vector3 place) =>
        Matrix4x4.CreateRotationX(MathF.Atan2(BikeLayout.SteeringAxis.Z, BikeLayout.SteeringAxis.Y)) * Matrix4x4.CreateTranslation(place);
}
