/*
 * Samples the plan every 4 metres into two rows for each side of the road: the kind of roadside,
 * and the distance to the shore averaged from those kinds. The constructor fills everything, and
 * later calls only look it up. A negative side reads the left row, any other the right. Distances
 * beyond the ends are clamped to the first or last sample.
 */
using Dova.Core.Levels;

namespace Dova.World;

/// <summary>What lies on either side of each metre of road, and how far the land reaches there.</summary>
public sealed class Roadsides
{
    const float Step = 4;

    /// <summary>Coasts and lawns swing over to the next kind of roadside within this reach.</summary>
    const float Blend = 28;

    readonly Roadside[][] kinds = new Roadside[2][];
    readonly float[][] shores = new float[2][];

    public Roadsides(LevelPlan plan, TrackLine track)
    {
        // Two extra samples let Read take a right-hand neighbour at the very end: 1000 metres give
        // 252 samples, and the end falls on 250 with 251 after it.
        var count = (int)(track.Length / Step) + 2;
        for (var side = 0; side < 2; side++)
        {
            kinds[side] = new Roadside[count];
            var (at, end) = (0, 0f);
            var kind = Roadside.Houses;
            foreach (var stretch in plan.Track)
            {
                // A stretch that names no kind keeps that of the stretch before; Houses holds
                // until one is named.
                kind = (side == 0 ? stretch.Left : stretch.Right) ?? kind;
                end += TrackCurves.LengthOf(stretch);
                for (; at < count && at * Step < end; at++)
                    kinds[side][at] = kind;
            }
            // Samples past the last stretch repeat its kind, so no entry is left at its default.
            for (; at < count; at++)
                kinds[side][at] = kind;
            shores[side] = Smooth(kinds[side], ReachOf);
        }
    }

    public Roadside At(float distance, int side) => kinds[side < 0 ? 0 : 1][IndexOf(distance)];

    /// <summary>Metres from the middle of the road to the water.</summary>
    public float ShoreAt(float distance, int side) => Read(shores[side < 0 ? 0 : 1], distance);

    /// <summary>How much of the roadside nearby is of the kind, 0 to 1.</summary>
    public float ShareOf(Roadside kind, float distance, int side)
    {
        var row = kinds[side < 0 ? 0 : 1];
        // Clamping shortens the window near the ends, and the division uses its real size.
        // Elsewhere it has 15 samples, so 5 of the kind give a third.
        var (from, to) = (IndexOf(distance - Blend), IndexOf(distance + Blend));
        var same = 0;
        for (var i = from; i <= to; i++)
            if (row[i] == kind)
                same++;
        return same / (float)(to - from + 1);
    }

    /// <summary>
    /// Water's negative reach puts the shore across the middle of the road, so that no land is left
    /// on that side.
    /// </summary>
    static float ReachOf(Roadside kind) => kind switch
    {
        Roadside.Promenade => 29,
        Roadside.Beach => 44,
        Roadside.Park => 95,
        Roadside.Docks or Roadside.Fair => 70,
        Roadside.Hills => 44,
        Roadside.Yard => 130,
        Roadside.Water => -12,
        _ => 260,
    };

    static float[] Smooth(Roadside[] row, Func<Roadside, float> valueOf)
    {
        const int reach = (int)(Blend / Step);
        var smooth = new float[row.Length];
        for (var i = 0; i < row.Length; i++)
        {
            // Averages up to 7 samples either way, and fewer at the ends. At the last of many
            // Houses samples before Water, 8 count 260 and 7 count -12, which gives about 133.
            var (sum, count) = (0f, 0);
            for (var j = Math.Max(i - reach, 0); j <= Math.Min(i + reach, row.Length - 1); j++, count++)
                sum += valueOf(row[j]);
            smooth[i] = sum / count;
        }
        return smooth;
    }

    int IndexOf(float distance) => Math.Clamp((int)(distance / Step), 0, kinds[0].Length - 1);

    static float Read(float[] values, float distance)
    {
        // Stopping just short of the last index keeps the neighbour at place + 1 inside the array,
        // which therefore needs at least two values.
        var place = Math.Clamp(distance / Step, 0, values.Length - 1.001f);
        return float.Lerp(values[(int)place], values[(int)place + 1], place - (int)place);
    }
}

/// <summary>
/// The two groups overlap, but neither contains the other: Towers and Avenue are in both, Houses
/// and Market are only built up, and Roofs is only high-rise.
/// </summary>
public static class RoadsideKinds
{
    /// <summary>A front of buildings lines the pavement.</summary>
    public static bool IsBuiltUp(this Roadside kind) => kind is Roadside.Houses or Roadside.Towers or Roadside.Market or Roadside.Avenue;

    public static bool IsHighRise(this Roadside kind) => kind is Roadside.Towers or Roadside.Avenue or Roadside.Roofs;
}
