/*
 * Shapes mountains and rocks by giving AddShape two functions, one for the point at an angle and a
 * way down, one for its paint. AddShape samples them ring by ring, works out the normals from
 * neighbouring points and joins the rings. Chance enters through wave offsets drawn before the
 * sampling, so that repeated calls for one point agree, as the normals need.
 */
using Dova.Engine;
using Dova.Engine.Modelling;

namespace Dova.World;

/// <summary>Hills and rocks.</summary>
public static class Terrain
{
    /// <summary>A ridged mountain on the origin: woods below, lighter meadows above. A sharpness of 1 is a hill, 2 a volcano.</summary>
    public static void Hill(Model mesh, float radius, float height, float sharpness, Color woods, Color light, RandomSource dice)
    {
        var (a, b, c) = (dice.Range(0, MathF.Tau), dice.Range(0, MathF.Tau), dice.Range(0, MathF.Tau));
        var meadow = Color.Lerp(woods, light, 0.5f);
        AddShape(mesh, 28, 7, (angle, down) =>
        {
            // Whole multiples of the angle make the ridges meet after a full turn. Together they
            // vary the reach by at most a third.
            var ridges = 1 + 0.16f * MathF.Sin(2 * angle + a) + 0.1f * MathF.Sin(5 * angle + b + down * 2) + 0.07f * MathF.Sin(9 * angle + c);
            // Max keeps a rounding error at the foot from going below zero, of which Pow would
            // give NaN.
            var rise = MathF.Pow(MathF.Max(0.5f + 0.5f * MathF.Cos(down * MathF.PI), 0), 0.9f);
            // Halfway down, a sharpness of 1 gives 0.5 of the radius and 2 gives 0.35: steeper
            // near the top.
            var reach = radius * MathF.Pow(down, sharpness * 0.5f + 0.5f) * ridges;
            return new Vector3(MathF.Sin(angle) * reach, rise * height + Ground.WaterLevel - 1, MathF.Cos(angle) * reach);
        }, (place, _) => Color.Lerp(woods, meadow, Math.Clamp(place.Y / height + dice.Range(-0.3f, 0.2f), 0, 1)).Coat(0));
    }

    /// <summary>Layered stone, grown over where it lies flat.</summary>
    public static void Rock(Model mesh, Vector3 centre, Vector3 radii, Theme theme, RandomSource dice)
    {
        var (a, b) = (dice.Range(0, MathF.Tau), dice.Range(0, MathF.Tau));
        using (mesh.At(centre))
            AddShape(mesh, 12, 8, (angle, down) =>
            {
                var (across, up) = MathF.SinCos(down * MathF.PI);
                // The root fattens the ball towards a barrel. Max is needed because the sine of a
                // rounded pi can be just below zero.
                var bulge = MathF.Sqrt(MathF.Max(across, 0)) * (1 + 0.16f * MathF.Sin(3 * angle + a + down * 4) + 0.1f * MathF.Sin(down * 14 + b));
                return radii * new Vector3(MathF.Sin(angle) * bulge, up, MathF.Cos(angle) * bulge);
            }, (place, normal) => (normal.Y > 0.62f && radii.Y > 2 ? theme.Grass
                : Color.Lerp(Color.Lerp(theme.Rock, Color.White, 0.25f), theme.Rock * 0.88f, 0.5f + 0.5f * MathF.Sin((centre.Y + place.Y) * 1.7f)))
                    .Coat(0, style: RoadStyle.Hillside, seed: radii.Y > 2 ? 1 : 0));
    }

    /// <summary>A closed surface, given by an angle around it and the way from its top (0) to its foot (1).</summary>
    static void AddShape(Model mesh, int sides, int rings, Func<float, float, Vector3> pointAt, Func<Vector3, Vector3, Paint> paintAt)
    {
        const float nudge = 0.02f;
        var first = mesh.Vertices.Count;
        for (var ring = 0; ring <= rings; ring++)
        {
            var down = ring / (float)rings;
            // At a pole all angles give one point and the cross product would vanish, so normals
            // are taken slightly inside. The upper limit of 0.96 leaves room for the further
            // nudge.
            var inside = Math.Clamp(down, nudge, 1 - 2 * nudge);
            for (var side = 0; side < sides; side++)
            {
                var angle = MathF.Tau * side / sides;
                var here = pointAt(angle, inside);
                // Down crossed with around points outwards; swapping them would turn the normals
                // inwards.
                var normal = Vector3.Normalize(Vector3.Cross(pointAt(angle, inside + nudge) - here, pointAt(angle + nudge, inside) - here));
                var place = pointAt(angle, down);
                mesh.AddVertex(place, normal, paintAt(place, normal));
            }
            if (ring > 0)
                mesh.ConnectRows(first + (ring - 1) * sides, first + ring * sides, sides, closed: true);
        }
    }
}
