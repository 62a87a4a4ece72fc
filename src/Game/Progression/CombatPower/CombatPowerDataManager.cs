using Dova.EntryPoint;
using Vell;

namespace Dova.CombatPower;

/// <summary>How strong the player is, and how strong a level wants him. Until there is anything to earn it by, both are the least.</summary>
public sealed class CombatPowerDataManager : ICombatPower, IGameEntryPointLoadable
{
    const int Least = 10;

    public int BaseCombatPower => Least;

    public ObservableVariable<int> CurrentCombatPower { get; } = new(Least);

    public ObservableVariable<int> LevelCombatPowerReq { get; } = new(Least);

    IReadOnlyObservableVariable<int> ICombatPower.CurrentCombatPower => CurrentCombatPower;

    IReadOnlyObservableVariable<int> ICombatPower.LevelCombatPowerReq => LevelCombatPowerReq;

    public EntryPointLoadStage Stage => EntryPointLoadStage.AfterSaveLoad;

    public Task OnEntryPointLoading() => Task.CompletedTask;

    public void UpdateCombatPowerReq() { }
}
