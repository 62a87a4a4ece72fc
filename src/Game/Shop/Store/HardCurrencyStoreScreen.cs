/*
 * Shows the free gems beside the gem items in a pop-up. It uses the same view model class as the
 * whole store, and OpenHardCurrencyStoreCommand sets the section and source on that model before
 * it shows this window.
 */
using Dova.Engine.Interface;
using Dova.UI.Style;
using Panto;
using static Dova.Engine.Interface.Elements;
using static Dova.UI.Style.Kit;

namespace Dova.UI;

/// <summary>The gems of the store, over the screen on which they were lacking.</summary>
public sealed class HardCurrencyStoreScreen : Window<StoreScreenViewModel>, ICountersWindow
{
    public Counters? WantedCounters => Counters.Gems;

    [ViewTemplate]
    static Element Build() => View<HardCurrencyStoreScreen, StoreScreenViewModel>(out var store)
    [
        PopUp(store, "store.gems", m => m.Back, width: 1400)
            [Row(Gap.Wide)[StoreCards.FreeGems(store.Inside(m => m.FreeGemsOffer)), StoreScreen.Cards(store, m => m.HardItems)]]
    ];

    [ViewSample]
    static StoreScreenViewModel AsItOpens(StoreScreenViewModel store) => store;
}
