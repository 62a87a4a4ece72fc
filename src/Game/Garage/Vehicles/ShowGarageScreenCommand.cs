/*
 * Opens the garage window on the shared screen view model, after options set by chained calls.
 * With the continue button it also brackets the visit as an analytics step and ends only once
 * Continue has been executed.
 */
using Dova.Analytics;
using Dova.Commands;
using Dova.Common.VellExtensions;
using Dova.Core.Cars;
using Dova.Engine.Injection;
using Dova.Garage;
using Panto;
using Vell;

namespace Dova.UI.Commands;

/// <summary>Opens the garage. With the continue button it lasts until the player has pressed that.</summary>
public sealed class ShowGarageScreenCommand : IAsyncCommand
{
    const string Step = GarageScreenViewModel.Step;

    [Inject] readonly UIFrame uiFrame = null!;
    [Inject] readonly AnalyticsService analytics = null!;
    [Inject] readonly GarageScreenViewModel garageScreenViewModel = null!;

    bool showContinueButton;

    /// <summary>
    /// The view model's own variable, so a tab set here waits there until the screen is next
    /// disabled.
    /// </summary>
    public IObservableVariable<VehicleType> ForceDefaultTab => garageScreenViewModel.OverrideInitialTabOnce;

    public ShowGarageScreenCommand WithContinueButton(bool showContinueButton)
    {
        this.showContinueButton = showContinueButton;
        return this;
    }

    /// <summary>For the next visit only.</summary>
    public ShowGarageScreenCommand WithDefaultTab(VehicleType vehicleType)
    {
        ForceDefaultTab.Value = vehicleType;
        return this;
    }

    public async Task ExecuteAsync()
    {
        // Written on each run, so that a value from an earlier visit doesn't carry over.
        garageScreenViewModel.ShowContinueButton.Value = showContinueButton;
        if (!showContinueButton)
        {
            await ShowAsync();
            return;
        }
        // Entered before the window opens, since the view model marks this step as soon as it is
        // enabled.
        analytics.RaceTransition.Enter(Step);
        await ShowAsync();
        analytics.RaceTransition.Mark(Step, "show_completed");
        await garageScreenViewModel.Continue.WaitForExecuteAsync();
        analytics.RaceTransition.Mark(Step, "continue_received");
        analytics.RaceTransition.Exit(Step);
    }

    Task ShowAsync() => uiFrame.ShowWindow<GarageScreen>().WithViewModel(garageScreenViewModel).ExecuteAsync();
}
