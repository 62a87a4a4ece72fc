/*
 * Lays sine ripples on a cloth field, within a band along one bone, by shifting the field's values
 * before a mesh is grown.
 */
using Dova.Engine.Modelling;

namespace Dova.Art.Riders;

/// <summary>Soft ripples of cloth, strongest where a garment bunches up.</summary>
public static class Folds
{
    public static Field Rippled(this Field cloth, Bone bone, float aroundY, float spread, float spacing, float height, float slant = 0)
    {
        var seen = Figure.SeenFrom(bone);
        return p =>
        {
            var local = seen(p);
            // Falls from 1 at aroundY to 0 at spread, which must not be zero.
            var strength = 1 - MathF.Abs(local.Y - aroundY) / spread;
            if (strength <= 0)
                return cloth(p);
            var wave = MathF.Sin((local.Y + local.Z * slant + local.X * slant * 0.6f) * MathF.Tau / spacing);
            // The smooth curve avoids a crease at the band's ends. At strength 0.5 the ripple has
            // half its height. A positive wave lowers the field and so pushes the cloth outwards.
            return cloth(p) - height * strength * strength * (3 - 2 * strength) * wave;
        };
    }
}
