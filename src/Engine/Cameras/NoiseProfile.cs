namespace Dova.Engine.Cameras;

/// <summary>An unrest that is the same whenever it is asked for the same moment.</summary>
public sealed class NoiseProfile : Asset
{
    /// <summary>Sums of slow and quick movement, in metres.</summary>
    public NoiseWave[] Position = [];

    /// <summary>The same in degrees.</summary>
    public NoiseWave[] Rotation = [];

    /// <summary>How far it has moved and turned a thing at a moment.</summary>
    public (Vector3 Position, Quaternion Rotation) Sample(double time) => Sample(Position, Rotation, time, 1);

    internal static (Vector3 Position, Quaternion Rotation) Sample(NoiseWave[] position, NoiseWave[] rotation, double time, float gain) =>
        (Sum(position, time, 0) * gain, Rotations.Euler(Sum(rotation, time, 100) * gain));

    static Vector3 Sum(NoiseWave[] waves, double time, int seed)
    {
        var sum = Vector3.Zero;
        for (var i = 0; i < waves.Length; i++)
        {
            var place = time * waves[i].Frequency;
            var first = seed + i * 3;
            sum += waves[i].Amplitude * new Vector3(
                SmoothNoise.Sample(place, first), SmoothNoise.Sample(place, first + 1), SmoothNoise.Sample(place, first + 2));
        }
        return sum;
    }
}
