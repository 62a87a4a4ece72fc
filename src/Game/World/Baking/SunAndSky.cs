/*
 * Bakes light per vertex by tracing rays through a tree of all the given models. A first pass
 * finds whether the sun reaches each vertex and keeps that in the alpha of its light. A second
 * pass sends rays over the hemisphere for openness and bounced colour, and adds the lamps. The
 * bounce reads the sun found at other vertices, so the first pass must be complete before the
 * second begins. Openness goes into the models themselves, the colours into the returned arrays,
 * in the order of the kinds.
 */
using Dova.Engine;
using Dova.Engine.Modelling;

namespace Dova.World;

/// <summary>Traces how much sun and sky reaches each corner of the scenery, and what colour its surroundings throw back.</summary>
sealed class SunAndSky
{
    const float SkyReach = 45, SunReach = 400;

    /// <summary>What riders pass closely gets smooth shade, small and distant things a rougher one, and the far shore none.</summary>
    const float NearTrack = 40, FarFromTrack = 300;

    static readonly Vector3[] manyDirections = Occlusion.Hemisphere(40), fewDirections = Occlusion.Hemisphere(12);
    const float BounceStrength = 0.55f;

    /// <summary>The shaders' brightest lamp.</summary>
    const float LampStrength = 2;

    readonly Model[] models;
    readonly bool[] areSmall;
    readonly DistanceGrid fromTrack;
    /// <summary>
    /// Number of each model's first triangle when all are counted through: models of 100, 50 and 30
    /// triangles give 0, 100 and 150.
    /// </summary>
    readonly int[] firstTriangles;
    readonly Color[][] light;
    readonly TriangleTree tree;
    readonly LampField lamps;
    readonly Vector3 towardsSun;
    readonly Vector3 sunColor;

    SunAndSky(Scenery scenery, SceneryKind[] kinds, TrackLine track, LampField lamps, Theme theme)
    {
        this.lamps = lamps;
        models = [.. kinds.Select(kind => scenery[kind])];
        areSmall = [.. kinds.Select(kind => kind == SceneryKind.Detail || kind == SceneryKind.Thin)];
        fromTrack = new DistanceGrid(track);
        light = [.. models.Select(model => new Color[model.Vertices.Count])];
        firstTriangles = new int[models.Length];
        for (var i = 1; i < models.Length; i++)
            firstTriangles[i] = firstTriangles[i - 1] + models[i - 1].TriangleCount;
        tree = new TriangleTree(models);
        towardsSun = theme.TowardsSun;
        sunColor = new Vector3(theme.SunColor.R, theme.SunColor.G, theme.SunColor.B) * theme.SunIntensity;
    }

    /// <summary>Writes how open each vertex lies into the models, and gives the light that comes with it.</summary>
    public static Color[][] Bake(Scenery scenery, SceneryKind[] kinds, TrackLine track, LampField lamps, Theme theme)
    {
        var baker = new SunAndSky(scenery, kinds, track, lamps, theme);
        baker.ForEachVertex(baker.FindSun);
        baker.ForEachVertex(baker.FindSky);
        return baker.light;
    }

    /// <summary>
    /// Returns only when each vertex is done, which keeps the passes apart. Steps run on many
    /// threads, so a step may write only to its own vertex.
    /// </summary>
    void ForEachVertex(Action<int, int> step)
    {
        for (var model = 0; model < models.Length; model++)
        {
            var index = model;
            Parallel.For(0, models[model].Vertices.Count, vertex => step(index, vertex));
        }
    }

    void FindSun(int model, int index)
    {
        ref var vertex = ref models[model].Span[index];
        var distance = SunReach;
        // Trace gives a negative number when nothing is hit within the distance. Any hit will do
        // here, as it matters only that something is in the way.
        var isLit = tree.Trace(Lifted(vertex), towardsSun, ref distance, anyHit: true) < 0;
        light[model][index] = new Color(0, 0, 0, isLit ? 1 : 0);
    }

    void FindSky(int model, int index)
    {
        ref var vertex = ref models[model].Span[index];
        var away = fromTrack.At(vertex.Position);
        // Far vertices keep the sun from the first pass, no bounce, and the openness they came
        // with. Places off the grid count as 400 away and end here too.
        if (away > FarFromTrack)
            return;
        var directions = areSmall[model] || away > NearTrack ? fewDirections : manyDirections;
        var origin = Lifted(vertex);
        var normal = vertex.Normal;
        var (side, other) = Occlusion.Axes(normal);
        var (open, bounced) = (0f, Vector3.Zero);
        foreach (var local in directions)
        {
            // The directions are made around a Z axis; this turns them so that Z lies along the
            // vertex's normal.
            var direction = side * local.X + other * local.Y + normal * local.Z;
            var distance = SkyReach;
            var hit = tree.Trace(origin, direction, ref distance);
            if (hit < 0)
            {
                open++;
                continue;
            }
            // Trace has shortened the distance to the hit. A hit at 22.5 of 45 counts as 0.35
            // open, so with 12 rays, 9 of them free and 3 such hits, openness is 10.05 / 12, about
            // 0.84.
            open += 0.7f * distance / SkyReach;
            bounced += LightLeaving(hit, direction);
        }
        // Lamps are added after the averaging, so neither the bounce strength nor the number of
        // rays scales them.
        bounced = bounced * BounceStrength / directions.Length + lamps.LightAt(vertex.Position, normal);
        vertex.Openness = open / directions.Length;
        // Alpha is written back unchanged, because LightLeaving reads it for other vertices during
        // this pass.
        light[model][index] = new Color(bounced.X, bounced.Y, bounced.Z, light[model][index].A);
    }

    Vector3 LightLeaving(int triangle, Vector3 incoming)
    {
        // Finds the last model that starts at or before the triangle. With starts 0, 100 and 150,
        // triangle 120 is number 20 of the second model, whose indices begin at 60. Its first
        // corner stands for the whole triangle.
        var model = models.Length - 1;
        while (firstTriangles[model] > triangle)
            model--;
        var index = models[model].Indices[(triangle - firstTriangles[model]) * 3];
        ref var vertex = ref models[model].Span[index];
        // The ray runs along the normal, so it met the back of the surface, which gives no light.
        if (Vector3.Dot(vertex.Normal, incoming) > 0)
            return Vector3.Zero;
        var sun = MathF.Max(Vector3.Dot(vertex.Normal, towardsSun), 0) * light[model][index].A;
        var glow = vertex.Finish.Glow;
        return vertex.Color * vertex.Color * (sunColor * sun + new Vector3(glow * glow * LampStrength));
    }

    /// <summary>
    /// Rays start a little above the surface, or they would hit the very triangles the vertex
    /// belongs to.
    /// </summary>
    static Vector3 Lifted(in Vertex vertex) => vertex.Position + vertex.Normal * 0.06f;
}
