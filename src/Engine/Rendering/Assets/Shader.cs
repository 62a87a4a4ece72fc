namespace Dova.Engine.Rendering;

public enum BlendMode
{
    /// <summary>Covers what is behind it.</summary>
    Off,
    Alpha,

    /// <summary>Only adds light.</summary>
    Add,

    /// <summary>Tints what is behind it.</summary>
    Multiply,

    /// <summary>A solid thing that lets what is behind it through; no shader asks for it.</summary>
    Fade,
}

/// <summary>
/// How a surface is computed: a fragment file of the shader folder. A line such as
/// <c>#pragma state vertex=cloth blend=add cull=off depth=read shadows=off</c> sets what a shader can't say in code.
/// </summary>
public sealed class Shader : Asset
{
    static readonly Dictionary<string, Shader> Known = [];

    (ShaderKeywords Of, ShaderKeywords Keywords) ignored;

    Shader(string name)
    {
        Name = name;
        Reload();
    }

    public BlendMode Blend { get; private set; }

    /// <summary>Shows triangles from behind as well.</summary>
    public bool IsTwoSided { get; private set; }

    public bool WritesDepth { get; private set; }

    public bool CastsShadows { get; private set; }

    /// <summary>Moves points or leaves out parts of triangles, so that shadows need the shader too.</summary>
    internal bool ShapesItself { get; private set; }

    /// <summary>What it gives is light, not numbers that somebody reads.</summary>
    internal bool PaintsLight { get; private set; }

    /// <summary>Runs over a whole picture, not over things of the world.</summary>
    internal bool IsForPictures => Vertex == "screen.vert";

    internal int Id { get; } = Known.Count + 1;
    internal string Fragment { get; private set; } = "";
    internal string Vertex { get; private set; } = "";
    internal int Version { get; private set; }

    /// <summary>The shader of a file name without ending; one that is missing or broken shows as flat magenta and in the log.</summary>
    public static Shader Find(string name)
    {
        if (!Known.TryGetValue(name, out var shader))
            Known[name] = shader = new Shader(name);
        return shader;
    }

    /// <summary>Those of the switches that its code never names. The last answer is kept.</summary>
    internal ShaderKeywords Ignored(ShaderKeywords keywords)
    {
        if (keywords != ignored.Of)
            ignored = (keywords, FindIgnored(keywords));
        return ignored.Keywords;
    }

    internal static void ReloadAll()
    {
        ShaderFiles.Forget();
        foreach (var shader in Known.Values)
            shader.Reload();
    }

    ShaderKeywords FindIgnored(ShaderKeywords keywords)
    {
        var code = ShaderFiles.Read(Vertex, default) + ShaderFiles.Read(Fragment, default) + (PaintsLight ? ShaderFiles.FinishedColours : "");
        return keywords.List().Where(name => !code.Contains(name)).Aggregate(default(ShaderKeywords), (all, name) => all | ShaderKeywords.Of(name));
    }

    void Reload()
    {
        ignored = default;
        Fragment = ShaderFiles.Exists($"{Name}.frag") ? $"{Name}.frag" : "missing.frag";
        if (Fragment == "missing.frag")
            Log.Error($"There is no shader '{Name}'.");
        var state = ShaderFiles.State(Fragment);
        Vertex = state.GetValueOrDefault("vertex", "object") + ".vert";
        Blend = Enum.TryParse<BlendMode>(state.GetValueOrDefault("blend", "off"), ignoreCase: true, out var blend) ? blend : BlendMode.Off;
        IsTwoSided = state.GetValueOrDefault("cull") == "off";
        WritesDepth = Blend == BlendMode.Off && state.GetValueOrDefault("depth") != "read";
        CastsShadows = Blend == BlendMode.Off && state.GetValueOrDefault("shadows") != "off";
        PaintsLight = state.GetValueOrDefault("paints") != "numbers";
        ShapesItself = state.GetValueOrDefault("shape") == "own" || Vertex != "object.vert";
        Version++;
    }
}
