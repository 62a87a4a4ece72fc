namespace Dova.Engine.Rendering;

/// <summary>A set of switches that shaders are compiled with. There are at most 64 in a program.</summary>
public record struct ShaderKeywords(ulong Bits)
{
    static readonly List<string> Names = [];

    public static ShaderKeywords Of(string name)
    {
        var index = Names.IndexOf(name);
        if (index < 0)
        {
            if (Names.Count == 64)
                throw new InvalidOperationException($"There is no room for another shader keyword '{name}'.");
            index = Names.Count;
            Names.Add(name);
        }
        return new ShaderKeywords(1ul << index);
    }

    public static ShaderKeywords operator |(ShaderKeywords a, ShaderKeywords b) => new(a.Bits | b.Bits);

    public static ShaderKeywords operator &(ShaderKeywords a, ShaderKeywords b) => new(a.Bits & b.Bits);

    public readonly ShaderKeywords Without(ShaderKeywords other) => new(Bits & ~other.Bits);

    public readonly bool Contains(ShaderKeywords other) => (Bits & other.Bits) == other.Bits;

    internal readonly IEnumerable<string> List()
    {
        for (var i = 0; i < Names.Count; i++)
            if ((Bits >> i & 1) != 0)
                yield return Names[i];
    }
}
