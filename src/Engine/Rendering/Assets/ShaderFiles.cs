using System.Text;
using System.Text.RegularExpressions;

namespace Dova.Engine.Rendering;

/// <summary>The texts of the shader folder, with their includes put in place.</summary>
static partial class ShaderFiles
{
    /// <summary>The switch with which surfaces are painted in the screen's colours, not in light.</summary>
    public const string FinishedColours = "FINISHED_COLOURS";

    const string IncludeStart = "#include \"", StateStart = "#pragma state ";

    static readonly Dictionary<string, string> Texts = [];

    public static string Folder => Path.Combine(Assets.ContentPath, "shaders");

    public static bool Exists(string file) => File.Exists(Path.Combine(Folder, file));

    public static void Forget() => Texts.Clear();

    /// <summary>A whole program text for the compiler.</summary>
    /// <param name="asPlaces">Gives the place of each line in place of what it says.</param>
    public static string Read(string file, ShaderKeywords keywords, bool asPlaces = false)
    {
        var text = new StringBuilder("#version 330 core\n");
        // Always in the same order: drivers know shaders that they have compiled before by their text.
        foreach (var keyword in keywords.List().Order(StringComparer.Ordinal))
            text.Append("#define ").Append(keyword).Append(" 1\n");
        var included = new HashSet<string>();
        if (!keywords.Contains(ShaderKeywords.Of(FinishedColours)) || !file.EndsWith(".frag", StringComparison.Ordinal))
        {
            Append(text, file, included, asPlaces);
            return text.ToString();
        }
        // What the file paints is light: another main function turns it into colours.
        if (State(file).GetValueOrDefault("blend") == "add")
            text.Append("#define ADDS_LIGHT 1\n");
        text.Append("#define main paintLight\n");
        Append(text, file, included, asPlaces);
        text.Append("#undef main\n");
        Append(text, "finished.glsl", included, asPlaces);
        return text.ToString();
    }

    /// <summary>The words of the state line, such as blend=add.</summary>
    public static Dictionary<string, string> State(string file)
    {
        var state = new Dictionary<string, string>();
        foreach (var line in Load(file).Split('\n'))
            if (line.StartsWith(StateStart, StringComparison.Ordinal))
                foreach (var word in line[StateStart.Length..].Split(' ', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries))
                    state[word.Split('=')[0]] = word.Split('=')[^1];
        return state;
    }

    /// <summary>
    /// A compiler's faults with the files and lines that they are in. The compiler itself can't be told them: Mesa's forgets for most faults
    /// which file a #line has named.
    /// </summary>
    public static string WithPlaces(string faults, string file, ShaderKeywords keywords)
    {
        var places = Read(file, keywords, asPlaces: true).Split('\n');
        return Line().Replace(faults, fault => places.ElementAtOrDefault(int.Parse(fault.Groups["line"].Value) - 1) ?? fault.Value);
    }

    static void Append(StringBuilder text, string file, HashSet<string> included, bool asPlaces)
    {
        if (!included.Add(file))
            return;
        foreach (var (index, line) in Load(file).Split('\n').Index())
            if (line.StartsWith(IncludeStart, StringComparison.Ordinal))
                Append(text, line[IncludeStart.Length..].TrimEnd().TrimEnd('"'), included, asPlaces);
            else if (!line.StartsWith(StateStart, StringComparison.Ordinal))
                text.Append(asPlaces ? $"{file}:{index + 1}" : line).Append('\n');
    }

    static string Load(string file)
    {
        if (!Texts.TryGetValue(file, out var text))
            // A missing file fails like any other fault of a shader: told once, and painted over.
            Texts[file] = text = Exists(file) ? File.ReadAllText(Path.Combine(Folder, file)) : $"#error content/shaders/{file} is missing";
        return text;
    }

    /// <summary>Drivers write 0:88(12), 0(88) or ERROR: 0:88.</summary>
    [GeneratedRegex(@"(?<=^(\w+: )?)\d+[:(](?<line>\d{1,6})\)?", RegexOptions.Multiline)]
    private static partial Regex Line();
}
