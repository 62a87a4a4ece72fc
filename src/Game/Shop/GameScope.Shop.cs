using Dova.ChestOffer;
using Dova.Engine;
using Dova.Engine.Injection;
using Dova.FreeGemsOffer;
using Dova.FutureOffer;
using Dova.GameContent;
using Dova.NoAdsOffer;
using Dova.Offers;
using Dova.Store;
using Dova.StrangeOffer;
using Dova.UI;
using Dova.VipOffer;
using Dova.WelcomePackOffer;

namespace Dova.EntryPoint;

public sealed partial class GameScope
{
    [FromContent("configs/shop/StoreConfig")] public StoreConfig storeConfig = null!;
    [FromContent("configs/shop/ChestOfferConfig")] public ChestOfferConfig chestOfferConfig = null!;
    [FromContent("configs/shop/NoAdsOffersConfig")] public NoAdsOffersConfig noAdsOffersConfig = null!;
    [FromContent("configs/shop/WelcomePackOfferConfig")] public WelcomePackOfferConfig welcomePackOfferConfig = null!;
    [FromContent("configs/shop/StrangeOfferConfig")] public StrangeOfferConfig strangeOfferConfig = null!;
    [FromContent("configs/shop/FreeGemsOfferConfig")] public FreeGemsOfferConfig freeGemsOfferConfig = null!;
    [FromContent("configs/shop/FutureOfferConfig")] public FutureOfferConfig futureOfferConfig = null!;
    [FromContent("configs/shop/VipOfferConfig")] public VipOfferConfig vipOfferConfig = null!;
    [FromContent("configs/shop/OffersPresenterConfig")] public OffersPresenterConfig offersPresenterConfig = null!;

    void AddStore(ScopeBuilder builder)
    {
        builder.Add<StoreManager>().AsInterfaces().AsSelf().With(storeConfig);
        builder.Add<PracticePurchaseService>().AsInterfaces();
        builder.Add<PracticeCounter>().AsInterfaces();
    }

    void AddOffers(ScopeBuilder builder)
    {
        builder.Add<OffersPresenter>().AsInterfaces().AsSelf().With(offersPresenterConfig);

        // In the order of their tiles, and in which they come up by themselves.
        AddBundle<WelcomePackOfferDataManager, WelcomePackOfferContentProcessor>(builder, welcomePackOfferConfig);
        AddBundle<StrangeOfferDataManager, StrangeContentProcessor>(builder, strangeOfferConfig);
        AddBundle<FutureOfferDataManager, FutureOfferContentProcessor>(builder, futureOfferConfig);
        builder.Add<VipOfferDataManager>().AsInterfaces().AsSelf().With(Assets.Copy(vipOfferConfig));
        builder.Add<VipOfferContentProcessor>().AsInterfaces();
        builder.Add<NoAdsOfferDataManager>().AsInterfaces().AsSelf().With(noAdsOffersConfig);

        builder.Add<BundleDebugOptions>().AsInterfaces();
        builder.Add<ChestOfferDataManager>().AsInterfaces().AsSelf().With(chestOfferConfig);
        builder.Add<ChestOfferContentViewModelFactory>();
        builder.Add<ChestOfferScreenViewModel>().AsInterfaces().AsSelf();
        var freeGemsOffer = Assets.Copy(freeGemsOfferConfig);
        builder.Add<FreeGemsOfferPresentationModel>().AsInterfaces().AsSelf().With(freeGemsOffer);
        builder.Add<RemoteFreeGemsConfigLoader>().AsInterfaces().With(freeGemsOffer);
        builder.Add<BundleOfferDataProbeSystem>().AsInterfaces().AsSelf();
    }

    static void AddBundle<TOffer, TProcessor>(ScopeBuilder builder, BundleOfferConfig config)
        where TOffer : BundleOfferDataManager where TProcessor : class, IGameContentProcessor
    {
        builder.Add<TOffer>().AsInterfaces().AsSelf().As<BundleOfferDataManager>().With(config);
        builder.Add<TProcessor>().AsInterfaces();
    }

    void AddStoreScreen(ScopeBuilder builder)
    {
        builder.AddEntryPoint<StoreItemViewModelFactory>().AsSelf();
        builder.Add<StoreScreenViewModel>().AsInterfaces().AsSelf();
        builder.Add<StoreScreenAlertsDispatcher>().AsInterfaces().AsSelf();
        builder.Add<StoreBlockerPanelViewModel>();
        builder.Add<StoreBlockerPanelController>().AsInterfaces();
    }
}
