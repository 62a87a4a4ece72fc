/*
 * Models the engine, radiator and exhaust out of simple solids. Create joins them in bike space,
 * and BikeMesh puts them on the body bone. The exhaust is measured along ExhaustDirection from one
 * starting point, and BikeView places its nozzles with ExhaustTip and the same direction, so
 * moving the silencer means keeping these in step.
 */
using Dova.Art.Liveries;
using Dova.Engine.Modelling;

namespace Dova.Art.Bikes;

public static class Motor
{
    /// <summary>
    /// This must stay above ExhaustTip: static fields are set in the order they are written, and
    /// the tip would otherwise be worked out from a zero direction.
    /// </summary>
    public static readonly Vector3 ExhaustDirection = Vector3.Normalize(new Vector3(0.01f, 0.125f, -0.36f));
    /// <summary>
    /// The starting point is the same as in At, inside Exhaust. At 0.345 the tip lies within the
    /// end trim, which spans 0.325 to 0.372.
    /// </summary>
    public static readonly Vector3 ExhaustTip = new Vector3(0.110f, 0.695f, -0.40f) + ExhaustDirection * 0.345f;

    public static Model Create() => Model.Of(Crankcase(), Cylinder(), Radiator(), Covers(), Exhaust());

    static Model Crankcase() => Model.Of(
        new Model().Box(new(0, 0.40f, 0.05f), new(0.20f, 0.19f, 0.36f), 0.035f),
        new Model().Box(new(0, 0.50f, -0.03f), new(0.17f, 0.14f, 0.18f), 0.03f)).Painted(Swatch.DarkMetal, Finish.BrushedMetal);

    static Model Cylinder()
    {
        // The cylinder is built upright from its foot at y = 0 and only then tilted about 16
        // degrees forward and lifted onto the crankcase.
        var block = Model.Of(new Model().Box(new(0, 0.12f, 0), new(0.15f, 0.26f, 0.14f), 0.02f));
        // The fins are 26 mm apart and 12 mm thick, which leaves gaps of 14 mm. The last is
        // centred at 0.154 and ends below the head, which starts at 0.1825.
        for (var fin = 0; fin < 5; fin++)
            block.Add(new Model().Box(new(0, 0.05f + fin * 0.026f, 0), new(0.185f, 0.012f, 0.18f), 0.005f));
        block.Painted(Swatch.DarkMetal, Finish.BrushedMetal);
        var head = new Model().Box(new(0, 0.22f, 0), new(0.18f, 0.075f, 0.17f), 0.022f).Painted(Swatch.Steel, Finish.BrushedMetal);
        return Model.Of(block, head).Placed(Matrix4x4.CreateRotationX(0.28f) * Matrix4x4.CreateTranslation(0, 0.47f, 0.11f));
    }

    static Model Covers()
    {
        // Each lathe point is a distance outwards along x and a radius; the final radius of 0
        // closes the face.
        var cover = new Model().Lathe(20, 40, new(0, 0.088f), new(0.022f, 0.088f), new(0.032f, 0.078f), new(0.032f, 0.062f),
            new(0.026f, 0.056f), new(0.026f, 0.040f), new(0.036f, 0.032f), new(0.038f, 0))
            .Painted(Swatch.Steel, Finish.BrushedMetal);
        // The ring starts at 0.024, which is 2 mm below the floor of the cover's groove at 0.026,
        // so no gap shows under it.
        var ring = new Model().Lathe(20, 40, new(0.024f, 0.062f), new(0.034f, 0.059f), new(0.034f, 0.054f), new(0.024f, 0.050f))
            .Painted(Swatch.Accent, Finish.Lacquer);
        var small = new Model().Lathe(16, 40, new(0, 0.055f), new(0.018f, 0.055f), new(0.026f, 0.046f), new(0.028f, 0))
            .Moved(0, 0.005f, 0.135f).Painted(Swatch.DarkMetal, Finish.BrushedMetal);
        // An x of 0.100 is the side face of the lower crankcase box, so the covers sit directly on
        // it.
        return Model.Of(cover, ring, small).Moved(0.100f, 0.405f, 0.03f).WithMirror();
    }

    static Model Radiator() =>
        new Model().Box(Vector3.Zero, new(0.25f, 0.24f, 0.045f), 0.012f)
            .Placed(Matrix4x4.CreateRotationX(0.2f) * Matrix4x4.CreateTranslation(0, 0.70f, 0.315f))
            .Painted(Swatch.DarkPlastic, Finish.Satin);

    static Model Exhaust()
    {
        // The tint goes by height: the first colour up to y = 0.35, the second from 0.62, and an
        // even mix at 0.485.
        var header = new Model().Tube(Curve.Through(4, new Vector3(0.045f, 0.64f, 0.20f), new(0.05f, 0.60f, 0.295f),
            new(0.052f, 0.47f, 0.335f), new(0.05f, 0.32f, 0.27f), new(0.05f, 0.28f, 0.15f)), 0.0205f, 8)
            .Painted(Swatch.Gold, Finish.Metallic)
            .Tinted(p => Vector3.Lerp(new(0.9f, 0.7f, 1.1f), new(1.0f, 0.95f, 0.9f), Curve.SmoothStep(0.35f, 0.62f, p.Y)));
        // The last point lies about 2 cm past the start of the can, so the joint is hidden inside
        // it.
        var link = new Model().Tube(Curve.Through(4, new Vector3(0.07f, 0.52f, -0.12f), new(0.105f, 0.60f, -0.25f),
            new(0.112f, 0.70f, -0.42f)), 0.021f, 8)
            .Painted(Swatch.Gold, Finish.Metallic);
        static Vector3 At(float distance) => new Vector3(0.110f, 0.695f, -0.40f) + ExhaustDirection * distance;
        // The thresholds tell apart t = 0, 0.25, 0.5, 0.75 and 1, one for each point, with radii
        // of 0.024, 0.040, 0.050, 0.050 and 0.046.
        var can = new Model().Tube([At(0), At(0.035f), At(0.06f), At(0.30f), At(0.33f)], t =>
            t == 0 ? 0.024f : t < 0.3f ? 0.040f : t < 0.6f ? 0.050f : t < 0.8f ? 0.050f : 0.046f, 16, 1.12f)
            .Painted(Swatch.DarkMetal, Finish.Satin);
        var tip = new Model().Tube([At(0.325f), At(0.365f), At(0.372f)], t => t < 1 ? 0.047f - t * 0.005f : 0.038f, 16, 1.12f)
            .Painted(Swatch.Gold, Finish.Metallic);
        // The black rod ends 3 mm beyond the trim and is narrower than its 0.038 lip, so its end
        // face looks like the opening.
        var bore = new Model().Rod(At(0.35f), At(0.375f), 0.031f, 12, 0.05f).Painted(Swatch.Black, Finish.Matte);
        return Model.Of(header, link, can, tip, bore).WithMirror();
    }
}
