using Dova.Engine;
using Dova.Engine.Modelling;

namespace Dova.World;

/// <summary>Additive light without a surface. Styles match glow.frag.</summary>
public static class GlowShapes
{
    const int Curtain = 0;
    const int Halo = 1;
    const int Beam = 2;

    /// <summary>A wall of light that fades upwards.</summary>
    public static void LightCurtain(this Model mesh, Vector3 from, Vector3 to, float height, Color color, float strength)
    {
        var paint = color.Coat(glow: strength, style: Curtain);
        var up = Vector3.UnitY * height;
        mesh.Quad(from, to, to + up, from + up, Vector3.UnitZ, paint);
    }

    /// <summary>An upright beam facing riders.</summary>
    public static void LightBeam(this Model mesh, float halfWidth, float height, Color color, float strength)
    {
        var (x, up) = (Vector3.UnitX * halfWidth, Vector3.UnitY * height);
        mesh.Quad(-x, x, x + up, -x + up, -Vector3.UnitZ, color.Coat(glow: strength, style: Beam));
    }

    /// <summary>A soft disc facing riders.</summary>
    public static void LightHalo(this Model mesh, Vector3 centre, float radius, Color color, float strength)
    {
        var (x, y) = (Vector3.UnitX * radius, Vector3.UnitY * radius);
        mesh.Quad(centre - x - y, centre + x - y, centre + x + y, centre - x + y, -Vector3.UnitZ, color.Coat(glow: strength, style: Halo));
    }
}
