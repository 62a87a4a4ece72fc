/*
 * Declares the shop and offer windows, which add no members of their own: each is tied to its view
 * model by the type argument alone, and where two windows name the same one, a change to it
 * reaches both.
 */
using Panto;

namespace Dova.UI
{
    public sealed class StoreScreen : Window<StoreScreenViewModel>;

    public sealed class HardCurrencyStoreScreen : Window<StoreScreenViewModel>;
}

namespace Dova.Offers
{
    public abstract class BundleOfferScreen : Window<BundleOfferScreenViewModel>;
}

namespace Dova.NoAdsOffer
{
    public sealed class NoAdsOfferScreen : Window<NoAdsOfferScreenViewModel>;

    public sealed class FirstInterstitialNoAdsOfferPopup : Window<NoAdsOfferScreenViewModel>;
}

namespace Dova.VipOffer
{
    public sealed class VipOfferScreen : Window<VipOfferScreenViewModel>;
}

namespace Dova.ChestOffer
{
    public sealed class ChestOfferScreen : Window<ChestOfferScreenViewModel>;
}
