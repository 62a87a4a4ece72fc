/*
 * Shapes a mudguard as a field around an axle and sculpts its right half, which is then mirrored.
 * Over takes a rounded skin around the tyre's section and trims it by angle, width and depth. The
 * field is negative inside the shell.
 */
using Dova.Engine.Modelling;

namespace Dova.Art.Bikes;

public static class Fender
{
    /// <summary>A thin shell over the tyre. Angles are in degrees back from straight up; the ends taper to a point.</summary>
    public static Model Over(Vector3 axle, float tyreWidth, float fromDegrees, float toDegrees, float taper, int triangles)
    {
        // fromDegrees must be below toDegrees, since half their difference is a divisor. With -34
        // and 48 the middle is 7, and fromMiddle is 0 there and 1 at both ends.
        Field shell = p =>
        {
            var local = p - axle;
            var radius = new Vector2(local.Y, local.Z).Length();
            var angle = MathF.Atan2(-local.Z, local.Y) * 180 / MathF.PI;
            var middle = (fromDegrees + toDegrees) / 2;
            var fromMiddle = MathF.Abs(angle - middle) / ((toDegrees - fromDegrees) / 2);
            var section = new Vector2(MathF.Abs(local.X) - tyreWidth / 2 + 0.034f, radius - BikeLayout.WheelRadius + 0.030f);
            var outside = new Vector2(MathF.Max(section.X, 0), MathF.Max(section.Y, 0))
                .Length() + MathF.Min(MathF.Max(section.X, section.Y), 0);
            // The skin is 10 mm thick. Over the tread its middle is at radius 0.28 + 0.046 =
            // 0.326, which leaves 11 mm between its inner face and the tyre.
            var skin = MathF.Abs(outside - 0.046f) - 0.0050f;
            var halfWidth = (tyreWidth * 0.5f + 0.030f) * (1 - taper * fromMiddle * fromMiddle);
            // The angle past the end is turned into arc length, so it can be compared with the
            // other limits in metres.
            var ends = (fromMiddle - 1) * (toDegrees - fromDegrees) / 2 * MathF.PI / 180 * radius;
            // The sides reach in to radius 0.265 at the middle but only to 0.32 at the ends, where
            // little more than the crown is left.
            var depth = BikeLayout.WheelRadius - 0.045f + 0.055f * fromMiddle * fromMiddle - radius;
            var limit = MathF.Max(ends, MathF.Max(MathF.Abs(local.X) - halfWidth, depth));
            // Skin and limit are joined with a 4 mm rounding, so the cut edges are not sharp.
            var a = MathF.Max(skin + 0.004f, 0);
            var b = MathF.Max(limit + 0.004f, 0);
            return MathF.Min(MathF.Max(skin, limit), -0.004f) + MathF.Sqrt(a * a + b * b);
        };
        var reach = new Vector3(0, BikeLayout.WheelRadius + 0.08f, BikeLayout.WheelRadius + 0.08f);
        return Sculpt.Half(shell, axle - reach, axle + reach + new Vector3(tyreWidth, 0, 0), 0.0062f, triangles).WithMirror();
    }
}
