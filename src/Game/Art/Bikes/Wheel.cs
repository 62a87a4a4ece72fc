/*
 * Builds the model of a wheel from tyre, rim, brake discs and optional knobs. Create calls one
 * builder for each part and merges the results. Tyre and Knobs are laid out directly from vertices
 * and boxes, while Rim is described as distance fields that Sculpt turns into a mesh. The parts
 * fit because they all take their radii from BikeLayout or fixed sizes near the hub, and their
 * widths or sideways places from the same tyreWidth.
 */
using Dova.Art.Liveries;
using Dova.Engine.Modelling;

namespace Dova.Art.Bikes;

/// <summary>A cast wheel with paired spokes and a fat tyre, centred on the origin with its axle along x.</summary>
public static class Wheel
{
    const int TreadRepeats = 16;
    const int SpokePairs = 5;

    /// <summary>
    /// The disc is 0.006 thick, so an offset of 0.014 puts its inner face 0.011 beyond the rim's
    /// half width, exactly where the barrel in Rim ends. Keep both 0.34 factors equal, or disc and
    /// rim drift apart as the tyre gets wider.
    /// </summary>
    public static Model Create(float tyreWidth, bool hasKnobs) => Model.Of(
        Tyre(tyreWidth), Rim(tyreWidth), Brake(tyreWidth * 0.34f + 0.014f).WithMirror(), hasKnobs ? Knobs(tyreWidth) : new Model());

    static Model Knobs(float width)
    {
        const int Rows = 20;
        var knobs = new Model();
        // Forty steps of 9 degrees make the full turn: even rows carry one block in the middle,
        // odd rows a pair at the shoulders, so the two kinds interlock.
        for (var row = 0; row < Rows * 2; row++)
            using (knobs.At(Matrix4x4.CreateRotationX(row * MathF.PI / Rows)))
                if (row % 2 == 0)
                    knobs.Box(new(0, BikeLayout.WheelRadius - 0.006f, 0), new(width * 0.4f, 0.03f, 0.04f));
                else
                    foreach (var side in (float[])[-1, 1])
                        knobs.Box(new(side * width * 0.38f, BikeLayout.WheelRadius - 0.034f, 0), new(width * 0.26f, 0.04f, 0.04f));
        return knobs.Painted(Swatch.Rubber, Finish.Rubber);
    }

    static Model Tyre(float width)
    {
        const int steps = 12;
        const int segments = TreadRepeats * 2;
        var middle = (BikeLayout.WheelRadius + BikeLayout.RimRadius) / 2 - 0.01f;
        // Measured from the middle so that the crown, where the cosine is 1, lands exactly on
        // WheelRadius.
        var height = BikeLayout.WheelRadius - middle;
        var tyre = new Model();
        for (var segment = 0; segment < segments; segment++)
        {
            // Each stretch between two rows starts the tread picture again or goes on in it, so it has rows of its own.
            for (var end = 0; end < 2; end++)
            {
                // Two segments share one tread picture: segment 1 runs from 0.5 to 1. The float
                // divisor keeps the halves, which whole-number division would drop.
                var around = (segment + end) * TreadRepeats / (float)segments;
                var (sin, cos) = MathF.SinCos(MathF.Tau * around / TreadRepeats);
                for (var step = 0; step <= steps; step++)
                {
                    var across = step / (float)steps;
                    // Runs to about 122 degrees on either side of the crown, past the widest
                    // point, so the walls curl back in towards the rim.
                    var angle = (across - 0.5f) * MathF.PI * 1.36f;
                    var bulge = new Vector2(Flattened(MathF.Sin(angle), 0.8f), Flattened(MathF.Cos(angle), 0.85f));
                    var radius = middle + bulge.Y * height;
                    // The floor is taken from the segment and not from its end, so segment 1 ends
                    // at 1 and segment 2 starts at 0. With a shared row the picture would run
                    // backwards over one segment.
                    tyre.AddVertex(new(bulge.X * width / 2, radius * cos, radius * sin), new(bulge.X, bulge.Y * cos, bulge.Y * sin),
                        uv: Sheet.Tread.At(across, around - MathF.Floor(segment * TreadRepeats / (float)segments)));
                }
            }
            // Each segment has added two rows of 13 vertices, so segment 1 joins the rows that
            // start at 26 and 39.
            tyre.ConnectRows(segment * 2 * (steps + 1), (segment * 2 + 1) * (steps + 1), steps + 1);
        }
        return tyre.WithNormals(80).Each((ref v) => v.Finish = Finish.Rubber);
    }

    /// <summary>
    /// Powers below 1 push values towards 1 and make the tyre's section squarer: 0.5 to the power
    /// 0.8 is about 0.57. The sign is put back afterwards because a negative base with a fractional
    /// power gives NaN.
    /// </summary>
    static float Flattened(float value, float power) => MathF.CopySign(MathF.Pow(MathF.Abs(value), power), value);

    static Model Rim(float tyreWidth)
    {
        var halfWidth = tyreWidth * 0.34f;
        // Distance to a flat band around the axle, rounded by 0.011; its outer face lies 0.001
        // inside RimRadius.
        Field barrel = p =>
        {
            var radius = new Vector2(p.Y, p.Z).Length();
            var across = MathF.Max(MathF.Abs(p.X) - halfWidth, 0);
            return new Vector2(across, radius - BikeLayout.RimRadius + 0.012f).Length() - 0.011f;
        };
        Field spokes = p =>
        {
            var radius = new Vector2(p.Y, p.Z).Length();
            var sector = MathF.Tau / SpokePairs;
            var angle = MathF.Atan2(p.Z, p.Y) / sector;
            // Folds the whole circle onto one half sector of 36 degrees, so one leg drawn there
            // appears ten times, as five mirrored pairs. A point at 80 degrees is 1.11 sectors
            // round and folds to 8 degrees.
            var folded = MathF.Abs(angle - MathF.Round(angle)) * sector;
            var place = new Vector2(MathF.Cos(folded), MathF.Sin(folded)) * radius;
            var along = Math.Clamp((place.X - 0.03f) / 0.16f, 0, 1);
            // The leg leaves the hub 0.010 beside the sector's centre line and reaches the rim
            // 0.054 beside it, which spreads each pair into a V.
            var centre = new Vector2(0.03f + 0.16f * along, 0.010f + 0.044f * along);
            var thickness = 0.012f - 0.002f * along;
            var depth = MathF.Max(MathF.Abs(p.X) - 0.012f - 0.018f * along, 0);
            return new Vector2(Vector2.Distance(place, centre), depth).Length() - thickness;
        };
        var hub = Fields.Limb(new(-0.045f, 0, 0), new(0.045f, 0, 0), 0.036f, 0.036f);
        var rim = Fields.Join(0.022f, barrel, spokes, hub);
        // The box has to enclose the surface with room for the swelling where the fields blend.
        var reach = new Vector3(halfWidth + 0.03f, BikeLayout.RimRadius + 0.02f, BikeLayout.RimRadius + 0.02f);
        return Sculpt.Whole(rim, -reach, reach, 0.0065f, 1150).Painted(Swatch.Rim, Finish.Satin);
    }

    static Model Brake(float x)
    {
        return Model.Of(
            new Model().Lathe(28, 50, new(-0.003f, 0.085f), new(-0.003f, 0.125f), new(0.003f, 0.125f), new(0.003f, 0.085f),
                new(-0.003f, 0.085f))
                .Painted(Swatch.Steel, Finish.BrushedMetal),
            new Model().Disc(0.089f, 0.007f, 0.002f, 20).Moved(0.004f, 0, 0).Painted(Swatch.DarkMetal, Finish.BrushedMetal)).Moved(x, 0, 0);
    }
}
