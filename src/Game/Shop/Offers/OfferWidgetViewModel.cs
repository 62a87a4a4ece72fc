using Dova.Commands;
using Dova.Store;
using Vell;

namespace Dova.Offers;

/// <summary>A tile on the start screen.</summary>
public abstract class TileViewModel(ICommand open) : ViewModel
{
    public ObservableCommand Click { get; } = new(open.Execute);
}

/// <summary>The tile that opens an offer.</summary>
public class OfferWidgetViewModel(OfferLook look, IShowOfferCommand showOfferCommand)
    : TileViewModel(showOfferCommand.WithPurchaseActionType(PurchaseActionType.User))
{
    public OfferLook Look => look;
}
