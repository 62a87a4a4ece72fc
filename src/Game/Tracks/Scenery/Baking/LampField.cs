using Dova.Engine;

namespace Dova.World;

/// <summary>The pools of light under lamps.</summary>
public sealed class LampField
{
    const float Reach = 32;

    /// <summary>At this distance a lamp has lost half its light.</summary>
    const float HalfReach = 5;

    readonly Dictionary<(int, int), List<(Vector3 Place, Vector3 Light)>> squares = [];

    public void Add(Vector3 place, Color color, float strength)
    {
        var light = new Vector3(color.R * color.R, color.G * color.G, color.B * color.B) * strength;
        var (x, z) = SquareOf(place);
        for (var dx = -1; dx <= 1; dx++)
            for (var dz = -1; dz <= 1; dz++)
            {
                if (!squares.TryGetValue((x + dx, z + dz), out var lamps))
                    squares[(x + dx, z + dz)] = lamps = [];
                lamps.Add((place, light));
            }
    }

    public Vector3 LightAt(Vector3 place, Vector3 normal)
    {
        var sum = Vector3.Zero;
        if (!squares.TryGetValue(SquareOf(place), out var lamps))
            return sum;
        foreach (var (lamp, light) in lamps)
        {
            var towards = lamp - place;
            var away = towards.Length();
            if (away is > Reach or < 0.01f)
                continue;
            var fade = 1 - away / Reach;
            sum += light * (MathF.Max(0, Vector3.Dot(normal, towards) / away) * fade / (1 + away * away / (HalfReach * HalfReach)));
        }
        return sum;
    }

    static (int, int) SquareOf(Vector3 place) => ((int)MathF.Floor(place.X / Reach), (int)MathF.Floor(place.Z / Reach));
}
