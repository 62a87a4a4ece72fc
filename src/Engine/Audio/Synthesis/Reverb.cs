/*
 * Turns stereo sound into a room's echoes, in place. Setting the room derives the delay, damping
 * and losses; Render then sends each frame through the first delay, a slap echo from the other
 * side and two smearing delays a side, and Travel moves the eight lines on by that frame. What
 * still rings lives in the delays, the walls and the head, so one instance serves one stream,
 * block after block.
 */
using static System.MathF;
using static Dova.Engine.Audio.Synthesis.Units;

namespace Dova.Engine.Audio.Synthesis;

/// <summary>Eight delays that feed each other; every lap all of them are mixed, so echoes multiply into a tail.</summary>
public sealed class Reverb
{
    /// <summary>
    /// Ring must be a power of two, as Travel wraps with Ring - 1 as a mask, and longer than the
    /// longest lap.
    /// </summary>
    const int Lines = 8, Ring = 4096;

    /// <summary>Keeps a dying tail above the tiniest numbers, which processors are slow with.</summary>
    const float Floor = 1e-15f;

    static readonly int[] Laps = [1433, 1601, 1867, 2053, 2251, 2399, 2617, 2797];

    readonly float[] lines = new float[Lines * Ring], walls = new float[Lines], losses = new float[Lines], waves = new float[Lines];
    readonly DelayLine[] smears = [new(0.01f), new(0.01f), new(0.01f), new(0.01f)];
    readonly DelayLine left = new(0.1f), right = new(0.1f);
    Room room;
    float absorb, level;
    int delay, head;

    /// <summary>Begins in silence.</summary>
    public Reverb(Room room) => Room = room;

    /// <summary>The place that it imitates; it may change while it rings.</summary>
    public Room Room
    {
        get => room;
        set
        {
            room = value;
            delay = Frames(value.Delay);
            absorb = Smoothing(1 / (Tau * value.Brightness));
            level = Gain(value.Level) * 0.5f;
            // Over the room's seconds a line's laps multiply to 10^-3, or 60 dB: at 2 seconds,
            // 1433 frames leave 0.902 a lap. The root offsets the gain of the mixing in Travel.
            for (var i = 0; i < Lines; i++)
                losses[i] = Pow(10, -3f * Laps[i] / Rate / value.Seconds) / Sqrt(Lines);
        }
    }

    /// <summary>Replaces what was sent by what comes back.</summary>
    public void Render(Span<float> leftSide, Span<float> rightSide)
    {
        for (var i = 0; i < leftSide.Length; i++)
        {
            left.Write(leftSide[i] + Floor);
            right.Write(rightSide[i] + Floor);
            var (nearLeft, nearRight) = (right.Read(delay + 1490) * room.Slap, left.Read(delay + 2130) * room.Slap);
            var inLeft = smears[1].Diffuse(smears[0].Diffuse(left.Read(delay) + nearLeft, 211), 467);
            var inRight = smears[3].Diffuse(smears[2].Diffuse(right.Read(delay) + nearRight, 239), 421);
            Travel(inLeft, inRight);
            leftSide[i] = (nearLeft + walls[0] + walls[2] - walls[4] + walls[6]) * level;
            rightSide[i] = (nearRight + walls[1] - walls[3] + walls[5] + walls[7]) * level;
        }
    }

    void Travel(float inLeft, float inRight)
    {
        var (lines, walls, waves, losses) = (this.lines, this.walls, this.waves, this.losses);
        for (var k = 0; k < Lines; k++)
        {
            // The mask also wraps places before the start: at head 0, a lap of 1433 reads place
            // 2663.
            walls[k] += (lines[(head - Laps[k] & Ring - 1) * Lines + k] - walls[k]) * absorb;
            waves[k] = walls[k] * losses[k];
        }
        for (var reach = 1; reach < Lines; reach *= 2)
            for (var group = 0; group < Lines; group += 2 * reach)
                for (var k = group; k < group + reach; k++)
                    (waves[k], waves[k + reach]) = (waves[k] + waves[k + reach], waves[k] - waves[k + reach]);
        for (var k = 0; k < Lines; k += 2)
        {
            lines[head * Lines + k] = waves[k] + inLeft;
            lines[head * Lines + k + 1] = waves[k + 1] + inRight;
        }
        head = head + 1 & Ring - 1;
    }
}
