/*
 * Holds the player's combat power for the widget and decides what a click opens. Initialize must
 * run first, because RequiredCombatPower and IsLowCombatPower reach through CombatPower's value.
 * OnEnable and OnDisable then tie and untie the click.
 */
using Dova.Commands;
using Dova.Engine.Injection;
using Vell;

namespace Dova.CombatPower;

/// <summary>The player's power before a race. A click tells more: of power in general, or that he has too little.</summary>
public sealed class CombatPowerWidgetViewModel(CombatPowerViewModelFactory factory, CommandsFactory commands) : ViewModel, IInitializable
{
    public ObservableVariable<CombatPowerViewModel> CombatPower { get; } = new();

    /// <summary>
    /// Looked up at each read: whoever keeps the returned variable stays with the old one if
    /// CombatPower is given another value.
    /// </summary>
    public IReadOnlyObservableVariable<int> RequiredCombatPower => CombatPower.Value.ReqCombatPower;

    public IReadOnlyObservableVariable<bool> IsLowCombatPower => CombatPower.Value.ShowDifficultyWarning;

    public ObservableCommand Click { get; } = new();

    public void Initialize() => CombatPower.Value = factory.CreateForPlayer();

    protected override void OnEnable() => Click.ExecuteRequested += OnClick;

    protected override void OnDisable() => Click.ExecuteRequested -= OnClick;

    void OnClick()
    {
        if (IsLowCombatPower.Value)
            commands.Create<ShowLowCombatPowerScreenCommand>().Execute();
        else
            commands.Create<OpenCombatPowerInfoScreenCommand>().Execute();
    }
}
