/*
 * Builds the flat backdrop behind the garage's door from sky, strips of ground, skylines, a
 * railing and palms, in metres, with z running out to sea. Build is the entry and puts each layer
 * at its own depth, so that nearer shapes cover further ones. Sky works out its colours by
 * direction from Eye, so the sun meets the horizon as intended only when seen from near there.
 */
using Dova.Engine;
using Dova.Engine.Modelling;
using Dova.Engine.Rendering;
using static Dova.Art.Rooms.RoomPaints;

namespace Dova.Art.Rooms;

/// <summary>What is seen through the garage's door: flat shapes against the setting sun, paler the further they are.</summary>
static class SeaView
{
    const float Shore = 11, FarShore = 160;

    static readonly Paint Near = Unlit(Color.Rgb(0x5A3A78));

    /// <summary>Where most look at it from.</summary>
    static readonly Vector3 Eye = new(0, 1.45f, -5.6f);

    /// <summary>
    /// The strips of ground share their end depths, and the last one reaches 400, past the sky's
    /// plane at z = 392.4, so no gap opens at the horizon.
    /// </summary>
    public static void Build(Model model, float ground, float door)
    {
        Sky(model, 398);
        Ground(model, ground, door, Shore, Unlit(Color.Rgb(0x8A6CB4)), Unlit(Color.Rgb(0xD8A0C0)));
        Ground(model, ground, Shore, 30, Sea(Color.Rgb(0x5F78D0)), Sea(Color.Rgb(0xA08CD4)));
        Ground(model, ground, 30, 400, Sea(Color.Rgb(0xA08CD4)), Sea(Color.Rgb(0xFFB0A0)));
        Skyline(model, ground, FarShore + 30, Unlit(Color.Rgb(0xE098B0)), seed: 3);
        Skyline(model, ground, FarShore, Unlit(Color.Rgb(0xB078B0)), seed: 8);
        for (var x = -6f; x <= 6; x += 0.8f)
            model.Box(new(x, ground + 0.2f, Shore), new(0.05f, 0.4f, 0.05f), 0, Near);
        model.Box(new(0, ground + 0.4f, Shore), new(12, 0.05f, 0.05f), 0, Near);
        Palm(model, new(-2.5f, ground, Shore - 0.5f), 2.35f, 0.45f);
        Palm(model, new(2.55f, ground, Shore - 0.3f), 2, -0.35f);
    }

    /// <summary>
    /// Rings around the sun, so that nobody has to paint a whole sky. It is the evening of the tracks: what sky.frag and sky.glsl add up for
    /// disc and glow stands here too.
    /// </summary>
    static void Sky(Model model, float distance)
    {
        const int sides = 48;
        // Angles from the middle of the disc, which has a sharp edge.
        float[] rings = [0.03f, 0.0455f, 0.0475f, 0.065f, 0.09f, 0.13f, 0.18f, 0.26f, 0.4f, 0.6f];
        // This is 2.4 degrees up. The disc's rim, 0.0455 from its middle, comes down to about y =
        // 0.03 on the sky's plane, just above a sea at -0.12, so the sun seems to stand on the
        // water.
        var sun = Vector3.Normalize(new Vector3(0, 0.042f, 1));
        // The first ring starts from corners that all lie at the sun's middle, so its quads shrink
        // to triangles.
        var last = Array.ConvertAll(new int[sides], _ => Corner(sun, isDisc: true));
        foreach (var angle in rings)
        {
            var next = new int[sides];
            for (var i = 0; i < sides; i++)
            {
                var (sin, cos) = MathF.SinCos(i * MathF.Tau / sides);
                next[i] = Corner(sun + new Vector3(cos, sin, 0) * MathF.Tan(angle), isDisc: angle < 0.046f);
            }
            for (var i = 0; i < sides; i++)
                model.Quad(last[i], next[i], next[(i + 1) % sides], last[(i + 1) % sides]);
            last = next;
        }

        // Dividing by way.Z puts the corners on one plane, distance ahead of the eye, so way must
        // point forward.
        int Corner(Vector3 way, bool isDisc) =>
            model.AddVertex(Eye + way * (distance / way.Z), -Vector3.UnitZ, SkyLight(Vector3.Normalize(way), sun, isDisc));
    }

    static Paint SkyLight(Vector3 way, Vector3 sun, bool isDisc)
    {
        var look = new SkyLook();
        var nearness = Vector3.Dot(way, sun);
        var light = Vector3.Lerp(look.HorizonSunward.ToLightBeforeFilm(), look.MiddleSunward.ToLightBeforeFilm(), Curve.SmoothStep(0, 0.3f, way.Y))
            + new Vector3(look.SunGlow.R, look.SunGlow.G, look.SunGlow.B) * (0.3f * MathF.Pow(nearness, 14) + 1.1f * MathF.Pow(nearness, 120));
        // Rounding can bring the dot product just above 1, where Acos gives NaN, hence the Min.
        if (isDisc)
            light += Vector3.Lerp(new(9, 6.2f, 2.6f), new(6, 2.6f, 0.7f), Curve.SmoothStep(0, 0.05f, MathF.Acos(Math.Min(nearness, 1))));
        // OfLight holds up to 12 times the glow squared: 12 at a glow of 1, but 4.32 at 0.6. The
        // disc adds as much as 9 in red and needs the first; the sky around it gets finer steps
        // from the second.
        return OfLight(light, isDisc ? 1 : 0.6f);
    }

    /// <summary>
    /// Each end reaches twice its z to either side, 22 at z = 11, so neighbouring strips meet edge
    /// to edge.
    /// </summary>
    static void Ground(Model model, float height, float from, float to, Paint near, Paint far) => model.Quad(
        model.AddVertex(new(-from * 2, height, from), Vector3.UnitY, near), model.AddVertex(new(from * 2, height, from), Vector3.UnitY, near),
        model.AddVertex(new(to * 2, height, to), Vector3.UnitY, far), model.AddVertex(new(-to * 2, height, to), Vector3.UnitY, far));

    /// <summary>It sinks towards the middle, where the sun stands.</summary>
    static void Skyline(Model model, float ground, float distance, Paint paint, int seed)
    {
        var random = new RandomSource(seed);
        foreach (var side in (float[])[-1, 1])
            for (var x = 11f; x < 60; x += random.Range(1.6f, 2.8f))
            {
                // The limit grows from 2.25 at x = 11 to 13 at about x = 25, which leaves the
                // middle low and open.
                var height = random.Range(0.35f, 1) * MathF.Min(13, (x - 8) * 0.75f);
                model.Box(new(side * x, ground + height / 2, distance), new(random.Range(1.6f, 2.6f), height, 1), 0, paint);
            }
    }

    static void Palm(Model model, Vector3 foot, float height, float lean)
    {
        var crown = foot + new Vector3(lean, height, 0);
        model.Tube(Curve.Through(5, foot, foot + new Vector3(lean * 0.25f, height / 2, 0), crown),
            along => 0.07f - 0.03f * along, 6, paint: Near);
        for (var i = 0; i < 8; i++)
        {
            var (sin, cos) = MathF.SinCos(-0.35f + i * 0.55f);
            var way = new Vector3(cos, sin, 0) * 0.75f;
            model.Tube(Curve.Through(4, crown, crown + way * 0.55f + Vector3.UnitY * 0.06f, crown + way - Vector3.UnitY * 0.26f),
                along => 0.004f + 0.065f * MathF.Sin(MathF.PI * along), 4, paint: Near);
        }
    }
}
