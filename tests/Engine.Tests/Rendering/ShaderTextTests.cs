using System.Globalization;
using System.Text.RegularExpressions;

namespace Dova.Engine.Tests.Rendering;

public sealed class ShaderTextTests
{
    /// <summary>The driver that tests draw with turns such a step round; a player's may give any number.</summary>
    [Fact]
    public void No_smooth_step_runs_backwards()
    {
        var backwards =
            from file in Directory.GetFiles(Path.Combine(Assets.ContentPath, "shaders"))
            from step in Regex.Matches(File.ReadAllText(file), @"smoothstep\((-?[\d.]+), (-?[\d.]+),")
            where Number(step.Groups[1]) >= Number(step.Groups[2])
            select $"{Path.GetFileName(file)}: {step}";
        Assert.Empty(backwards);

        static float Number(Group digits) => float.Parse(digits.Value, CultureInfo.InvariantCulture);
    }
}
