using Dova.Engine.Canvas2D;

namespace Dova.Core.Cars;

/// <summary>The faces that riders have until they can choose one.</summary>
static class RiderFaces
{
    static readonly string[] Names = ["kit", "vex", "mika", "otto", "juno", "remy"];

    /// <param name="carIndex">0 is the player.</param>
    public static Sprite Of(int carIndex) => Sprite.Load($"ui/portraits/{Names[carIndex % Names.Length]}");
}
