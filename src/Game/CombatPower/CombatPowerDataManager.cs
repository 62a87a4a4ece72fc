using Dova.EntryPoint;
using Vell;

namespace Dova.CombatPower;

/// <summary>How strong the player is, and how strong a level wants him. Until there is anything to earn it by, both are the least.</summary>
public sealed class CombatPowerDataManager : IGameEntryPointLoadable
{
    /// <summary>Nobody is weaker.</summary>
    public const int BaseCombatPower = 10;

    public ObservableVariable<int> CurrentCombatPower { get; } = new(BaseCombatPower);

    public ObservableVariable<int> LevelCombatPowerReq { get; } = new(BaseCombatPower);

    public EntryPointLoadStage Stage => EntryPointLoadStage.AfterSaveLoad;

    public Task OnEntryPointLoading() => Task.CompletedTask;

    public void UpdateCombatPowerReq() { }
}
