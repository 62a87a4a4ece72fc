namespace Dova.Engine.Modelling;

/// <summary>How a surface answers light. Softness 1 is cloth, 0.5 is skin; glow multiplies the paint.</summary>
public readonly record struct Finish(float Roughness, float Metal = 0, float Softness = 0, float Glow = 0)
{
    public static readonly Finish Matte = new(0.85f);
    public static readonly Finish Plastic = new(0.55f);
    public static readonly Finish Satin = new(0.42f);
    public static readonly Finish Lacquer = new(0.20f);
    public static readonly Finish Glass = new(0.06f);
    public static readonly Finish Rubber = new(0.80f);
    public static readonly Finish Metallic = new(0.30f, 1);
    public static readonly Finish BrushedMetal = new(0.45f, 1);
    public static readonly Finish Cloth = new(0.90f, 0, 1);
    public static readonly Finish Hair = new(0.62f, 0, 0.4f);
    public static readonly Finish Skin = new(0.55f, 0, 0.5f);

    /// <summary>Glows in its own colour.</summary>
    public static readonly Finish Lamp = new(0.5f, 0, 0, 1);
}
