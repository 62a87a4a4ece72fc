using Dova.Engine;
using Dova.Engine.Rendering;

namespace Dova.Helpers;

/// <summary>Fills the renderer beside it with stars: each a triangle of no size, which stars.vert opens.</summary>
public sealed class StarsCreator : Component
{
    const string Classes = "OBFAGKM";

    /// <summary>Colours have no room for more, so that opacity holds a star's share of this. As in stars.vert.</summary>
    const float BrightestStar = 2.5f;

    static readonly Vector2[] Corners = [new(0, 0), new(0.5f, 0.866f), new(1, 0)];

    public int count;
    public float radius;

    /// <summary>How much of its class's colour a star has, against white.</summary>
    public float weightBase = 0.3f;

    /// <summary>Degrees from +z to the rim of the cap that holds the stars: 180 is the whole sphere.</summary>
    public float capAngle = 180;

    public AnimationCurve intensityCurve = AnimationCurve.Constant(1);

    /// <summary>Chance of its own: the sky is the same each night, and no race depends on it.</summary>
    public int seed;

    Mesh? built;

    public static Color ColorOfClass(string name) => char.ToUpperInvariant(name.FirstOrDefault()) switch
    {
        'O' => new(0, 0, 1),
        'B' => new(0.5f, 0.5f, 1),
        'F' => new(1, 0.9607843f, 0.5078431f),
        'G' => new(1, 0.9215686f, 0.0156863f),
        'K' => new(1, 0.7807843f, 0.0078431f),
        'M' => new(1, 0, 0),
        _ => Color.White,
    };

    protected override void OnStart()
    {
        var dice = new RandomSource(seed);
        StarInfo[] corners = [.. Enumerable.Range(0, count).SelectMany(_ => Enumerable.Repeat(CreateStar(dice), Corners.Length))];
        Log.Info("Stars Generated", this);
        built = new Mesh
        {
            Name = "Stars",
            Vertices = Array.ConvertAll(corners, star => star.PointOnSphere * radius),
            Uv = [.. corners.Select((_, i) => Corners[i % Corners.Length])],
            Tangents = Array.ConvertAll(corners, star => star.Color.WithAlpha(star.Intensity).ToVector()),
            Submeshes = [[.. Enumerable.Range(0, corners.Length)]],
        };
        // Shaders get no tangents, which every vertex of the game would have to carry for the stars' sake.
        built.Colors = Array.ConvertAll(corners, star => star.Color.WithAlpha(star.Intensity / BrightestStar));
        built.Changed();
        (GetComponent<MeshRenderer>() ?? Owner.AddComponent<MeshRenderer>()).Mesh = built;
    }

    protected override void OnDestroy() => built?.Dispose();

    /// <summary>Smooth noise over a plane, 0 to 1: rows of the noise of a line, faded into each other.</summary>
    static float Noise(float x, float y)
    {
        var row = (int)MathF.Floor(y);
        var share = (y - row) * (y - row) * (3 - 2 * (y - row));
        return Numbers.Clamp01(0.5f + 0.5f * Numbers.Lerp(SmoothNoise.Sample(x, row), SmoothNoise.Sample(x, row + 1), share));
    }

    StarInfo CreateStar(RandomSource dice)
    {
        var intensity = intensityCurve.Evaluate(dice.Range(0f, 1f)) * Noise(dice.Range(-180f, 180f), dice.Range(0f, 90f));
        var color = Color.Lerp(Color.White, ColorOfClass(Classes.Substring(dice.Range(0, Classes.Length), 1)), weightBase);
        var z = Numbers.Lerp(MathF.Cos(capAngle * Angles.ToRadians), 1, dice.Range(0f, 1f));
        var (sin, cos) = MathF.SinCos(dice.Range(0f, 1f) * MathF.Tau);
        return new StarInfo(intensity, color, new Vector3(new Vector2(cos, sin) * MathF.Sqrt(Math.Max(0, 1 - z * z)), z));
    }

    sealed record StarInfo(float Intensity, Color Color, Vector3 PointOnSphere);
}
