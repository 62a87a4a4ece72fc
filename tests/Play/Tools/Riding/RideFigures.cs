/*
 * Keeps running extremes of a ride from samples that Add takes of the bike. Add must be called
 * once for each physics step, since an airborne call counts as one fixed time step. Time in the
 * air gathers over successive calls and is filed at the first grounded one, as a jump or as a hop.
 */
using Dova.Engine;
using Dova.Riding;

namespace Dova.Play.Riding;

/// <summary>The extremes of a ride.</summary>
sealed class RideFigures
{
    float airTime;
    /// <summary>
    /// Set once any sample of the present flight was over a gap, and kept until landing.
    /// </summary>
    bool isJump;

    /// <summary>Of the bike's root over the road itself; the highest with both wheels on it.</summary>
    public float LowestHeight { get; private set; } = float.PositiveInfinity;
    public float HighestHeight { get; private set; } = float.NegativeInfinity;

    public float SlowestSpeed { get; private set; } = float.PositiveInfinity;
    public float HighestSpeed { get; private set; }
    public float MostTilt { get; private set; }
    public float MostError { get; private set; }

    /// <summary>Seconds in the air, where no jump is.</summary>
    public float LongestHop { get; private set; }

    /// <summary>The seconds in the air of each jump.</summary>
    public List<float> Jumps { get; } = [];

    public float HighestFlight { get; private set; }
    public bool HasLeftTrack { get; private set; }

    /// <summary>The bike's body touched something.</summary>
    public bool HasScraped { get; private set; }

    /// <summary>
    /// Without a single height sampled, the infinite starting values pass both limits.
    /// </summary>
    public bool IsAtRidingHeight => LowestHeight >= 0.1f && HighestHeight <= 0.3f && !HasScraped;

    public void Add(TestBike bike, float wantedAcross)
    {
        // Without a height over the road both height figures stay as they are, while the other
        // figures still count.
        if (bike.HeightOverRoad is { } height)
        {
            LowestHeight = Math.Min(LowestHeight, height);
            if (Array.TrueForAll(bike.Body.Wheels, wheel => wheel.IsGrounded))
                HighestHeight = Math.Max(HighestHeight, height);
        }
        SlowestSpeed = Math.Min(SlowestSpeed, bike.Body.Speed);
        HighestSpeed = Math.Max(HighestSpeed, bike.Body.Speed);
        MostTilt = Math.Max(MostTilt, bike.Tilt);
        MostError = Math.Max(MostError, MathF.Abs(bike.Across - wantedAcross));
        HighestFlight = Math.Max(HighestFlight, bike.Height);
        HasLeftTrack |= !bike.Track.IsOverTrack;
        HasScraped |= bike.IsTouching;
        // A flight is filed only on landing, so one that still lasts at the final sample appears
        // in neither Jumps nor LongestHop.
        if (!bike.Body.IsGrounded)
        {
            airTime += Time.FixedDeltaTime;
            isJump |= bike.IsOverGap;
            return;
        }
        // Plain riding comes through here too, with an airTime of 0 that leaves LongestHop alone.
        // The reset below keeps one jump from being added again at each grounded step.
        if (isJump)
            Jumps.Add(airTime);
        else
            LongestHop = Math.Max(LongestHop, airTime);
        (airTime, isJump) = (0, false);
    }

    public override string ToString() =>
        $"height {LowestHeight:0.00} to {HighestHeight:0.00} m, tilt {MostTilt:0.0} degrees, off its line {MostError:0.00} m, "
        + $"{SlowestSpeed:0.0} to {HighestSpeed:0.0} m/s, longest hop {LongestHop:0.00} s"
        + (Jumps.Count > 0 ? $", flies {string.Join(", ", Jumps.Select(time => $"{time:0.0}"))} s and {HighestFlight:0.0} m high" : "");
}
