namespace Dova.Engine;

/// <summary>The names of the 32 layers.</summary>
public static class Layers
{
    static readonly string?[] Names = new string?[32];

    static Layers() => Names[0] = "Default";

    /// <summary>Gives a layer the name by which content and code find it.</summary>
    public static void Name(int layer, string name) => Names[layer] = name;

    /// <summary>The layer's number, or -1.</summary>
    public static int Find(string name) => Array.IndexOf(Names, name);

    /// <summary>Empty for a layer without a name.</summary>
    public static string NameOf(int layer) => Names[layer] ?? "";
}

/// <summary>A set of layers.</summary>
public record struct LayerMask(uint Bits)
{
    public static readonly LayerMask None = new(0);
    public static readonly LayerMask All = new(uint.MaxValue);

    /// <summary>The named layers; unknown names are an error, because a silent gap switches features off.</summary>
    public static LayerMask Of(params ReadOnlySpan<string> names)
    {
        var bits = 0u;
        foreach (var name in names)
            bits |= Layers.Find(name) is >= 0 and var layer ? 1u << layer : throw new ArgumentException($"There is no layer '{name}'.");
        return new LayerMask(bits);
    }

    /// <summary>Of one layer, by its number from 0 to 31.</summary>
    public static LayerMask OfLayer(int layer) => new(1u << layer);

    public static LayerMask operator |(LayerMask a, LayerMask b) => new(a.Bits | b.Bits);

    public static LayerMask operator &(LayerMask a, LayerMask b) => new(a.Bits & b.Bits);

    public static LayerMask operator ~(LayerMask mask) => new(~mask.Bits);

    public readonly bool Contains(int layer) => (Bits >> layer & 1) != 0;
}
