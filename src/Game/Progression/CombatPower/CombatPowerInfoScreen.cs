using Dova.Engine.Injection;
using Dova.Engine.Interface;
using Dova.UI;
using Dova.UI.Commands;
using Dova.UI.Style;
using Panto;
using Vell;
using static Dova.UI.Style.Kit;

namespace Dova.CombatPower;

/// <summary>Explains what power is good for.</summary>
public sealed class CombatPowerInfoScreen : Window<CombatPowerInfoScreenViewModel>
{
    [ViewTemplate]
    static Element Build() => View<CombatPowerInfoScreen, CombatPowerInfoScreenViewModel>(out var info)
    [
        PopUp(info, "power.name", m => m.Close, width: 1080)
        [
            CombatPowerWidget.Comparison(info.Inside(m => m.CombatPower)),
            Paragraph("power.advice", Anchor.Top),
            Button("common.ok", ButtonColors.Primary).Clicks(info, m => m.Close).IsMain()
        ]
    ];

    [ViewSample]
    static void Ahead(CombatPowerInfoScreenViewModel info, CombatPowerViewModelFactory factory) =>
        info.CombatPower.Value = factory.Create(new ObservableVariable<int>(32));
}

public sealed class CombatPowerInfoScreenViewModel : ViewModel
{
    [Inject] readonly UIFrame uiFrame = null!;
    [Inject] readonly CombatPowerViewModelFactory factory = null!;

    public ObservableVariable<CombatPowerViewModel> CombatPower { get; } = new();

    public ObservableCommand Close { get; } = new();

    protected override void OnEnable()
    {
        CombatPower.Value = factory.CreateForPlayer();
        Close.ExecuteRequested += Hide;
    }

    protected override void OnDisable() => Close.ExecuteRequested -= Hide;

    void Hide() => uiFrame.HideWindow<CombatPowerInfoScreen>().Execute();
}

public sealed class OpenCombatPowerInfoScreenCommand : OpenScreenCommand<CombatPowerInfoScreen, CombatPowerInfoScreenViewModel>;
