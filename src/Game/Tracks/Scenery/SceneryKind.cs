using Dova.Engine;

namespace Dova.World;

/// <summary>How a part of the scenery is drawn. Each kind has a shader and is merged with its like.</summary>
public sealed class SceneryKind : Asset
{
    public static readonly SceneryKind Surface = new("Surface", "surface", reach: 760);

    /// <summary>Small plain things that are only worth drawing nearby.</summary>
    public static readonly SceneryKind Detail = new("Detail", "surface", reach: 160, cellSize: 55);

    /// <summary>Ledges, lamps and ribs: what nobody misses a few streets away.</summary>
    public static readonly SceneryKind Trim = new("Trim", "surface", reach: 400);

    public static readonly SceneryKind Road = new("Road", "road", reach: 900, cellSize: 220);

    /// <summary>What lines the road and has its markings.</summary>
    public static readonly SceneryKind Kerb = new("Kerb", "road", reach: 420);

    public static readonly SceneryKind Facade = new("Facade", "facade", reach: 1000, cellSize: 220);
    public static readonly SceneryKind Sign = new("Sign", "surface", reach: 760, cellSize: 220);

    /// <summary>Boards of small lamps that play the pixel programs.</summary>
    public static readonly SceneryKind Pixels = new("Pixels", "pixels", reach: 760, cellSize: 440);

    /// <summary>Leaves and cloth: seen from both sides, and the sun shines through.</summary>
    public static readonly SceneryKind Thin = new("Thin", "leaf", reach: 620);

    /// <summary>Little flags and tufts right beside the road.</summary>
    public static readonly SceneryKind Flutter = new("Flutter", "leaf", reach: 150);

    /// <summary>These three hold nothing but what is added with a <see cref="Motion"/>. Only what roams may leave its place by far.</summary>
    public static readonly SceneryKind Crowd = new("Crowd", "moving", reach: 190, cellSize: 55);
    public static readonly SceneryKind Moving = new("Moving", "moving", reach: 700, cellSize: 440);
    public static readonly SceneryKind Roaming = new("Roaming", "moving");

    /// <summary>Light without a surface.</summary>
    public static readonly SceneryKind Glow = new("Glow", "glow", reach: 760, cellSize: 440);

    public static readonly SceneryKind Landmark = new("Landmark", "surface");
    public static readonly SceneryKind Skyline = new("Skyline", "facade");
    public static readonly SceneryKind Land = new("Land", "road");
    public static readonly SceneryKind Water = new("Water", "water");

    public static readonly SceneryKind[] All =
        [Surface, Detail, Trim, Road, Kerb, Facade, Sign, Thin, Glow, Landmark, Skyline, Land, Water, Flutter, Crowd, Moving, Roaming, Pixels];

    SceneryKind(string name, string shader, float reach = 0, float cellSize = 110) =>
        (Name, Shader, CellSize, Reach) = (name, shader, cellSize, reach);

    public string Shader { get; }

    /// <summary>Metres of track whose scenery is drawn or skipped as one: many where few triangles are at stake.</summary>
    public float CellSize { get; }

    /// <summary>How far away it is drawn; 0 for any distance, and then it is one cell.</summary>
    public float Reach { get; }

    public bool IsMarked => Shader == Road.Shader;

    public bool Moves => Shader == Moving.Shader;

    public bool CastsShadows => !IsMarked && !Moves && this != Flutter;
}
