using Dova.Engine.Rendering;

namespace Dova.Art;

/// <summary>
/// Makes the materials of riders, vehicles and what belongs to them. A software driver has another shader for each mixture of textures,
/// smooth or not and with smaller copies or not: so what has none of its own gets blank ones of the usual kinds.
/// </summary>
public static class ActorMaterial
{
    static readonly PixelTexture Plain = White(TextureWrap.Repeat), NoPrint = White(TextureWrap.Clamp);

    public static Material Create(string name) => new Material("actor", name).Set("_BaseMap", Plain).Set("_PrintMap", NoPrint);

    static PixelTexture White(TextureWrap wrap)
    {
        const int pixels = 16;
        var texture = new PixelTexture(pixels, pixels) { Wrap = wrap };
        Array.Fill(texture.Pixels, (byte)255);
        return texture;
    }
}
