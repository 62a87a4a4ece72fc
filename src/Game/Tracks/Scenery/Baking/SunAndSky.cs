using Dova.Engine;
using Dova.Engine.Modelling;

namespace Dova.World;

/// <summary>Traces how much sun and sky reaches each corner of the scenery, and what colour its surroundings throw back.</summary>
sealed class SunAndSky
{
    const float SkyReach = 45, SunReach = 400;

    /// <summary>What riders pass closely gets smooth shade, small and distant things a rougher one, and the far shore none.</summary>
    const float NearTrack = 40, FarFromTrack = 300;

    /// <summary>The shaders' brightest lamp.</summary>
    const float LampStrength = 2;

    static readonly Vector3[] manyDirections = Occlusion.Hemisphere(32), fewDirections = Occlusion.Hemisphere(10);

    readonly Model[] models;
    readonly bool[] areSmall;
    readonly int[] firstTriangles;

    /// <summary>The vertex that is traced for each.</summary>
    readonly int[][] twins;
    readonly Color[][] light;
    readonly DistanceGrid fromTrack;
    readonly TriangleTree tree;
    readonly LampField lamps;
    readonly Vector3 towardsSun;
    readonly Vector3 sunColor;
    readonly float bounceStrength;

    SunAndSky(Scenery scenery, SceneryKind[] kinds, TrackLine track, Theme theme)
    {
        lamps = scenery.Lamps;
        models = [.. kinds.Select(kind => scenery[kind])];
        areSmall = [.. kinds.Select(kind => kind == SceneryKind.Detail || kind == SceneryKind.Trim || kind == SceneryKind.Thin)];
        fromTrack = new DistanceGrid(track);
        twins = new int[models.Length][];
        Parallel.For(0, models.Length, model => twins[model] = FindTwins(model));
        light = [.. models.Select(model => new Color[model.Vertices.Count])];
        firstTriangles = new int[models.Length];
        for (var i = 1; i < models.Length; i++)
            firstTriangles[i] = firstTriangles[i - 1] + models[i - 1].TriangleCount;
        tree = new TriangleTree(models);
        towardsSun = theme.TowardsSun;
        bounceStrength = theme.BounceStrength;
        sunColor = new Vector3(theme.SunColor.R, theme.SunColor.G, theme.SunColor.B) * theme.SunIntensity;
    }

    /// <summary>Writes how open each vertex lies into the models, and gives the light that comes with it.</summary>
    public static Color[][] Bake(Scenery scenery, SceneryKind[] kinds, TrackLine track, Theme theme)
    {
        var baker = new SunAndSky(scenery, kinds, track, theme);
        baker.ForEachPlace(baker.FindSun);
        baker.ForEachPlace(baker.FindSky);
        return [.. baker.models.Select((_, model) => baker.ShareLight(model))];
    }

    /// <summary>Most corners have others close by that face the same way: one of them is traced for all.</summary>
    int[] FindTwins(int model)
    {
        var (vertices, grain) = (models[model].Vertices, areSmall[model] ? 0.9f : 0.3f);
        var first = new Dictionary<(Vector3, Vector3), int>();
        var twins = new int[vertices.Count];
        for (var i = 0; i < twins.Length; i++)
        {
            var key = (Rounded(vertices[i].Position / grain), Rounded(vertices[i].Normal * 2.5f));
            if (!first.TryGetValue(key, out twins[i]))
                first[key] = twins[i] = i;
        }
        return twins;
    }

    void ForEachPlace(Action<int, int> trace)
    {
        for (var model = 0; model < models.Length; model++)
        {
            var (index, own) = (model, twins[model]);
            Parallel.For(0, own.Length, vertex =>
            {
                if (own[vertex] == vertex)
                    trace(index, vertex);
            });
        }
    }

    void FindSun(int model, int index)
    {
        ref var vertex = ref models[model].Span[index];
        var distance = SunReach;
        var isLit = tree.Trace(Lifted(vertex), towardsSun, ref distance, anyHit: true) < 0;
        light[model][index] = new Color(0, 0, 0, isLit ? 1 : 0);
    }

    void FindSky(int model, int index)
    {
        ref var vertex = ref models[model].Span[index];
        var away = fromTrack.At(vertex.Position).Away;
        if (away > FarFromTrack)
            return;
        var directions = areSmall[model] || away > NearTrack ? fewDirections : manyDirections;
        var origin = Lifted(vertex);
        var normal = vertex.Normal;
        var (side, other) = Occlusion.Axes(normal);
        var (open, bounced) = (0f, Vector3.Zero);
        foreach (var local in directions)
        {
            var direction = side * local.X + other * local.Y + normal * local.Z;
            var distance = SkyReach;
            var hit = tree.Trace(origin, direction, ref distance);
            if (hit < 0)
            {
                open++;
                continue;
            }
            open += 0.7f * distance / SkyReach;
            bounced += LightLeaving(hit, direction);
        }
        bounced *= bounceStrength / directions.Length;
        vertex.Openness = open / directions.Length;
        light[model][index] = new Color(bounced.X, bounced.Y, bounced.Z, light[model][index].A);
    }

    Vector3 LightLeaving(int triangle, Vector3 incoming)
    {
        var model = models.Length - 1;
        while (firstTriangles[model] > triangle)
            model--;
        var index = models[model].Indices[(triangle - firstTriangles[model]) * 3];
        ref var vertex = ref models[model].Span[index];
        if (Vector3.Dot(vertex.Normal, incoming) > 0)
            return Vector3.Zero;
        var sun = MathF.Max(Vector3.Dot(vertex.Normal, towardsSun), 0) * light[model][twins[model][index]].A;
        var glow = vertex.Finish.Glow;
        return vertex.Color * vertex.Color * (sunColor * sun + new Vector3(glow * glow * LampStrength));
    }

    /// <summary>Lamps are near and sharp, so every corner gets their light for itself.</summary>
    Color[] ShareLight(int model)
    {
        var own = twins[model];
        var shared = new Color[own.Length];
        Parallel.For(0, own.Length, i =>
        {
            ref var vertex = ref models[model].Span[i];
            var (traced, lamp) = (light[model][own[i]], lamps.LightAt(vertex.Position, vertex.Normal));
            vertex.Openness = models[model].Span[own[i]].Openness;
            shared[i] = new Color(traced.R + lamp.X, traced.G + lamp.Y, traced.B + lamp.Z, traced.A);
        });
        return shared;
    }

    static Vector3 Rounded(Vector3 v) => new(MathF.Round(v.X), MathF.Round(v.Y), MathF.Round(v.Z));

    static Vector3 Lifted(in Vertex vertex) => vertex.Position + vertex.Normal * 0.06f;
}
