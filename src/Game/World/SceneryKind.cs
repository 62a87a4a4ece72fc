using Dova.Engine;

namespace Dova.World;

/// <summary>How a part of the scenery is drawn. Each kind has a shader and is merged with its like.</summary>
public sealed class SceneryKind : Asset
{
    public static readonly SceneryKind Surface = new("Surface", "surface");

    /// <summary>Small plain things that are only worth drawing nearby.</summary>
    public static readonly SceneryKind Detail = new("Detail", "surface");

    public static readonly SceneryKind Road = new("Road", "road");
    public static readonly SceneryKind Facade = new("Facade", "facade");
    public static readonly SceneryKind Sign = new("Sign", "surface");

    /// <summary>Leaves and cloth: seen from both sides, and the sun shines through.</summary>
    public static readonly SceneryKind Thin = new("Thin", "leaf");

    public static readonly SceneryKind Water = new("Water", "water");

    /// <summary>Light without a surface.</summary>
    public static readonly SceneryKind Glow = new("Glow", "glow");

    public static readonly SceneryKind[] All = [Surface, Detail, Road, Facade, Sign, Thin, Water, Glow];

    SceneryKind(string name, string shader) => (Name, Shader) = (name, shader);

    public string Shader { get; }
}
