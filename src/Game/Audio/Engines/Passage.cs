/*
 * Carries a rival's sound to the ear through a delay line, a low-pass filter and two gains. Follow
 * sets the targets for a run of frames, then Carry is called once for each of them.
 */
using Dova.Engine.Audio.Synthesis;
using static Dova.Engine.Audio.Synthesis.Shapes;
using static Dova.Engine.Audio.Synthesis.Units;
using static System.MathF;

namespace Dova.Audio.Engines;

/// <summary>
/// The air between a rider and the ear: later, weaker and duller with distance. The changing delay bends the pitch by itself.
/// </summary>
public sealed class Passage
{
    public const float Reach = 110;
    const float Speed = 343, Drama = 1.8f, Near = 5;

    /// <summary>
    /// Long enough for the farthest delay, 110 * 1.8 / 343 = 0.58 seconds, since distances are
    /// capped at Reach.
    /// </summary>
    readonly DelayLine air = new(Reach * Drama / Speed + 0.01f);
    readonly Filter haze = new();
    /// <summary>
    /// A negative distance means that nothing has been placed yet; the first Follow then jumps to
    /// its place instead of gliding there.
    /// </summary>
    float distance = -1, closing, side, delay, bend, left, right;

    public void Follow(float metres, float pan, int frames)
    {
        var seconds = (float)frames / Rate;
        if (distance < 0)
            (distance, closing, side, delay) = (Min(metres, Reach), Min(metres, Reach), pan, Frames(Min(metres, Reach)));
        // Smoothed twice, so that the speed of approach, and with it the pitch, changes without a
        // jump.
        closing += (Min(metres, Reach) - closing) * Smoothing(0.06f, seconds);
        distance += (closing - distance) * Smoothing(0.06f, seconds);
        side += (pan - side) * Smoothing(0.05f, seconds);
        // Spread over the frames, so the delay arrives just as the run ends.
        bend = (Frames(distance) - delay) / frames;
        haze.Tune(15000 / (1 + distance / 18));

        var gain = Near / (Near + distance) * Ramp(distance, Reach, Reach * 0.7f);
        (left, right) = (gain * Cos((side + 1) * PI / 4), gain * Sin((side + 1) * PI / 4));
    }

    public (float Left, float Right) Carry(float sound)
    {
        air.Write(sound);
        delay += bend;
        var heard = haze.Low(air.Read(delay));
        return (heard * left, heard * right);
    }

    static float Frames(float metres) => metres * Drama / Speed * Rate;
}
