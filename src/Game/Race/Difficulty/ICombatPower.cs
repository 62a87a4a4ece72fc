using Vell;

namespace Dova.CombatPower;

/// <summary>How strong the player is, and how strong the level wants him.</summary>
public interface ICombatPower
{
    /// <summary>Nobody is weaker.</summary>
    int BaseCombatPower { get; }

    IReadOnlyObservableVariable<int> CurrentCombatPower { get; }

    IReadOnlyObservableVariable<int> LevelCombatPowerReq { get; }
}
