namespace Dova.Engine.Rendering;

/// <summary>A shader with its values and switches. Many renderers share one; a change shows on all of them.</summary>
public sealed class Material : Asset
{
    /// <summary>Switches with which a shader leaves out parts of triangles.</summary>
    internal static readonly ShaderKeywords Cutting = ShaderKeywords.Of("_ALPHATEST_ON");

    static int lastId;

    public Material(Shader shader, string name = "")
    {
        Shader = shader;
        Name = name.Length > 0 ? name : shader.Name;
    }

    public Material(string shader, string name = "") : this(Shader.Find(shader), name) { }

    /// <summary>A copy that changes on its own.</summary>
    public Material(Material original) : this(original.Shader, original.Name)
    {
        Properties.CopyFrom(original.Properties);
        Keywords = original.Keywords;
        Order = original.Order;
    }

    public Shader Shader { get; set; }

    public PropertyBlock Properties { get; } = new();

    public ShaderKeywords Keywords { get; set; }

    /// <summary>Lower is drawn first among see-through things, -128 to 127; equal ones go from far to near.</summary>
    public int Order { get; set; }

    internal int Id { get; } = ++lastId;

    internal bool ShapesItself => Shader.ShapesItself || (Keywords & Cutting).Bits != 0;

    public Material Set(ShaderProperty property, float value)
    {
        Properties.Set(property, value);
        return this;
    }

    public Material Set(ShaderProperty property, Color value)
    {
        Properties.Set(property, value);
        return this;
    }

    public Material Set(ShaderProperty property, Vector4 value)
    {
        Properties.Set(property, value);
        return this;
    }

    public Material Set(ShaderProperty property, Texture? value)
    {
        Properties.Set(property, value);
        return this;
    }

    public void SetKeyword(string name, bool on)
    {
        var keyword = ShaderKeywords.Of(name);
        Keywords = on ? Keywords | keyword : Keywords.Without(keyword);
    }

    public bool HasKeyword(string name) => Keywords.Contains(ShaderKeywords.Of(name));
}
