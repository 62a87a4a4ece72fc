using Dova.Engine;

namespace Dova.World;

/// <summary>How a part of the scenery is drawn. Each kind has a shader and is merged with its like.</summary>
public sealed class SceneryKind : Asset
{
    public static readonly SceneryKind Surface = new("Surface", "surface", 150);

    /// <summary>Small plain things that are only worth drawing nearby.</summary>
    public static readonly SceneryKind Detail = new("Detail", "surface", 55, reach: 130);

    /// <summary>Ledges, walls and ribs: what nobody misses a few streets away.</summary>
    public static readonly SceneryKind Trim = new("Trim", "surface", 110, reach: 420);

    public static readonly SceneryKind Road = new("Road", "road", 220);

    /// <summary>What lines the road and has its markings.</summary>
    public static readonly SceneryKind Kerb = new("Kerb", "road", 110, reach: 420);

    public static readonly SceneryKind Facade = new("Facade", "facade", 220);
    public static readonly SceneryKind Sign = new("Sign", "surface", 440);

    /// <summary>Leaves and cloth: seen from both sides, and the sun shines through.</summary>
    public static readonly SceneryKind Thin = new("Thin", "leaf", 220);

    public static readonly SceneryKind Water = new("Water", "water", 440);

    /// <summary>Light without a surface.</summary>
    public static readonly SceneryKind Glow = new("Glow", "glow", 440);

    public static readonly SceneryKind[] All = [Surface, Detail, Trim, Road, Kerb, Facade, Sign, Thin, Water, Glow];

    SceneryKind(string name, string shader, float cellSize, float reach = 0) =>
        (Name, Shader, CellSize, Reach) = (name, shader, cellSize, reach);

    public string Shader { get; }

    /// <summary>Metres of the squares that are drawn or skipped as one: large where few triangles are at stake.</summary>
    public float CellSize { get; }

    /// <summary>How far away it is drawn; 0 for any distance.</summary>
    public float Reach { get; }

    public bool IsMarked => Shader == Road.Shader;
}
