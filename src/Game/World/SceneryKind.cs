using Dova.Engine;

namespace Dova.World;

/// <summary>How a part of the scenery is drawn. Each kind has a shader and is merged with its like.</summary>
public sealed class SceneryKind : Asset
{
    public static readonly SceneryKind Surface = new("Surface", "surface", 150);

    /// <summary>Small plain things that are only worth drawing nearby.</summary>
    public static readonly SceneryKind Detail = new("Detail", "surface", 55);

    public static readonly SceneryKind Road = new("Road", "road", 220);
    public static readonly SceneryKind Facade = new("Facade", "facade", 220);
    public static readonly SceneryKind Sign = new("Sign", "surface", 440);

    /// <summary>Leaves and cloth: seen from both sides, and the sun shines through.</summary>
    public static readonly SceneryKind Thin = new("Thin", "leaf", 220);

    public static readonly SceneryKind Water = new("Water", "water", 440);

    /// <summary>Light without a surface.</summary>
    public static readonly SceneryKind Glow = new("Glow", "glow", 440);

    public static readonly SceneryKind[] All = [Surface, Detail, Road, Facade, Sign, Thin, Water, Glow];

    SceneryKind(string name, string shader, float cellSize) => (Name, Shader, CellSize) = (name, shader, cellSize);

    public string Shader { get; }

    /// <summary>Metres of the squares that are drawn or skipped as one: large where few triangles are at stake.</summary>
    public float CellSize { get; }
}
