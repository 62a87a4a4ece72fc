namespace Dova.Audio.Engines;

/// <summary>What makes one engine sound unlike another.</summary>
/// <param name="Firing">When each cylinder fires, as shares of the two turns that make a cycle.</param>
/// <param name="Pipe">Length of the exhaust in metres: longer is deeper.</param>
/// <param name="Chest">Main resonance of the silencer in hertz.</param>
/// <param name="Rasp">How strongly the exhaust distorts under load.</param>
public sealed record EngineSpec(float[] Firing, float Pipe, float Chest, float Rasp)
{
    /// <summary>Revolutions a minute.</summary>
    public const float Idle = 1700, Limit = 11200;

    public static readonly EngineSpec Player = new([0.375f, 1], 0.62f, 165, 1);
    public static readonly EngineSpec[] Rivals =
    [
        new([1], 0.55f, 190, 1.2f),
        new([0.5f, 1], 0.70f, 150, 0.8f),
        new([0.25f, 1], 0.48f, 210, 1),
        new([0.333f, 0.667f, 1], 0.58f, 175, 0.7f),
        new([0.44f, 1], 0.66f, 140, 1.1f),
    ];
}
