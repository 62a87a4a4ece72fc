using Dova.Core.Levels;
using Vell;

namespace Dova.CombatPower;

/// <summary>The number with which the power that a level asks for grows.</summary>
public interface ICombatPowerDriverValueProvider
{
    IReadOnlyObservableVariable<int> Value { get; }
}

public sealed class LevelsCombatPowerDriverValueProvider(LevelsDataManager levels) : ICombatPowerDriverValueProvider
{
    public IReadOnlyObservableVariable<int> Value => levels.CurrentLevelNumber;
}
