using System.Text;
using System.Text.RegularExpressions;
using Dova.Engine;

namespace Dova.Play.Drivers;

/// <summary>
/// A copy of the game's shaders for which every result that their language leaves to the driver is no number, such as the root of less than
/// nothing. Nothing hides that: also the larger of no number and 0 is no number then.
/// </summary>
static partial class StrictShaders
{
    const string Rules = "strict.glsl";

    static readonly uint NoNumber = BitConverter.SingleToUInt32Bits(float.NaN), AnyNumber = BitConverter.SingleToUInt32Bits(0.5f);

    /// <summary>
    /// What a function needs of its numbers, for each of their parts, and with what it may be called: v is a vector, and f a plain number
    /// beside it.
    /// </summary>
    static readonly (string Name, string Needs, string[] Calls)[] Functions =
    [
        ("pow", "x > 0.0 || (x == 0.0 && y > 0.0)", ["vv"]),
        ("sqrt", "x >= 0.0", ["v"]),
        ("inversesqrt", "x > 0.0", ["v"]),
        ("log", "x > 0.0", ["v"]),
        ("log2", "x > 0.0", ["v"]),
        ("asin", "abs(x) <= 1.0", ["v"]),
        ("acos", "abs(x) <= 1.0", ["v"]),
        ("atan", "isKnown(x)", ["v"]),
        ("atan", "x != 0.0 || y != 0.0", ["vv"]),
        ("mod", "y != 0.0", ["vv", "vf"]),
        ("min", "isKnown(x) && isKnown(y)", ["vv", "vf"]),
        ("max", "isKnown(x) && isKnown(y)", ["vv", "vf"]),
        ("clamp", "isKnown(x) && y <= z", ["vvv", "vff"]),
        ("smoothstep", "x < y && isKnown(z)", ["vvv", "ffv"]),
    ];

    /// <summary>The game of this process is drawn with them from now on.</summary>
    /// <param name="areNumbers">
    /// Whether such results are numbers after all. Only with this copy can the strict one be compared: the driver rounds the game's own shaders
    /// otherwise, now and then by enough for a pixel.
    /// </param>
    public static void Use(bool areNumbers)
    {
        Assets.ContentPath = Scratch.CopyOf(Assets.ContentPath);
        var folder = Path.Combine(Assets.ContentPath, "shaders");
        foreach (var file in Directory.GetFiles(folder).Where(file => !file.EndsWith(".json")))
        {
            var text = WithDivisions(Comments().Replace(File.ReadAllText(file), ""));
            File.WriteAllText(file, file.EndsWith(".glsl") ? text : $"#include \"{Rules}\"\n{text}");
        }
        File.WriteAllText(Path.Combine(folder, Rules), WriteRules(areNumbers ? AnyNumber : NoNumber));
    }

    static string WriteRules(uint unknown)
    {
        var text = new StringBuilder($$"""
            float unknown() { return uintBitsToFloat({{unknown}}u); }
            bool isKnown(float x) { return (floatBitsToUint(x) & 0x7FFFFFFFu) <= 0x7F800000u; }
            int strict_divisor(int x) { return x; }
            ivec2 strict_clamp(ivec2 x, int y, int z) { return clamp(x, y, z); }
            float strict_normalize(float x) { return x != 0.0 ? sign(x) : unknown(); }

            """);
        Write("divisor", "x", "x != 0.0", ["v"]);
        foreach (var (name, needs, calls) in Functions)
            Write(name, $"{name}({string.Join(", ", "xyz"[..calls[0].Length].ToCharArray())})", needs, calls);
        for (var parts = 2; parts <= 4; parts++)
            text.Append($"vec{parts} strict_normalize(vec{parts} x) {{ return dot(x, x) > 0.0 ? normalize(x) : vec{parts}(unknown()); }}\n");
        foreach (var name in Functions.Select(function => function.Name).Append("normalize").Distinct())
            text.Append($"#define {name} strict_{name}\n");
        return text.ToString();

        void Write(string name, string result, string needs, string[] calls)
        {
            text.Append($"float strict_{name}({List(calls[0], "float {0}")}) {{ return {needs} ? {result} : unknown(); }}\n");
            for (var parts = 2; parts <= 4; parts++)
                foreach (var call in calls)
                    text.Append($"vec{parts} strict_{name}({List(call, $"vec{parts} {{0}}", "float {0}")}) {{ return vec{parts}(")
                        .AppendJoin(", ", "xyzw"[..parts].Select(part => $"strict_{name}({List(call, $"{{0}}.{part}", "{0}")})")).Append("); }\n");
        }

        static string List(string call, string vector, string number = "") =>
            string.Join(", ", call.Select((kind, index) => string.Format(kind == 'v' ? vector : number, "xyz"[index])));
    }

    /// <summary>Has each divisor looked at that isn't written as a number.</summary>
    static string WithDivisions(string text)
    {
        var result = new StringBuilder();
        for (var at = 0; at < text.Length;)
        {
            result.Append(text[at++]);
            if (result[^1] != '/')
                continue;
            var end = text[at] == '=' ? text.IndexOf(';', ++at) : EndOfOperand(text, at);
            if (text[at - 1] == '=')
                result.Append('=');
            var divisor = text[at..end];
            result.Append(char.IsDigit(divisor.TrimStart()[0]) ? divisor : $" strict_divisor({WithDivisions(divisor)})");
            at = end;
        }
        return result.ToString();
    }

    /// <summary>A name or a bracket, with all calls, places and parts that follow it.</summary>
    static int EndOfOperand(string text, int at)
    {
        while (text[at] is ' ' or '-')
            at++;
        for (var depth = 0; depth > 0 || char.IsLetterOrDigit(text[at]) || text[at] is '_' or '.' or '(' or '['; at++)
            depth += text[at] is '(' or '[' ? 1 : text[at] is ')' or ']' ? -1 : 0;
        return at;
    }

    [GeneratedRegex("//.*")]
    private static partial Regex Comments();
}
