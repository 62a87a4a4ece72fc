using Dova.Store;
using Vell;

namespace Dova.Offers;

/// <summary>The tile on the start screen that opens an offer.</summary>
public class OfferWidgetViewModel(IShowOfferCommand showOfferCommand) : ViewModel
{
    readonly IShowOfferCommand showOfferCommand = showOfferCommand.WithPurchaseActionType(PurchaseActionType.User);

    public ObservableCommand Click { get; } = new();

    protected override void OnEnable() => Click.ExecuteRequested += showOfferCommand.Execute;

    protected override void OnDisable() => Click.ExecuteRequested -= showOfferCommand.Execute;
}
