using Dova.Core.Difficulty;
using Dova.Engine;
using Vell;

namespace Dova.CombatPower;

/// <summary>A racer's power beside what the level asks for, in the colour of how hard that makes it.</summary>
public sealed class CombatPowerViewModel(
    IReadOnlyObservableVariable<int> combatPower, IReadOnlyObservableVariable<int> reqCombatPower, DifficultyManager? difficultyManager)
    : ViewModel
{
    /// <summary>Where the requirement stands on a bar of power.</summary>
    public const float RequirementMark = 0.75f;

    public IReadOnlyObservableVariable<int> CombatPower => combatPower;

    public IReadOnlyObservableVariable<int> ReqCombatPower => reqCombatPower;

    public ObservableVariable<Color> Color { get; } = new(Engine.Color.White);

    public ObservableVariable<bool> ShowDifficultyWarning { get; } = new(false);

    /// <summary>How full that bar is.</summary>
    public ObservableVariable<float> Fill { get; } = new(0);

    protected override void OnEnable()
    {
        combatPower.Changed += OnNumberChanged;
        reqCombatPower.Changed += OnNumberChanged;
        Refresh();
    }

    protected override void OnDisable()
    {
        combatPower.Changed -= OnNumberChanged;
        reqCombatPower.Changed -= OnNumberChanged;
    }

    void OnNumberChanged(int number) => Refresh();

    void Refresh()
    {
        var band = difficultyManager?.GetDifficultyLevelByCombatPower(combatPower.Value);
        Color.Value = band?.ViewColor ?? Engine.Color.White;
        ShowDifficultyWarning.Value = band?.ShowHighDifficultyWarningNotification ?? false;
        Fill.Value = Numbers.Clamp01(RequirementMark * combatPower.Value / Math.Max(1, reqCombatPower.Value));
    }
}

public sealed class CombatPowerViewModelFactory(ICombatPower power, DifficultyManager difficultyManager)
{
    public CombatPowerViewModel Create(IReadOnlyObservableVariable<int> combatPowerValueProvider) =>
        new(combatPowerValueProvider, power.LevelCombatPowerReq, difficultyManager);

    public CombatPowerViewModel CreateForPlayer() => Create(power.CurrentCombatPower);
}
