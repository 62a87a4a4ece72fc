/*
 * Gathers the extremes of a ride from one call of Add per step and prints them as a single line.
 * StepsOffTrack is not in that line, so whoever needs it must read the field.
 */
using Dova.Riding;

namespace Dova.Play.Riding;

/// <summary>The extremes of a ride.</summary>
struct RideFigures()
{
    /// <summary>
    /// Infinities make the first step replace both ends. They are set by new(), not by default,
    /// which would leave a lowest height of 0.
    /// </summary>
    public float LowestHeight = float.PositiveInfinity, HighestHeight = float.NegativeInfinity;
    public float SlowestSpeed = float.PositiveInfinity, HighestSpeed = float.NegativeInfinity;
    public float MostTilt;
    public float MostError;
    public int StepsOffTrack;

    public void Add(TestBike bike, float wantedAcross)
    {
        LowestHeight = Math.Min(LowestHeight, bike.Height);
        HighestHeight = Math.Max(HighestHeight, bike.Height);
        SlowestSpeed = Math.Min(SlowestSpeed, bike.Body.Speed);
        HighestSpeed = Math.Max(HighestSpeed, bike.Body.Speed);
        MostTilt = Math.Max(MostTilt, bike.Tilt);
        // The distance to either side counts alike: 0.4 to the left and 0.4 to the right both give
        // 0.4.
        MostError = Math.Max(MostError, MathF.Abs(bike.Across - wantedAcross));
        StepsOffTrack += bike.Track.IsOverTrack ? 0 : 1;
    }

    public override readonly string ToString() => FormattableString.Invariant(
        $"height {LowestHeight:0.00} to {HighestHeight:0.00} m, tilt {MostTilt:0.0} degrees, off its line {MostError:0.00} m, {SlowestSpeed:0.0} to {HighestSpeed:0.0} m/s");
}
