using Vell;

namespace Dova.CombatPower;

/// <summary>How strong a car is against others.</summary>
public sealed class CarCombatPowerData(ObservableVariable<int> combatPower)
{
    public ObservableVariable<int> CombatPower { get; } = combatPower;
}
