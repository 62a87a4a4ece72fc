using Dova.Engine.Canvas2D;
using Vell;

namespace Dova.Core.Cars;

/// <summary>Who rides a car.</summary>
public sealed class CarIdentityData(int index, bool isPlayer)
{
    /// <summary>Place on the grid and in every list of the race's cars; the player has 0.</summary>
    public int Index { get; } = index;

    public bool IsPlayer { get; } = isPlayer;

    public ObservableVariable<string> Name { get; set; } = new();

    public ObservableVariable<bool> IsVip { get; set; } = new(false);

    public ObservableVariable<Sprite> Avatar { get; set; } = new();
}
