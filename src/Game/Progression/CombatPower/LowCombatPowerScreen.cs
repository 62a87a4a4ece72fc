/*
 * Lays out the pop-up that sets the player's power beside the level's demand, with advice and a
 * way to the upgrade.
 */
using Dova.Engine.Interface;
using Dova.UI;
using Dova.UI.Style;
using Panto;
using Vell;
using static Dova.UI.Style.Kit;

namespace Dova.CombatPower;

/// <summary>The level asks for much more power than the player has.</summary>
public sealed class LowCombatPowerScreen : Window<LowCombatPowerScreenViewModel>
{
    /// <summary>
    /// The upgrade button depends on CanExecute, which the view model sets when it is enabled.
    /// </summary>
    [ViewTemplate]
    static Element Build() => View<LowCombatPowerScreen, LowCombatPowerScreenViewModel>(out var low)
    [
        PopUp(low, "power.low-title", m => m.Close, width: 1080)
        [
            CombatPowerWidget.Comparison(low.Inside(m => m.CombatPowerWidget)),
            Paragraph("power.advice", Anchor.Top),
            Button("glyph-upgrade", "power.upgrade", ButtonColors.Primary, 420).Clicks(low, m => m.Upgrade).IsMain()
                .When(low, m => m.Upgrade.CanExecute.Value)
        ]
    ];

    /// <summary>
    /// Fills the value by hand from a fixed variable of 5, where OnEnable would use
    /// CreateForPlayer.
    /// </summary>
    [ViewSample]
    static void FarBehind(LowCombatPowerScreenViewModel low, CombatPowerViewModelFactory factory) =>
        low.CombatPowerWidget.Value = factory.Create(new ObservableVariable<int>(5));
}
