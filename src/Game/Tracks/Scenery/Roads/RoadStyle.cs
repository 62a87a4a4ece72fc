/*
 * Numbers the road patterns for the shader, and SceneryCells splits the same numbers into STYLE_
 * keywords, one for each bit from 1 to 16. Hillside, 17, thus sets STYLE_1 and STYLE_16; a number
 * above 31 would lose its higher bits.
 */
namespace Dova.World;

/// <summary>Pattern numbers understood by road.frag.</summary>
public static class RoadStyle
{
    public const int Asphalt = 0;
    public const int Kerb = 1;
    public const int Paving = 2;
    public const int Chequer = 3;
    public const int Grass = 4;
    public const int Loop = 5;
    public const int Ramp = 6;
    public const int TunnelWall = 7;
    public const int Rail = 8;

    /// <summary>Painted lines.</summary>
    public const int Line = 9;
    public const int Sand = 10;
    public const int TunnelRoad = 11;
    public const int SandRoad = 12;
    public const int SteelRoad = 13;
    public const int Planks = 14;
    public const int Cobbles = 15;
    public const int Grid = 16;
    public const int Hillside = 17;
    public const int LoopKerb = 18;
}
