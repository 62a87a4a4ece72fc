/*
 * Lets an offer's window be opened by a tile or by the game, and tells its view model which of
 * them asked. WithPurchaseActionType stores the answer and returns the command for chaining;
 * WritePayload passes it on when the window opens.
 */
using Dova.Commands;
using Dova.Store;
using Dova.UI.Commands;
using Panto;
using Vell;

namespace Dova.Offers;

public abstract class OfferScreenViewModel : ViewModel
{
    /// <summary>Who brought the offer up this time.</summary>
    public PurchaseActionType PurchaseActionType { get; set; }
}

public interface IShowOfferCommand : IAsyncCommand
{
    IShowOfferCommand WithPurchaseActionType(PurchaseActionType actionType);
}

/// <summary>Opens the window of an offer, whether that is due or not.</summary>
public abstract class ShowOfferScreenCommand<TScreen, TViewModel> : OpenScreenCommand<TScreen, TViewModel>, IShowOfferCommand
    where TScreen : Window<TViewModel> where TViewModel : OfferScreenViewModel, new()
{
    /// <summary>
    /// Kept between openings, so a command set up once, as a tile's is, goes on reporting the same
    /// type.
    /// </summary>
    PurchaseActionType purchaseActionType;

    public IShowOfferCommand WithPurchaseActionType(PurchaseActionType actionType)
    {
        purchaseActionType = actionType;
        return this;
    }

    /// <summary>
    /// The task is complete as soon as Execute returns; it does not stand for the closing of the
    /// window.
    /// </summary>
    public virtual Task ExecuteAsync()
    {
        Execute();
        return Task.CompletedTask;
    }

    protected override void WritePayload(TViewModel viewModel) => viewModel.PurchaseActionType = purchaseActionType;
}
