using Dova.Core.Levels;
using Weftline;

namespace Dova.Riding;

/// <summary>A test track that asks one thing of the bike.</summary>
/// <param name="Start">Where the bike is set down, in metres along the track.</param>
/// <param name="Speed">How fast it rides there; 0 starts from rest.</param>
/// <param name="From">What counts begins here...</param>
/// <param name="To">...and ends here.</param>
sealed record Course(string Name, StretchPlan[] Track, float Start, float Speed, float From, float To, float Boost = 0)
{
    /// <summary>The bike looks ahead, so the road goes on behind what counts.</summary>
    static readonly StretchPlan RunUp = new() { Length = 200 }, RunOut = new() { Length = 200 };

    public static readonly Course Straight = new("straight", [new() { Length = 900, Width = 21 }], 30, 0, 30, 300);
    public static readonly Course Lanes = new("lanes", [new() { Length = 1400, Width = 21 }], 30, 30, 60, 1300);
    public static readonly Course Bend = new("banked bend", [RunUp, new() { Length = 126, Turn = 180, Lean = 35 }, RunOut], 150, 42, 190, 380, Boost: 12);
    public static readonly Course Jump = new("jump",
        [RunUp, new() { Length = 24, Rise = 3.1f, Slope = 15 }, new() { Length = 25, Rise = -0.4f, Slope = -9, IsGap = true },
         new() { Length = 50, Rise = -2.7f }, RunOut],
        150, 30, 190, 380);
    public static readonly Course Drop = new("drop", [RunUp, new() { Length = 25, Rise = -6, IsGap = true }, RunOut], 150, 30, 190, 360);
    public static readonly Course Loop = new("loop", [RunUp, new() { IsLoop = true }, RunOut], 150, 30, 190, 420);
    public static readonly Course Slope = new("slope",
        [RunUp, new() { Length = 60, Rise = 5.2f, Slope = 10 }, new() { Length = 240, Rise = 42, Slope = 10 }, new() { Length = 120, Slope = -10 },
            new() { Length = 240, Rise = -42, Slope = -10 }, new() { Length = 60, Rise = -5 }, RunOut], 150, 30, 190, 960);

    /// <summary>Too wide for any jump: the track itself carries the bike over.</summary>
    public static readonly Course Flight = new("carried flight",
        [RunUp, new() { Length = 80, IsGap = true, Behaviour = TrackBehaviourType.Fly }, RunOut], 150, 30, 190, 420);

    public static readonly Course[] All = [Straight, Lanes, Bend, Jump, Drop, Loop, Slope, Flight];
}
