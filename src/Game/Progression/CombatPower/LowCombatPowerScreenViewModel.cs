/*
 * Runs the window shown when the player's power is too low, from opening to leaving.
 * ShowLowCombatPowerScreenCommand shows it with the injected view model and waits until it is
 * gone. Enabling the view model fills in fresh values and ties the two commands: Close hides the
 * window, Upgrade hides it and goes on to the garage.
 */
using Dova.Commands;
using Dova.Common.PantoExtensions;
using Dova.Engine.Canvas2D;
using Dova.Engine.Injection;
using Dova.Localization;
using Dova.UI;
using Panto;
using Vell;

namespace Dova.CombatPower;

public sealed class LowCombatPowerScreenViewModel : ViewModel
{
    [Inject] readonly UIFrame uiFrame = null!;
    [Inject] readonly IMainMenu mainMenu = null!;
    [Inject] readonly CombatPowerViewModelFactory factory = null!;

    public ObservableVariable<CombatPowerViewModel> CombatPowerWidget { get; } = new();

    public ObservableVariable<int> RequiredCombatPower { get; } = new(0);

    public ObservableVariable<LocalizedString> CarName { get; } = new();

    public ObservableVariable<Sprite> Icon { get; } = new();

    public ObservableCommand Close { get; } = new();

    /// <summary>Leads to the garage; not before there is a menu to come back by.</summary>
    public ObservableCommand Upgrade { get; } = new();

    protected override void OnEnable()
    {
        // Must come before the next line, which reads a number out of it.
        CombatPowerWidget.Value = factory.CreateForPlayer();
        // Copies the number of this moment; a later change of ReqCombatPower doesn't reach it.
        RequiredCombatPower.Value = CombatPowerWidget.Value.ReqCombatPower.Value;
        Upgrade.CanExecute.Value = mainMenu.IsEnabled;
        Close.ExecuteRequested += Hide;
        Upgrade.ExecuteRequested += OnUpgrade;
    }

    protected override void OnDisable()
    {
        Close.ExecuteRequested -= Hide;
        Upgrade.ExecuteRequested -= OnUpgrade;
    }

    void Hide() => uiFrame.HideWindow<LowCombatPowerScreen>().Execute();

    void OnUpgrade()
    {
        // The window goes first, so that it doesn't stay over the garage.
        Hide();
        mainMenu.ActivateGarageButton();
    }
}

/// <summary>Ends when the screen has gone.</summary>
public sealed class ShowLowCombatPowerScreenCommand : IAsyncCommand
{
    [Inject] readonly UIFrame uiFrame = null!;
    [Inject] readonly IViewFactory viewFactory = null!;
    [Inject] readonly LowCombatPowerScreenViewModel viewModel = null!;

    public async Task ExecuteAsync()
    {
        await uiFrame.ShowWindow<LowCombatPowerScreen>(viewFactory, viewModel).ExecuteAsync();
        // Showing the window is only the beginning; this second wait is what keeps the caller back
        // until the player has left it.
        await uiFrame.WaitWhileWindowIsVisibleAsync<LowCombatPowerScreen>();
    }
}
