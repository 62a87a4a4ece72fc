using static System.MathF;

namespace Dova.Engine.Audio.Synthesis;

/// <summary>Loudness as the ear hears it (ITU-R BS.1770), in LUFS.</summary>
public static class Loudness
{
    const float Silence = -70;

    /// <summary>Average over all that isn't silence, of the sum of recordings of one length.</summary>
    public static float Integrated(params IReadOnlyList<Wave> parts)
    {
        var blocks = Blocks(parts, 0.4f, 0.1f).Where(power => Level(power) > Silence).ToArray();
        if (blocks.Length == 0)
            return Silence;
        var gate = Level(blocks.Average()) - 10;
        return Level(blocks.Where(power => Level(power) > gate).Average());
    }

    /// <summary>
    /// How far soft and loud passages lie apart, in LU (EBU Tech 3342): over three seconds each, leaving out silence and the extremes.
    /// </summary>
    public static float Range(params IReadOnlyList<Wave> parts)
    {
        var blocks = Blocks(parts, 3, 0.1f).Where(power => Level(power) > Silence).ToArray();
        if (blocks.Length == 0)
            return 0;
        var gate = Level(blocks.Average()) - 20;
        float[] heard = [.. blocks.Select(Level).Where(level => level > gate).Order()];
        return heard[(int)(0.95f * (heard.Length - 1))] - heard[(int)(0.1f * (heard.Length - 1))];
    }

    /// <summary>The loudest moment, over a fifth of a second as the ear sums up short sounds.</summary>
    public static float Loudest(Wave wave) => Level(Blocks([wave], 0.2f, 0.02f).Max());

    static float Level(float power) => -0.691f + 10 * Log10(power + 1e-12f);

    static List<float> Blocks(IReadOnlyList<Wave> parts, float window, float hop)
    {
        var (size, step) = (Units.Frames(window), Units.Frames(hop));
        var energy = new double[(int)Ceiling((float)parts[0].Length / step) + 1];
        AddEnergy([.. parts.Select(wave => wave.Left)], step, energy);
        AddEnergy([.. parts.Select(wave => wave.Right)], step, energy);

        var span = size / step;
        var blocks = new List<float>();
        for (var start = 0; start == 0 || start + span < energy.Length; start++)
            blocks.Add((float)(energy.Skip(start).Take(span).Sum() / size));
        return blocks;
    }

    static void AddEnergy(float[][] sides, int step, double[] energy)
    {
        var shelf = new Weighting(1.53512486f, -2.69169619f, 1.19839281f, -1.69065929f, 0.73248077f);
        var rumble = new Weighting(1, -2, 1, -1.99004745f, 0.99007225f);
        for (var i = 0; i < sides[0].Length; i++)
        {
            var value = 0f;
            foreach (var side in sides)
                value += side[i];
            var heard = rumble.Next(shelf.Next(value));
            energy[i / step] += heard * heard;
        }
    }

    sealed class Weighting(double b0, double b1, double b2, double a1, double a2)
    {
        double one, two;

        public double Next(double input)
        {
            var output = b0 * input + one;
            one = b1 * input - a1 * output + two;
            two = b2 * input - a2 * output;
            return output;
        }
    }
}
