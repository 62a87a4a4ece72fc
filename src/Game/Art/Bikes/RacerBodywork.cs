/*
 * Makes the bodywork of a circuit bike from the field tools in Bodywork. Create takes the tank
 * unchanged from there and adds flanks, nose, screen, tail and pad. Nose and Hump are kept as
 * fields because each is used twice, once for the painted shell and once, slightly grown, for the
 * lamps on it. Sculpted parts must fit between Low and High, while plain boxes such as the spoiler
 * need not.
 */
using Dova.Art.Liveries;
using Dova.Engine.Modelling;
using static Dova.Art.Bikes.Bodywork;

namespace Dova.Art.Bikes;

/// <summary>A bike for the circuit: a fairing from the nose to the belly, and a hump with a spoiler behind the rider.</summary>
static class RacerBodywork
{
    /// <summary>
    /// These bounds reach further forward, back and down than those in Bodywork, to take in the
    /// nose at z = 0.82 and the flanks at y = 0.19.
    /// </summary>
    static readonly Vector3 Low = new(0, 0.15f, -0.98f), High = new(0.34f, 1.28f, 0.86f);

    static readonly Field Nose = Panel(
        Outline.Rounded(0.04f, 4, new(0.82f, 0.82f), new(0.70f, 0.96f), new(0.47f, 1.07f), new(0.42f, 0.98f), new(0.36f, 0.76f),
            new(0.62f, 0.72f)),
        z => Curve.Sample(z, (0.34f, 0.215f), (0.52f, 0.205f), (0.70f, 0.14f), (0.84f, 0.04f)),
        z => 0.87f - (z - 0.5f) * 0.12f, 0.55f, 0.35f, 0.025f);

    static readonly Field Hump = Panel(
        Outline.Rounded(0.03f, 4, new(-0.10f, 0.845f), new(-0.40f, 0.87f), new(-0.50f, 1.04f), new(-0.68f, 1.075f), new(-0.92f, 1.05f),
            new(-0.86f, 0.95f), new(-0.56f, 0.845f), new(-0.36f, 0.775f), new(-0.12f, 0.74f)),
        z => Curve.Sample(z, (-0.93f, 0.10f), (-0.62f, 0.155f), (-0.35f, 0.125f), (-0.10f, 0.10f)),
        z => Curve.Sample(z, (-0.93f, 1.0f), (-0.56f, 0.93f), (-0.30f, 0.825f), (-0.10f, 0.80f)), 0.6f, 0.5f, 0.018f);

    public static Model Create() => Model.Of(Tank(), Flanks(), Front(), Screen(), Tail(), Pad());

    static Model Flanks()
    {
        var shape = Panel(
            Outline.Rounded(0.05f, 4, new(0.50f, 0.90f), new(0.16f, 0.885f), new(-0.02f, 0.80f), new(0.16f, 0.50f), new(0.10f, 0.32f),
                new(-0.26f, 0.30f), new(-0.22f, 0.2f), new(0.27f, 0.19f), new(0.31f, 0.42f), new(0.42f, 0.62f), new(0.58f, 0.74f)),
            z => Curve.Sample(z, (-0.26f, 0.17f), (0.05f, 0.185f), (0.3f, 0.228f), (0.56f, 0.205f)),
            z => 0.72f + z * 0.2f, 0.3f, 0.13f, 0.022f);
        // Split gives the part with positive values first. The flanks are sculpted whole and then
        // cut, so the colours meet on one continuous surface.
        var (upper, belly) = Sculpt.Symmetric(shape, Low, High, 0.009f, 1000).Split(p => p.Y - 0.42f - p.Z * 0.5f);
        // The second cut runs parallel to the first and 0.03 lower, which leaves a stripe that
        // rises forward: at z = 0.2 it covers y from 0.49 to 0.52.
        var (stripe, rest) = belly.Split(p => p.Y - 0.39f - p.Z * 0.5f);
        return Model.Of(Paint(upper), stripe.Painted(Swatch.Accent, Finish.Lacquer), rest.Painted(Swatch.Primary, Finish.Lacquer));
    }

    static Model Front()
    {
        // The slit is 28 mm high and climbs outwards, with its centre at y = 0.865 where x is 0.1.
        Field slit = p => MathF.Abs(p.Y - 0.835f - MathF.Abs(p.X) * 0.3f) - 0.014f;
        // The maximum means that both limits must hold: in front of z = 0.64 and more than 0.03
        // from the centre. That gives two lamps with a gap between them.
        var lamps = Nose.Inflated(0.004f).Hollow(0.014f).Within(slit, 0.003f)
            .Within(p => MathF.Max(0.64f - p.Z, 0.03f - MathF.Abs(p.X)), 0.003f);
        // The x is negated so that the number reads the right way round from the front.
        var shell = Sculpt.Symmetric(Nose, Low, High, 0.0075f, 700).Painted(Swatch.Primary, Finish.Lacquer)
            .Printed(p => new(-p.X, p.Y, p.Z - 0.6f), Sheet.NumberPlate, new(0, 0.935f), new(0.12f, 0.09f));
        var winglet = new Model().Box(new(0.255f, 0.775f, 0.5f), new(0.13f, 0.014f, 0.12f), 0.006f).Painted(Swatch.Accent, Finish.Lacquer);
        return Model.Of(shell, Sculpt.Symmetric(lamps, Low, High, 0.004f, 200).Painted(Swatch.HeadLamp, Finish.Lamp), winglet.WithMirror());
    }

    static Model Screen()
    {
        // Of the hollow ellipsoid only the part in front of z = 0.41 and above y = 0.98 is kept,
        // which leaves the lower and rear edges open.
        var bubble = Fields.Ellipsoid(new(0, 0.97f, 0.42f), new(0.15f, 0.22f, 0.25f)).Hollow(0.01f)
            .Within(Fields.HalfSpace(new(0, 1.1f, 0.41f), -Vector3.UnitZ), 0.004f).Within(p => 0.98f - p.Y, 0.004f);
        return Sculpt.Symmetric(bubble, Low, High, 0.005f, 300).Painted(Swatch.SmokedGlass, Finish.Glass);
    }

    static Model Tail()
    {
        // The lamp is a 32 mm band around y = 1.0, kept only behind z = -0.8 and cut from a grown
        // hump so that it lies over the paint.
        var lamp = Hump.Inflated(0.004f).Hollow(0.014f).Within(p => MathF.Abs(p.Y - 1.0f) - 0.016f, 0.003f).Within(p => p.Z + 0.8f, 0.003f);
        // The wing spans both sides by itself, so only the end plates and struts are mirrored. The
        // struts go down to y = 1.035, about 2 cm into the hump, which keeps them joined to it.
        var spoiler = Model.Of(
            new Model().Box(new(0, 1.135f, -0.87f), new(0.40f, 0.016f, 0.11f), 0.007f).Painted(Swatch.Secondary, Finish.Lacquer),
            Model.Of(new Model().Box(new(0.2f, 1.135f, -0.87f), new(0.012f, 0.07f, 0.14f), 0.005f),
                new Model().Box(new(0.055f, 1.085f, -0.84f), new(0.012f, 0.1f, 0.06f), 0.005f)).Painted(Swatch.Accent, Finish.Lacquer)
                    .WithMirror());
        return Model.Of(Paint(Sculpt.Symmetric(Hump, Low, High, 0.008f, 700)), spoiler,
            Sculpt.Symmetric(lamp, Low, High, 0.004f, 160).Painted(Swatch.TailLamp, Finish.Lamp));
    }

    /// <summary>
    /// The pad spans y from 0.847 to 0.897, so its underside is sunk into the top of the hump, at
    /// about 0.86 there.
    /// </summary>
    static Model Pad() =>
        new Model().Box(new(0, 0.872f, -0.27f), new(0.22f, 0.05f, 0.34f), 0.022f, arcSteps: 2).Painted(Swatch.Seat, Finish.Plastic);
}
