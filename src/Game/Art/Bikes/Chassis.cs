/*
 * Models the bare metal of the bike: frame, swing arm, shock, chain, pegs and number plate. Most
 * parts are built on the right and mirrored, while the chain exists only on the left. Flat parts
 * go through SidePlate, which turns a drawing so that its x becomes z and its thickness lies along
 * x. BikeMesh puts Frame and Shock on the body bone and SwingArm, with the chain, on its own bone,
 * so all points are in bike space.
 */
using Dova.Art.Liveries;
using Dova.Engine.Modelling;

namespace Dova.Art.Bikes;

public static class Chassis
{
    public static Model Frame()
    {
        // These points are for the right side. The pivot is written out here near
        // BikeLayout.SwingPivot, so the two have to be moved together.
        Vector3 head = new(0.055f, 0.885f, 0.285f), neck = new(0.055f, 0.800f, 0.325f), knee = new(0.128f, 0.770f, 0.02f);
        Vector3 middle = new(0.130f, 0.625f, 0.06f), hip = new(0.126f, 0.640f, -0.135f), pivot = new(0.122f, 0.430f, -0.125f);
        var lattice = Model.Of(
            new Model().Tube(Curve.Through(4, head, knee, hip, pivot), 0.0175f, 8),
            new Model().Tube(Curve.Through(4, neck, middle, pivot + new Vector3(0, 0.05f, 0.01f)), 0.0155f, 8),
            new Model().Rod(knee, middle, 0.012f, 7), new Model().Rod(middle, hip, 0.012f, 7),
            new Model().Rod(Vector3.Lerp(head, knee, 0.5f), Vector3.Lerp(neck, middle, 0.45f), 0.012f, 7)).WithMirror();
        var subframe = new Model().Rod(new(0.075f, 0.64f, -0.12f), new(0.075f, 0.82f, -0.50f), 0.013f, 7).WithMirror();
        // SidePlate leaves the plate at x = 0, so it has to be moved outwards before mirroring, or
        // both copies would coincide.
        var plate = SidePlate(Outline.Rounded(0.02f, 3, new(-0.07f, 0.48f), new(-0.08f, 0.37f), new(-0.17f, 0.37f), new(-0.18f, 0.50f),
            new(-0.13f, 0.56f)), 0.030f, 0.008f).Moved(0.122f, 0, 0).WithMirror();
        return Model.Of(lattice.Painted(Swatch.Rim, Finish.Satin), Model.Of(subframe, plate)
            .Painted(Swatch.DarkMetal, Finish.Satin), Pegs(), NumberPlate());
    }

    public static Model SwingArm()
    {
        var outline = Outline.Rounded(0.03f, 3, new(-0.07f, 0.475f), new(-0.07f, 0.385f), new(-0.34f, 0.315f), new(-0.56f, 0.265f),
            new(-0.67f, 0.27f), new(-0.67f, 0.35f), new(-0.50f, 0.385f), new(-0.30f, 0.47f));
        var arm = SidePlate(outline, 0.036f, 0.010f).Moved(0.138f, 0, 0).WithMirror().Painted(Swatch.DarkMetal, Finish.Satin);
        // The brace ends at x = 0.13, which is 10 mm inside the arm plates, whose inner faces are
        // at 0.12.
        var brace = new Model().Box(new(0, 0.425f, -0.235f), new(0.26f, 0.07f, 0.07f), 0.015f).Painted(Swatch.DarkMetal, Finish.Satin);
        // One disc serves as both nuts: at 0.33 it is wider than the 0.312 across the arm plates,
        // so only its ends show.
        var nuts = new Model().Disc(0.026f, 0.33f, 0.006f, 12).Moved(BikeLayout.RearAxle).Painted(Swatch.Gold, Finish.Metallic);
        return Model.Of(arm, brace, nuts, Chain());
    }

    public static Model Shock()
    {
        var bottom = new Vector3(0, 0.47f, -0.20f);
        var top = new Vector3(0, 0.72f, -0.13f);
        const int turns = 6;
        const int steps = 9;
        // Each step turns 40 degrees. The extra point makes 55 in all, so that the last one falls
        // level with the top; the cast to float below keeps the fraction from being cut to zero.
        var coil = Enumerable.Range(0, turns * steps + 1).Select(i =>
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * i / steps);
            return Vector3.Lerp(bottom, top, i / (float)(turns * steps)) + new Vector3(cos, 0, sin) * 0.034f;
        }).ToArray();
        return Model.Of(
            new Model().Tube(coil, 0.0075f, 5).Painted(Swatch.Accent, Finish.Lacquer),
            new Model().Rod(bottom, top, 0.018f, 8).Painted(Swatch.Steel, Finish.Metallic));
    }

    static Model Pegs()
    {
        // The top of the peg comes out at y = 0.392, which is 3 mm under the foot point in
        // BikeLayout.
        var peg = new Model().Box(Vector3.Zero, new(0.085f, 0.022f, 0.04f), 0.007f).Moved(BikeLayout.Peg + new Vector3(0.01f, -0.014f, 0))
            .Painted(Swatch.Steel, Finish.BrushedMetal);
        var bracket = SidePlate(Outline.Rounded(0.015f, 2, new(-0.10f, 0.50f), new(-0.12f, 0.37f), new(-0.20f, 0.37f), new(-0.24f, 0.48f),
            new(-0.18f, 0.55f)), 0.014f, 0.004f)
            .Moved(0.148f, 0, 0).Painted(Swatch.DarkMetal, Finish.Satin);
        return Model.Of(peg, bracket).WithMirror();
    }

    static Model Chain()
    {
        // The front end of the loop is only 0.03 from the swing pivot in z, so it hardly shifts
        // when the arm turns.
        var front = new Vector3(-0.112f, 0.43f, -0.09f);
        var rear = BikeLayout.RearAxle with { X = -0.112f };
        const float frontRadius = 0.036f;
        const float rearRadius = 0.082f;
        var loop = new List<Vector3>();
        // The loop runs round the back of the rear sprocket from 80 to 280 degrees, then round the
        // front of the other from 280 to 436, which is 76 again. The gaps between the arcs become
        // the straight runs, and repeating the first point closes the top one.
        for (var i = 0; i <= 10; i++)
            loop.Add(OnCircle(rear, rearRadius, 80 + i * 20));
        for (var i = 0; i <= 6; i++)
            loop.Add(OnCircle(front, frontRadius, 280 + i * 26));
        loop.Add(loop[0]);
        return Model.Of(
            new Model().Tube(loop, _ => 0.0085f, 4, 0.8f).Painted(Swatch.Gold, Finish.BrushedMetal),
            new Model().Disc(rearRadius - 0.006f, 0.008f, 0.003f, 24).Moved(rear).Painted(Swatch.Steel, Finish.BrushedMetal));
    }

    static Vector3 OnCircle(Vector3 centre, float radius, float degrees)
    {
        // Zero degrees points forward and 90 points up; X stays that of the centre.
        var (sin, cos) = MathF.SinCos(degrees * MathF.PI / 180);
        return centre + new Vector3(0, sin, cos) * radius;
    }

    static Model NumberPlate()
    {
        // Painting comes before placing because the sampler needs the board's own coordinates: x
        // from -0.055 to 0.055 becomes 0 to 1, and y is flipped so that the top edge reads 0.
        var board = new Model().Box(Vector3.Zero, new(0.110f, 0.088f, 0.008f), 0.003f)
            .Painted(p => Sheet.NumberPlate.At(p.X / 0.110f + 0.5f, 0.5f - p.Y / 0.088f), Finish.Plastic)
            .Placed(Matrix4x4.CreateRotationX(0.45f) * Matrix4x4.CreateTranslation(0, 0.845f, -0.835f));
        var arm = new Model().Rod(new(0.022f, 0.94f, -0.72f), new(0.022f, 0.845f, -0.825f), 0.010f, 6).WithMirror()
            .Painted(Swatch.DarkPlastic, Finish.Plastic);
        return Model.Of(board, arm);
    }

    /// <summary>A plate drawn in the side view (z forward, y up), with its thickness along x.</summary>
    static Model SidePlate(Vector2[] outline, float thickness, float bevel) =>
        new Model().Plate(outline, thickness, bevel).Placed(Matrix4x4.CreateRotationY(-MathF.PI / 2));
}
