using Dova.Engine;
using Dova.Engine.Modelling;

namespace Dova.World;

/// <summary>Additive light without a surface. Styles match glow.frag.</summary>
public static class GlowShapes
{
    public const int Halo = 1, Beam = 2;

    /// <summary>A shaft that widens to so many metres and fades on its way, facing riders.</summary>
    public static void LightBeam(this Model mesh, Vector3 from, Vector3 to, float width, Color color, float strength)
    {
        var x = Vector3.UnitX * (width / 2);
        mesh.Quad(from - x * 0.5f, from + x * 0.5f, to + x, to - x, -Vector3.UnitZ, color.Coat(glow: strength, style: Beam));
    }

    /// <summary>A soft disc facing riders.</summary>
    public static void LightHalo(this Model mesh, Vector3 centre, float radius, Color color, float strength)
    {
        var (x, y) = (Vector3.UnitX * radius, Vector3.UnitY * radius);
        mesh.Quad(centre - x - y, centre + x - y, centre + x + y, centre - x + y, -Vector3.UnitZ, color.Coat(glow: strength, style: Halo));
    }
}
