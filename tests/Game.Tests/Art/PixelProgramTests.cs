/*
 * Samples pixel animation programs on a grid of 32 by 32 cells and checks their colours without
 * drawing anything. Two tables hold the cases: one gives a rule for the whole picture, the other
 * the colour of a single cell at a given time. The tests take a case by its name and read colours
 * through Sample, which fixes speed, duty and seed so that results can be repeated. Further tests
 * cover value ranges, seamless loops, scrolling text, the program library and angle distance.
 */
using Dova.Animation.PixelAnimationTool;
using Dova.Animation.PixelAnimationTool.PixelAnimationPrograms;

namespace Dova.Game.Tests;

public sealed class PixelProgramTests
{
    const int Grid = 32;

    static readonly (int X, int Y)[] Cells = [.. from x in Enumerable.Range(0, Grid) from y in Enumerable.Range(0, Grid) select (x, y)];

    /// <summary>
    /// Each rule must hold in all 1024 cells. Setting soften, a gain or a chance to 0 takes away
    /// the soft or random part, which leaves a picture simple enough for an exact rule. The rings
    /// and the radar are judged by their red channel alone.
    /// </summary>
    static readonly Dictionary<string, (PixelAnimConfig Program, Func<Vector3, bool> Holds)> Everywhere = new()
    {
        ["a hard happy face is all eyes and mouth"] = (new GlitchHappy { soften = 0 }, c => c is { X: 1, Y: 1 }),
        ["a hard sad face has neither"] = (new GlitchSad { soften = 0 }, c => c is { X: 0, Y: 0 }),
        ["no accents, no blue"] = (new GlitchCry { accentGain = 0 }, c => c.Z == 0),
        ["the cat has no blue"] = (new CatEmotesProgram(), c => c.Z == 0),
        ["hard hearts cover all"] = (new HeartBeatEyesProgram { soften = 0 }, c => c == Vector3.One),
        ["without bursts no fringes"] = (new XOEyesProgram { glitchEnabled = false }, IsGrey),
        ["hard rings are on or off"] = (new RGBCirclesProgram { soften = 0 }, c => c.X is 0 or 1),
        ["a grey spiral"] = (new HypnoSpiralProgram { rgbIntensity = 0 }, IsGrey),
        ["the radar never goes dark"] = (new RadarSweepProgram { sparkles = false }, c => c.X is > 0.0849f and < 0.8501f),
        ["hard waves cover all"] = (new TwinWavesProgram { soften = 0 }, c => Vector3.Distance(c, new Vector3(1, 0.7f, 0.5f) * 0.9f) < 1e-5f),
        ["no chance, no stars"] = (new TwinkleStarsProgram { starChance = 0 }, c => c == Vector3.Zero),
        ["white rain"] = (new MatrixRainProgram { saturation = 0 }, IsGrey),
        ["no message"] = (new ScrollingTextProgram { message = "" }, c => c == Vector3.Zero),
    };

    /// <summary>
    /// Cells are (x, y) with y growing upwards, so the smile at y = 4 lies below the eye at y = 15.
    /// With probO at 0 or 1 the choice between X and O no longer depends on chance.
    /// </summary>
    static readonly Dictionary<string, (PixelAnimConfig Program, (int, int) Cell, float Time, Vector3 Color)> AtACell = new()
    {
        ["smile"] = (new GlitchHappy { glitchAmpPx = 0 }, (16, 4), 0, new(1, 0, 0)),
        ["eye"] = (new GlitchHappy { glitchAmpPx = 0 }, (23, 15), 0, new(0, 1, 0)),
        ["outline"] = (new GlitchHappy(), (16, 30), 0, new(0, 0, 0.24f)),
        ["a stripe that covers all"] = (new RGBStripesProgram { stripeHeight = 1, overlap = 0 }, (0, 30), 1 / 6f, new(1, 0, 0)),
        ["green follows red"] = (new RGBCirclesProgram { overlap = 0 }, (27, 16), 0.5f, new(0, 1, 0)),
        ["the middle of an X"] = (new XOEyesProgram { probO = 0, glitchEnabled = false }, (24, 16), 0, Vector3.One),
        ["the hole of an O"] = (new XOEyesProgram { probO = 1, glitchEnabled = false }, (24, 16), 0, Vector3.Zero),
        ["the equaliser's hole"] = (new CircularEQProgram { innerRadius = 0.3f, barThickness = 0.9f }, (17, 17), 0, Vector3.Zero),
        ["beyond the spiral's disc"] = (new HypnoSpiralProgram(), (0, 0), 0, Vector3.Zero),
    };

    /// <summary>
    /// MemberData finds this by name and needs it public and static. Only the names are passed on;
    /// the test looks up the program itself.
    /// </summary>
    public static TheoryData<string> EverywhereCases => [.. Everywhere.Keys];

    public static TheoryData<string> CellCases => [.. AtACell.Keys];

    [Theory]
    [MemberData(nameof(EverywhereCases))]
    public void Settings_show_in_every_cell(string name)
    {
        var (program, holds) = Everywhere[name];
        // Two moments are sampled, so that a rule which holds only at one phase of the animation
        // does not pass.
        Assert.All(Picture(program, 0.1f).Concat(Picture(program, 0.62f)), color => Assert.True(holds(color), $"{color}"));
    }

    [Theory]
    [MemberData(nameof(CellCases))]
    public void Shapes_lie_where_they_belong(string name)
    {
        var (program, cell, time, color) = AtACell[name];
        Assert.InRange(Vector3.Distance(color, Sample(program, cell, time)), 0, 0.01f);
    }

    [Fact]
    public void All_programs_stay_between_dark_and_full()
    {
        foreach (var name in PixelPrograms.Library.GetEnabledNames())
            Assert.All(Cells, cell => Assert.InRange(PixelPrograms.Find(name).Sample(cell, Grid, 0.37f, 2, 1, -4.2f), 0, 1));
    }

    [Fact]
    public void Whole_cycles_loop_without_a_seam()
    {
        // Time counts in cycles, so the pictures at 0 and 1 must agree cell by cell. Two beats per
        // cycle still end where they began; a fractional number would leave a jump.
        foreach (var program in (PixelAnimConfig[])[new TwinWavesProgram(), new HypnoSpiralProgram(), new HeartBeatEyesProgram { bpmLoops = 2 }])
            Assert.All(Picture(program, 0).Zip(Picture(program, 1)), pair => Assert.InRange(Vector3.Distance(pair.First, pair.Second), 0, 0.01f));
    }

    [Fact]
    public void Text_stands_upright_and_moves_left()
    {
        var text = new ScrollingTextProgram { message = "hello!world" };

        Assert.Equal(["#...#.#####.", "#...#.#.....", "#####.###...", "#...#.#.....", "#...#.#####."], Rows(8));
        // A letter is five cells wide with one empty cell after it. The "!" has five letters
        // before it, so it reaches the left edge 5 × 6 = 30 columns after the "h", at 38 instead
        // of 8.
        Assert.Equal(["..#..", "..#..", "..#..", ".....", "..#.."], Rows(38).Select(row => row[..5]));

        // Row 0 is the top of the text at y = 18, and later rows go down. The added half column
        // samples the middle of a scroll step, where rounding cannot tip it into the next one.
        string[] Rows(int column) => [.. Enumerable.Range(0, 5).Select(row =>
            string.Concat(Enumerable.Range(0, 12).Select(x => Sample(text, (x, 18 - row), (column + 0.5f) / 81).X == 1 ? '#' : '.')))];
    }

    [Fact]
    public void A_library_counts_only_what_can_be_used()
    {
        PixelAnimConfig a = new GlitchSad { Name = "A" }, c = new GlitchCry { Name = "file", displayName = "C" };
        // Of the five entries only the first and the last count: the others are disabled, have no
        // config or are null.
        var library = new PixelAnimLibrary { programs = [new() { config = a }, new() { config = a, enabled = false }, new(), null, new() { config = c }] };

        Assert.Equal(2, library.CountEnabled);
        // The display name goes before Name; without one, as in the first program, Name is used.
        Assert.Equal(["A", "C"], library.GetEnabledNames());
        // Indices run over the enabled entries, so c is at 1, and both -1 and 2 give null instead
        // of throwing.
        Assert.Equal([null, a, c, null], Enumerable.Range(-1, 4).Select(library.GetEnabledAt));
    }

    /// <summary>
    /// Angles are in turns, so 1 is a full circle. From 0.9 to 0.1 it is 0.8 one way but 0.2 across
    /// zero.
    /// </summary>
    [Theory]
    [InlineData(0.9f, 0.1f, 0.2f)]
    [InlineData(0, 0.5f, 0.5f)]
    public void Angles_are_apart_by_the_shorter_way(float a, float b, float apart) => Assert.Equal(apart, PixelMaths.TurnDistance(a, b), 1e-5f);

    static bool IsGrey(Vector3 color) => color.X == color.Y && color.Y == color.Z;

    /// <summary>
    /// Lazy: cells are sampled while the caller enumerates, in the order of Cells, which lets two
    /// pictures be zipped cell by cell.
    /// </summary>
    static IEnumerable<Vector3> Picture(PixelAnimConfig program, float time) => Cells.Select(cell => Sample(program, cell, time));

    static Vector3 Sample(PixelAnimConfig program, (int, int) cell, float time)
    {
        program.SampleRGB(cell, Grid, time, speed: 1, duty: 0, seed: 1, out var r, out var g, out var b);
        return new Vector3(r, g, b);
    }
}
