/*
 * Shows the shared VIP card in a pop-up, where the frame's own close control and the "not now"
 * button run the same Close command, so the view model has one way out to handle.
 */
using Dova.Engine.Interface;
using Dova.UI;
using Dova.UI.Style;
using Panto;
using Vell;
using static Dova.UI.Style.Kit;

namespace Dova.VipOffer;

public sealed class VipOfferScreen : Window<VipOfferScreenViewModel>
{
    [ViewTemplate]
    static Element Build() => View<VipOfferScreen, VipOfferScreenViewModel>(out var screen)
    [
        PopUp(screen, "offer.title", m => m.Close)
        [
            VipCard.Build(screen.Inside(m => m.VipOffer)),
            Button("offer.not-now", ButtonColors.Neutral, height: 100).Clicks(screen, m => m.Close).IsMain()
        ]
    ];

    [ViewSample]
    static void AsItOpens(VipOfferScreenViewModel screen) { }
}
