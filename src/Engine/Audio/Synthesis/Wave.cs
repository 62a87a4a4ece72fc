using static System.MathF;
using static Dova.Engine.Audio.Synthesis.Shapes;
using static Dova.Engine.Audio.Synthesis.Units;

namespace Dova.Engine.Audio.Synthesis;

/// <summary>A stereo recording in the making: drawn from functions of time, layered, shaped.</summary>
public sealed class Wave(int length)
{
    /// <summary>The two sides, full scale at 1.</summary>
    public float[] Left { get; private set; } = new float[length];
    public float[] Right { get; private set; } = new float[length];

    /// <summary>In samples of one channel.</summary>
    public int Length => Left.Length;
    public float Seconds => (float)Length / Rate;

    /// <summary>Records a function of the time in seconds on both sides.</summary>
    public static Wave Mono(float seconds, Func<float, float> sound)
    {
        var wave = new Wave(Frames(seconds));
        for (var i = 0; i < wave.Length; i++)
            wave.Left[i] = wave.Right[i] = sound((float)i / Rate);
        return wave;
    }

    /// <summary>Records a function that gives each side its own.</summary>
    public static Wave Stereo(float seconds, Func<float, (float Left, float Right)> sound)
    {
        var wave = new Wave(Frames(seconds));
        for (var i = 0; i < wave.Length; i++)
            (wave.Left[i], wave.Right[i]) = sound((float)i / Rate);
        return wave;
    }

    /// <summary>Lays another recording over this one, which grows when it must.</summary>
    public Wave Add(Wave other, float decibels = 0, float at = 0, float pan = 0)
    {
        var start = Frames(at);
        if (start + other.Length > Length)
            Resize(start + other.Length);
        var gain = Gain(decibels) * Sqrt(2);
        var (left, right) = (gain * Cos((pan + 1) * PI / 4), gain * Sin((pan + 1) * PI / 4));
        for (var i = 0; i < other.Length; i++)
        {
            Left[start + i] += other.Left[i] * left;
            Right[start + i] += other.Right[i] * right;
        }
        return this;
    }

    /// <summary>Takes away everything below the given frequency.</summary>
    public Wave Above(float hertz)
    {
        Cut(Left);
        Cut(Right);
        return this;

        void Cut(float[] side)
        {
            var filter = new Filter().Tune(hertz);
            for (var i = 0; i < side.Length; i++)
                side[i] = filter.High(side[i]);
        }
    }

    /// <summary>Shapes its loudness over time, in place.</summary>
    public Wave Scale(Func<float, float> gain)
    {
        for (var i = 0; i < Length; i++)
        {
            var now = gain((float)i / Rate);
            Left[i] *= now;
            Right[i] *= now;
        }
        return this;
    }

    /// <summary>Changes its level, in place.</summary>
    public Wave Louder(float decibels)
    {
        var gain = Gain(decibels);
        for (var i = 0; i < Length; i++)
            (Left[i], Right[i]) = (Left[i] * gain, Right[i] * gain);
        return this;
    }

    /// <summary>Brings its highest peak to 1.</summary>
    public Wave ToFullScale() => Louder(-Decibels(Peak()));

    /// <summary>Takes the clicks from its ends, over so many seconds.</summary>
    public Wave FadeEnds(float start = 0.001f, float end = 0.01f)
    {
        var seconds = Seconds;
        return Scale(t => Ramp(t, 0, start) * Ramp(t, seconds, seconds - end));
    }

    /// <summary>Blends the end into the start at equal power, for steady noises without a seam.</summary>
    public Wave Loop(float blend = 0.25f)
    {
        var (overlap, length) = (Frames(blend), Length - Frames(blend));
        for (var i = 0; i < overlap; i++)
        {
            var (rise, fall) = (Sin(PI / 2 * i / overlap), Cos(PI / 2 * i / overlap));
            Left[i] = Left[i] * rise + Left[length + i] * fall;
            Right[i] = Right[i] * rise + Right[length + i] * fall;
        }
        Resize(length);
        return this;
    }

    /// <summary>Lets everything that rings on past the end ring on at the start, as it does when a piece repeats.</summary>
    public Wave Wrap(int length)
    {
        for (var i = length; i < Length; i++)
        {
            Left[i % length] += Left[i];
            Right[i % length] += Right[i];
        }
        Resize(length);
        return this;
    }

    /// <summary>Cuts off what nobody hears at the end.</summary>
    public Wave Trim(float silence = -72)
    {
        var (floor, end) = (Gain(silence), Length);
        while (end > 1 && Abs(Left[end - 1]) < floor && Abs(Right[end - 1]) < floor)
            end--;
        Resize(end);
        return this;
    }

    /// <summary>Its highest value on either side.</summary>
    public float Peak()
    {
        var peak = 0f;
        for (var i = 0; i < Length; i++)
            peak = Max(peak, Max(Abs(Left[i]), Abs(Right[i])));
        return peak;
    }

    void Resize(int length)
    {
        var (left, right) = (Left, Right);
        Array.Resize(ref left, length);
        Array.Resize(ref right, length);
        (Left, Right) = (left, right);
    }
}
