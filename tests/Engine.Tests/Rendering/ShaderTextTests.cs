using System.Globalization;
using System.Text.RegularExpressions;
using Dova.Engine.Rendering;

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

    /// <summary>The second line of what the compiler gets is the file's first.</summary>
    [Theory]
    [InlineData("0:2(12): error: 0:2", "screen.vert:1(12): error: 0:2")]
    [InlineData("0(2) : error C1008", "screen.vert:1 : error C1008")]
    [InlineData("WARNING: 0:2: old\nERROR: 0:2: wrong", "WARNING: screen.vert:1: old\nERROR: screen.vert:1: wrong")]
    [InlineData("ERROR: 0:99999: wrong", "ERROR: 0:99999: wrong")]
    public void Faults_name_file_and_line_in_every_drivers_words(string faults, string expected) =>
        Assert.Equal(expected, ShaderFiles.WithPlaces(faults, "screen.vert", default));
}
