using Dova.GameContent;

namespace Dova.Offers;

/// <summary>Among a store item's rewards, it marks its bundle as bought.</summary>
public abstract class BundleOfferContent : IUnlockContent;

public abstract class BundleOfferContentProcessor<T>(BundleOfferDataManager dataManager) : GameContentProcessor<T> where T : BundleOfferContent
{
    protected override void Process(T content, IGameContentHandler context, string? source) => dataManager.IsPurchased = true;
}
