using Dova.Engine;
using Dova.Engine.Injection;
using Dova.Store;
using Panto;

namespace Dova.Offers;

public abstract class TryShowBundleOfferCommand<TData> : TryShowOfferCommand where TData : BundleOfferDataManager
{
    [Inject] readonly TData dataManager = null!;

    public override string Id => dataManager.Config.Name;

    public override bool HasInterOffersCooldown => true;

    protected override bool TryTakeTurn()
    {
        if (!dataManager.IsAvailable || dataManager.CooldownTimestamp > Time.LocalNow)
            return false;
        dataManager.CooldownTimestamp = Time.LocalNow + dataManager.Config.Cooldown;
        return true;
    }

    protected override Task Show() => dataManager.CreateShowCommand(Commands).WithPurchaseActionType(PurchaseActionType.Force).ExecuteAsync();
}

public abstract class ShowBundleOfferScreenCommand<TScreen, TData> : ShowOfferScreenCommand<TScreen, BundleOfferScreenViewModel>
    where TScreen : Window<BundleOfferScreenViewModel> where TData : BundleOfferDataManager
{
    [Inject] readonly TData dataManager = null!;

    protected override void WritePayload(BundleOfferScreenViewModel viewModel)
    {
        base.WritePayload(viewModel);
        viewModel.Offer = dataManager;
    }
}
