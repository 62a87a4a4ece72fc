using static System.MathF;
using static Dova.Engine.Audio.Synthesis.Shapes;

namespace Dova.Engine.Audio.Synthesis;

/// <summary>A burst of noise that runs round a delay as long as one period, losing its edge on every lap.</summary>
public sealed class PluckedString
{
    readonly DelayLine wire;
    readonly float period, edge, loss;
    float smooth;

    /// <summary>Plucks it.</summary>
    public PluckedString(float hertz, float ring, float brightness, Noise chance, float pickAt = 0.17f)
    {
        edge = 1 - (1 - brightness) * Min(1, 220 / hertz);
        loss = Pow(10, -3 / (hertz * ring));
        period = Units.Rate / hertz - (1 - edge) / edge;
        wire = new DelayLine(2 / hertz);

        var length = (int)(Units.Rate / hertz) + 1;
        var burst = new float[length];
        var soft = 0f;
        for (var i = 0; i < length; i++)
            burst[i] = soft += (chance.White() - soft) * Mix(0.1f, 0.8f, brightness);
        for (var i = 0; i < length; i++)
            wire.Write(burst[i] - burst[(i + (int)(length * pickAt)) % length]);
    }

    /// <summary>Its next frame.</summary>
    public float Next()
    {
        smooth += (wire.Read(period - 1) - smooth) * edge;
        wire.Write(smooth * loss);
        return smooth;
    }
}
