/*
 * Holds the state of the currency bar: which counters show, whether the store can be reached, and
 * a widget for each currency. CurrencyPanelController writes the flags, and CurrencyPanel draws
 * from them. Initialize builds the widgets and gives each its own command for opening the store.
 */
using Dova.Commands;
using Dova.Engine.Injection;
using Dova.Inventory;
using Dova.Tickets;
using Dova.UI.Commands;
using Vell;

namespace Dova.UI;

public sealed class CurrencyPanelViewModel(ItemViewModelFactory items, TicketIssuingSystem ticketIssuingSystem, CommandsFactory commands)
    : ViewModel, IInitializable
{
    public ObservableVariable<bool> ShowSoftCurrency { get; } = new();

    public ObservableVariable<bool> ShowHardCurrency { get; } = new();

    public ObservableVariable<bool> ShowTickets { get; } = new();

    public ObservableVariable<bool> ShowStars { get; } = new();

    /// <summary>
    /// One variable shared by all the widgets, so a single write switches the way to the store for
    /// the whole bar.
    /// </summary>
    public ObservableVariable<bool> IsStoreAvailable { get; } = new();

    /// <summary>
    /// The widget variables start out empty and are filled by Initialize.
    /// </summary>
    public ObservableVariable<CurrencyPanelItemWidgetViewModel> SoftCurrencyWidget { get; } = new();

    public ObservableVariable<CurrencyPanelItemWidgetViewModel> HardCurrencyWidget { get; } = new();

    public ObservableVariable<CurrencyPanelTicketItemWidgetViewModel> TicketCurrencyWidget { get; } = new();

    public ObservableVariable<CurrencyPanelItemWidgetViewModel> StarCurrencyWidget { get; } = new();

    public void Initialize()
    {
        // The last argument is the command run when a spend fails for want of this currency.
        SoftCurrencyWidget.Value = Widget(ItemType.SoftCurrency, StoreScreenCategory.SoftCurrency, "soft_currency_panel",
            commands.Create<OpenNotEnoughMoneyScreenCommand>());
        // Null here means that no screen opens on a failed spend; the counter still shakes.
        HardCurrencyWidget.Value = Widget(ItemType.HardCurrency, StoreScreenCategory.HardCurrency, "hard_currency_panel", null);
        // Made without the helper, since this type needs the issuing system. Its constructor takes
        // no command for a failed spend.
        TicketCurrencyWidget.Value = new(items.Create(ItemType.TicketCurrency), IsStoreAvailable,
            OpenStore(StoreScreenCategory.Tickets, "tickets_currency_panel"), ticketIssuingSystem);
        StarCurrencyWidget.Value = Widget(ItemType.StarCurrency, StoreScreenCategory.StarsCurrency, "stars_currency_panel",
            commands.Create<OpenNotEnoughStarsScreenCommand>());
    }

    CurrencyPanelItemWidgetViewModel Widget(ItemType item, StoreScreenCategory category, string source, ICommand? whenShort) =>
        new(items.Create(item), IsStoreAvailable, OpenStore(category, source), whenShort);

    /// <summary>
    /// Category and source are set on the command itself, so each counter needs one of its own.
    /// </summary>
    OpenStoreCommand OpenStore(StoreScreenCategory category, string source) =>
        commands.Create<OpenStoreCommand>().WithFocusCategory(category).WithSource(source);
}
