/*
 * Sculpts the painted and trimmed panels of a bike from signed fields, which are negative inside a
 * shape. Panel crosses a side-view outline, given as (z, y) points, with a pair of sloping sides;
 * Sculpt turns the result into triangles, and Paint puts the livery on it. RacerBodywork and
 * ScramblerBodywork borrow Panel, Paint, Shell and Tank from here, so a change to those alters
 * their bikes too.
 */
using Dova.Art.Liveries;
using Dova.Engine.Modelling;

namespace Dova.Art.Bikes;

/// <summary>Painted panels: each is a side-view outline with a width along its length and one crisp shoulder line.</summary>
public static class Bodywork
{
    public static Model Create() => Model.Of(Tank(), Shrouds(), Tail(), Seat(), TailLamp(), BellyPan());

    /// <summary>
    /// The sculpting box starts at x = 0 because the left half comes from mirroring. A panel made
    /// with Low and High has to fit inside them, including the scoops that ScramblerBodywork passes
    /// to Shell.
    /// </summary>
    static readonly Vector3 Low = new(0, 0.5f, -0.95f);
    static readonly Vector3 High = new(0.3f, 1.12f, 0.65f);

    /// <summary>
    /// The panel is widest at the shoulder and narrows by upperSlope per metre above it and
    /// lowerSlope per metre below. On the tank at z = 0.12 the half width is 0.158 at the shoulder,
    /// 0.083 at 0.1 m above it and 0.128 at 0.1 m below.
    /// </summary>
    internal static Field Panel(Vector2[] outline, Func<float, float> halfWidth, Func<float, float> shoulder, float upperSlope,
        float lowerSlope, float bevel)
    {
        Field sides = p =>
        {
            var rise = p.Y - shoulder(p.Z);
            var upper = MathF.Abs(p.X) - halfWidth(p.Z) + rise * upperSlope;
            var lower = MathF.Abs(p.X) - halfWidth(p.Z) - rise * lowerSlope;
            // Negating the smooth minimum of the negated sides gives a smooth maximum, so a point
            // must be inside both. The slopes make the value grow faster than true distance, and
            // 0.9 offsets that.
            return -Fields.SmoothMinimum(-upper, -lower, 0.012f) * 0.9f;
        };
        return Fields.Silhouette(outline).Within(sides, bevel);
    }

    static readonly Field TankShape = Panel(
        Outline.Rounded(0.06f, 5, new(0.35f, 0.87f), new(0.335f, 0.965f), new(0.19f, 1.045f), new(0.03f, 1.015f), new(-0.13f, 0.89f),
            new(-0.17f, 0.80f), new(0.10f, 0.74f)),
        z => Curve.Sample(z, (-0.17f, 0.085f), (-0.02f, 0.105f), (0.12f, 0.158f), (0.24f, 0.168f), (0.36f, 0.12f)),
        z => 0.90f + (z - 0.1f) * 0.10f, 0.75f, 0.30f, 0.035f);

    internal static Model Tank() => Paint(Sculpt.Symmetric(TankShape, Low, High, 0.0085f, 620));

    static Model Shrouds()
    {
        var shape = Panel(
            Outline.Rounded(0.03f, 4, new(0.53f, 0.80f), new(0.40f, 0.915f), new(0.16f, 0.90f), new(0.02f, 0.83f), new(0.10f, 0.68f),
                new(0.28f, 0.56f), new(0.36f, 0.57f)),
            z => Curve.Sample(z, (0.0f, 0.13f), (0.18f, 0.178f), (0.36f, 0.20f), (0.54f, 0.185f)),
            z => 0.80f - (z - 0.2f) * 0.12f, 0.40f, 0.10f, 0.012f);
        return Shell(shape);
    }

    /// <summary>What a panel has outside the radiator, on both sides.</summary>
    internal static Model Shell(Field panel) =>
        Paint(Sculpt.Half(panel.Within(p => 0.128f + (p.Z - 0.1f) * 0.10f - MathF.Abs(p.X), 0.008f), Low, High, 0.0075f, 760).WithMirror());

    /// <summary>
    /// Tail and TailLamp both start from this shape, so the lamp follows any change to the panel.
    /// </summary>
    static readonly Field TailShape = Panel(
        Outline.Rounded(0.02f, 3, new(-0.10f, 0.845f), new(-0.36f, 0.865f), new(-0.60f, 0.955f), new(-0.83f, 1.035f), new(-0.80f, 0.965f),
            new(-0.56f, 0.855f), new(-0.36f, 0.775f), new(-0.12f, 0.74f)),
        z => Curve.Sample(z, (-0.84f, 0.075f), (-0.60f, 0.105f), (-0.35f, 0.115f), (-0.10f, 0.10f)),
        z => Curve.Sample(z, (-0.84f, 1.0f), (-0.56f, 0.905f), (-0.30f, 0.825f), (-0.10f, 0.80f)), 0.45f, 0.55f, 0.012f);

    static Model Tail() => Paint(Sculpt.Symmetric(TailShape, Low, High, 0.0075f, 620));

    static Model TailLamp()
    {
        Field glow = p =>
        {
            // The lit band is 22 mm high and climbs outwards: its centre is at y = 0.985 in the
            // middle and 1.005 at 0.08 to the side.
            var side = MathF.Abs(p.X);
            return MathF.Abs(p.Y - 0.985f - side * 0.25f) - 0.011f;
        };
        // Growing the tail by 4 mm before hollowing it puts the lamp outside the painted skin; the
        // half space keeps only what lies behind z = -0.76.
        var lamp = TailShape.Inflated(0.004f).Hollow(0.012f).Within(glow, 0.003f)
            .Within(Fields.HalfSpace(new(0, 0, -0.76f), Vector3.UnitZ), 0.003f);
        return Sculpt.Symmetric(lamp, Low, High, 0.004f, 150).Painted(Swatch.TailLamp, Finish.Lamp);
    }

    static Model Seat()
    {
        var shape = Panel(
            Outline.Rounded(0.035f, 4, new(-0.08f, 0.945f), new(-0.17f, 0.895f), new(-0.36f, 0.90f), new(-0.46f, 0.955f),
                new(-0.68f, 1.01f), new(-0.70f, 0.975f), new(-0.40f, 0.84f), new(-0.10f, 0.82f)),
            z => Curve.Sample(z, (-0.70f, 0.07f), (-0.45f, 0.105f), (-0.30f, 0.125f), (-0.08f, 0.075f)),
            z => Curve.Sample(z, (-0.70f, 0.97f), (-0.46f, 0.90f), (-0.30f, 0.86f), (-0.08f, 0.88f)), 0.55f, 0.2f, 0.025f);
        return Sculpt.Symmetric(shape, Low, High, 0.0085f, 480).Painted(Swatch.Seat, Finish.Plastic);
    }

    static Model BellyPan()
    {
        // This panel goes down to y = 0.205, below Low, and so is sculpted in a box of its own.
        var shape = Panel(
            Outline.Rounded(0.03f, 4, new(0.33f, 0.42f), new(0.26f, 0.27f), new(0.10f, 0.205f), new(-0.16f, 0.205f), new(-0.13f, 0.29f),
                new(0.08f, 0.33f)),
            z => Curve.Sample(z, (-0.16f, 0.10f), (0.10f, 0.125f), (0.33f, 0.09f)),
            _ => 0.30f, 0.1f, 0.7f, 0.014f);
        return Sculpt.Symmetric(shape, new(0, 0.15f, -0.25f), new(0.2f, 0.5f, 0.4f), 0.007f, 440).Painted(Swatch.Primary, Finish.Lacquer);
    }

    internal static Model Paint(Model panel)
    {
        // Cutting at x = 0 and then fixing X to 1 or -1 gives all the points of a half the same
        // side of the livery, even those on the centre line.
        var (right, left) = panel.Split(p => p.X);
        return Model.Of(
            right.Painted(p => Sheet.BikeSide(p with { X = 1 }), Finish.Lacquer),
            left.Painted(p => Sheet.BikeSide(p with { X = -1 }), Finish.Lacquer));
    }
}
