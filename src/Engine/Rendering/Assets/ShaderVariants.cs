namespace Dova.Engine.Rendering;

/// <summary>One shader with one set of switches.</summary>
public sealed class ShaderVariant
{
    public string Shader = "";
    public string[] Keywords = [];

    /// <summary>For meshes that bones bend.</summary>
    public bool IsSkinned;
}

/// <summary>
/// Shaders to be compiled before they are first drawn, all at once or a few a frame: those of every level, and those that nothing has yet
/// when a level is warmed up. That finds the rest, and none that the level doesn't need.
/// </summary>
public sealed class ShaderVariants : Asset
{
    public ShaderVariant[] Variants = [];

    int ready;

    public int Count => Variants.Length;

    public bool IsWarmedUp => ready >= Variants.Length;

    /// <summary>Compiles all that the global switches as they are now still lack.</summary>
    public void WarmUp()
    {
        ready = 0;
        WarmUpProgressively(Variants.Length);
    }

    /// <summary>Compiles the next few; true when all are done. Without a window there is nothing to compile.</summary>
    public bool WarmUpProgressively(int count)
    {
        for (; count > 0 && !IsWarmedUp; count--)
        {
            var variant = Variants[ready++];
            var keywords = default(ShaderKeywords);
            foreach (var keyword in variant.Keywords)
                keywords |= ShaderKeywords.Of(keyword);
            WorldRenderer.Current?.Compile(Shader.Find(variant.Shader), keywords, variant.IsSkinned);
        }
        return IsWarmedUp;
    }
}
