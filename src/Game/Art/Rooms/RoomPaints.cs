using Dova.Engine;
using Dova.Engine.Modelling;

namespace Dova.Art.Rooms;

/// <summary>The colours of the garage and the locker room, and the patterns that their shader draws.</summary>
public static class RoomPaints
{
    public static readonly Color Cyan = Color.Rgb(0x2BD9FF), Pink = Color.Rgb(0xFF3D81), Yellow = Color.Rgb(0xFFC531);
    public static readonly Color Orange = Color.Rgb(0xFF7A1A), Violet = Color.Rgb(0x8B5CFF), Lime = Color.Rgb(0x9BE22E);
    public static readonly Color White = Color.Rgb(0xF4F6FF), Navy = Color.Rgb(0x1C2350), WarmLight = Color.Rgb(0xFFE6C4);

    public static readonly Color[] Bright = [Orange, Cyan, Yellow, Pink, White, Violet, Lime];

    public static readonly Paint Steel = new(Color.Rgb(0xC4CCE4), Finish.Metallic);
    public static readonly Paint DarkSteel = new(Color.Rgb(0x343A60), Finish.Satin);
    public static readonly Paint Gold = new(Color.Rgb(0xFFC040), new Finish(0.25f, 0.6f));
    public static readonly Paint Rubber = new(Color.Rgb(0x30324A), Finish.Plastic);
    public static readonly Paint Wood = new(Color.Rgb(0xD8935A), Finish.Satin);

    /// <summary>Sizes are metres.</summary>
    public static Paint Tiles(Color color, float size) => new(color, new Finish(0.26f), new Vector2(1, size));

    public static Paint Bricks(Color color, float height) => new(color, Finish.Matte, new Vector2(2, height));

    public static Paint Chequers(Color color, float size) => new(color, new Finish(0.24f), new Vector2(3, size));

    public static Paint Pegboard(Color color) => new(color, Finish.Matte, new Vector2(4, 0.07f));

    public static Paint Sea(Color color) => Unlit(color) with { Pattern = new Vector2(5, 0) };

    public static Paint Enamel(Color color) => new(color, new Finish(0.32f));

    public static Paint Neon(Color color) => new(color, new Finish(0.5f, Glow: 0.62f));

    /// <summary>Seen in just this colour, as things far outside are.</summary>
    public static Paint Unlit(Color color) => new(color, new Finish(0.5f, Glow: 0.27f));

    /// <summary>Seen in this light, which may be brighter than any colour. More glow allows for more of it, in coarser steps.</summary>
    public static Paint OfLight(Vector3 light, float glow)
    {
        const float brightest = 12, gamma = 2.2f;
        var share = Vector3.Min(light / (brightest * glow * glow), Vector3.One);
        return new(new Color(MathF.Pow(share.X, 1 / gamma), MathF.Pow(share.Y, 1 / gamma), MathF.Pow(share.Z, 1 / gamma)), new Finish(0.5f, Glow: glow));
    }
}
