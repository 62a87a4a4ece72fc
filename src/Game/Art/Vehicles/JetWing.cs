/*
 * Builds the winged pack with its two turbines: AddView sets up the one moving node with its
 * nozzles and tips, and Create the mesh, bound to bone 0. Section gives the wing's outline at a
 * share of the half span; the sculpted field Wing and the paint mapping Graphic both read it, so
 * the picture follows a changed outline. Turbines, lamps and straps are modelled for positive x
 * and mirrored.
 */
using Dova.Art.Liveries;
using Dova.Engine;
using Dova.Engine.Modelling;
using static Dova.Art.Vehicles.VehicleView;

namespace Dova.Art.Vehicles;

/// <summary>A rigid wing worn on the back. It is modelled as seen from the chest: y towards the head, z out of the breast.</summary>
static class JetWing
{
    const float HalfSpan = 1.1f;

    static readonly Vector3 Turbine = new(0.30f, -0.03f, -0.29f);

    public static VehicleView AddView(SceneObject model) => model.AddComponent<VehicleView>(view =>
    {
        var wing = Node(model.Transform, "Wing", Vector3.Zero);
        // Jet's casing ends 0.2 below Turbine, so the exhaust starts at its lip. As children of
        // the wing, nozzles and tips follow the pose set below.
        var (nozzles, tips) = (Pair(wing, "nozzle", Turbine - new Vector3(0, 0.2f, 0), new(0, -1, 0.01f)),
            Pair(wing, "tip", new(HalfSpan, -0.25f, -0.37f)));
        // Until somebody wears it, it leans back and shows its colours, with their letters upright.
        wing.SetLocalPose(new Vector3(0, 0.6f, 0), Rotations.Euler(58, 180, 0));
        (view.Bones, view.Body, view.Saddle) = ([wing], model.Transform, new Vector3(0, 0.75f, -0.15f));
        (view.Nozzles, view.Tips) = ([nozzles.Left, nozzles.Right], [tips.Left, tips.Right]);
    });

    public static Model Create()
    {
        // Sculpted as a mirrored half, yet cut again at x = 0, since Graphic takes a different
        // side for each.
        var (right, left) = Sculpt.Symmetric(Wing, new(0, -0.45f, -0.50f), new(HalfSpan + 0.1f, 0.40f, 0.05f), 0.009f, 2200).Split(p => p.X);
        var lamp = new Model().Ball(new(HalfSpan - 0.01f, -0.19f, -0.36f), new(0.018f, 0.09f, 0.018f), 8).Painted(Swatch.Accent, Finish.Lamp);
        return Model.Of(right.Painted(p => Graphic(p, 1), Finish.Lacquer), left.Painted(p => Graphic(p, -1), Finish.Lacquer),
            Pack(), Model.Of(Jet(), lamp).WithMirror()).OnBone(0).WithOcclusion(0.4f);
    }

    /// <summary>
    /// Gives the middle and half the depth along y. The root runs from -0.24 to 0.22, hence -0.01
    /// and 0.23; the tip from -0.34 to -0.08, hence -0.21 and 0.13. Callers divide by the half,
    /// which stays above zero for a span of 0 to 1, so they clamp it first.
    /// </summary>
    static (float Middle, float HalfChord) Section(float span)
    {
        var (leading, trailing) = (0.22f - 0.30f * span * span, -0.24f - 0.10f * span + 0.05f * MathF.Sin(span * MathF.PI));
        return ((leading + trailing) / 2, (leading - trailing) / 2);
    }

    static Vector2 Graphic(Vector3 p, float side)
    {
        var span = Math.Clamp(MathF.Abs(p.X) / HalfSpan, 0, 1);
        var (middle, halfChord) = Section(span);
        // Root to tip becomes -1 to 1, and trailing to leading edge -0.73 to 0.97.
        return Sheet.Graphic(span * 2 - 1, 0.12f + (p.Y - middle) / halfChord * 0.85f, side);
    }

    static float Wing(Vector3 p)
    {
        var span = Math.Clamp(MathF.Abs(p.X) / HalfSpan, 0, 1);
        var (middle, halfChord) = Section(span);
        var across = (p.Y - middle) / halfChord;
        var lift = -0.2f - 0.16f * MathF.Pow(span, 3.2f);
        // Half the thickness: 0.036 in the middle of the root, 0.018 at the tip and 0.008 along
        // the front and rear edges. The Max keeps Sqrt from negative numbers beyond the outline,
        // where across passes 1.
        var thickness = 0.008f + (0.028f - 0.018f * span) * MathF.Sqrt(MathF.Max(0, 1 - across * across)) * (1 + 0.35f * across);
        var edge = MathF.Max((MathF.Abs(across) - 1) * halfChord, MathF.Abs(p.X) - HalfSpan);
        // Negative inside: the smooth minimum joins the depth under the skin with the distance in
        // from the outline. The factor 0.75 makes up for slopes, where these overstate the true
        // distance.
        return -Fields.SmoothMinimum(thickness - MathF.Abs(p.Z - lift), -edge, 0.012f) * 0.75f;
    }

    static Model Pack()
    {
        var shell = Fields.Box(new(0, -0.02f, -0.205f), new(0.27f, 0.46f, 0.14f), 0.055f);
        var body = Sculpt.Symmetric(shell, new(0, -0.35f, -0.40f), new(0.3f, 0.35f, 0), 0.010f, 500).Painted(Swatch.White, Finish.Lacquer)
            .Printed(p => new(p.X, p.Y, -p.Z - 0.245f), Sheet.NumberPlate, new(0, 0.02f), new(0.17f, 0.17f));
        // Runs from the pack over the shoulder, down the breast and back under the arm, so both
        // ends meet the pack's front at about z = -0.135.
        var strap = new Model()
            .Tube(Curve.Through(5, new Vector3(0.085f, 0.17f, -0.14f), new(0.092f, 0.225f, -0.02f), new(0.090f, 0.15f, 0.125f),
            new(0.095f, 0.02f, 0.135f), new(0.13f, -0.08f, 0.02f), new(0.10f, -0.12f, -0.13f)), _ => 0.021f, 6, 0.45f);
        return Model.Of(body, strap.Painted(Swatch.DarkPlastic, Finish.Cloth).WithMirror());
    }

    /// <summary>
    /// Modelled along x with the intake at the positive end, then turned so that x becomes y, which
    /// points the glowing exhaust at the feet.
    /// </summary>
    static Model Jet() => Model.Of(
            new Model().Lathe(24, 40, new(-0.19f, 0.044f), new(-0.20f, 0.048f), new(-0.19f, 0.054f), new(-0.10f, 0.072f), new(0.10f, 0.082f),
                new(0.195f, 0.074f), new(0.205f, 0.064f), new(0.19f, 0.05f)).Painted(Swatch.DarkMetal, Finish.Satin),
            new Model().Disc(0.085f, 0.05f, 0.006f, 24).Moved(0.09f, 0, 0).Painted(Swatch.Rim, Finish.Lacquer),
            new Model().Lathe(16, 40, new(0.15f, 0.064f), new(0.16f, 0.030f), new(0.195f, 0)).Painted(Swatch.Steel, Finish.Metallic),
            new Model().Lathe(16, 40, new(-0.185f, 0), new(-0.182f, 0.047f), new(-0.17f, 0.047f)).Painted(Swatch.HeadLamp, Finish.Lamp))
        .Placed(Matrix4x4.CreateRotationZ(MathF.PI / 2) * Matrix4x4.CreateTranslation(Turbine));
}
