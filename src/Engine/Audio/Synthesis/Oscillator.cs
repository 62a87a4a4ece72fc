using static System.MathF;

namespace Dova.Engine.Audio.Synthesis;

/// <summary>One turning phase; ask it for one shape per frame of sound.</summary>
public sealed class Oscillator(float phase = 0)
{
    float phase = phase;

    /// <summary>The next frame of a pure tone.</summary>
    public float Sine(float hertz) => Sin(Tau * Turn(hertz));

    /// <summary>Frequency modulation: <paramref name="bend"/> is the modulator's output in turns.</summary>
    public float Sine(float hertz, float bend) => Sin(Tau * (Turn(hertz) + bend));

    /// <summary>The next frame of a soft, hollow tone.</summary>
    public float Triangle(float hertz) => 1 - 4 * Abs(Turn(hertz) - 0.5f);

    /// <summary>The next frame of a tone with all overtones.</summary>
    public float Saw(float hertz)
    {
        var at = Turn(hertz);
        return 2 * at - 1 - Step(at, hertz / Units.Rate);
    }

    /// <summary>The next frame of a tone that is up for a part of each swing.</summary>
    public float Pulse(float hertz, float width = 0.5f)
    {
        var at = Turn(hertz);
        var fall = at + 1 - width;
        fall -= Floor(fall);
        return (at < width ? 2 : 0) - 2 * width + Step(at, hertz / Units.Rate) - Step(fall, hertz / Units.Rate);
    }

    float Turn(float hertz)
    {
        var at = phase;
        phase += hertz / Units.Rate;
        phase -= Floor(phase);
        return at;
    }

    /// <summary>Rounds a jump over two frames, which keeps high notes free of false tones.</summary>
    static float Step(float at, float width)
    {
        if (at < width)
        {
            at /= width;
            return at + at - at * at - 1;
        }
        if (at > 1 - width)
        {
            at = (at - 1) / width;
            return at * at + at + at + 1;
        }
        return 0;
    }
}
