/*
 * Lays out the nitro hint as a fade and a text card, each bound to a flag of its own in the view
 * model. Whoever drives the screen sets these flags, and so can dim the game and show the text at
 * different moments.
 */
using Dova.Engine.Interface;
using Dova.UI;
using Dova.UI.Motion;
using Dova.UI.Style;
using Panto;
using Vell;
using static Dova.UI.Style.Kit;

namespace Dova.Tutorial.UI;

/// <summary>Tells how nitro is fired. It catches no press: the player steers on.</summary>
public sealed class NitroTutorialScreen : Panel<NitroTutorialScreenViewModel>
{
    [ViewTemplate]
    static Element Build() => View<NitroTutorialScreen, NitroTutorialScreenViewModel>(out var hint)
        .With<NitroTutorialScreen>(panel => panel.Priority = PanelPriority.Tutorial)
    [
        TutorialElements.Fade().FadesWith(hint.Get(m => m.ShowFade)),
        TutorialElements.Card("tutorial.nitro", DeviceText("tutorial.nitro-how", Letters.Value), 170).When(hint, m => m.ShowTextHint)
    ];

    [ViewSample]
    static void InSlowMotion(NitroTutorialScreenViewModel hint) => hint.ShowFade.Value = hint.ShowTextHint.Value = true;
}

public sealed class NitroTutorialScreenViewModel : ViewModel
{
    /// <summary>
    /// Switches the card as a whole, whatever the fade does.
    /// </summary>
    public ObservableVariable<bool> ShowTextHint { get; } = new();
    /// <summary>
    /// Bound through FadesWith, unlike the card, which is bound through When.
    /// </summary>
    public ObservableVariable<bool> ShowFade { get; } = new();
}
