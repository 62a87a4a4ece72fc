using Dova.Commands;
using Dova.Engine.Injection;
using Dova.Tickets;
using Dova.UI.Commands;
using Panto;
using Vell;

namespace Dova.UI;

/// <summary>Tells the player that he lacks a currency, and leads to its section of the store.</summary>
public abstract class NotEnoughScreenViewModel(StoreScreenCategory category, string? source) : ViewModel
{
    [Inject] readonly UIFrame uiFrame = null!;
    [Inject] readonly CommandsFactory commandsFactory = null!;

    OpenStoreCommand? openStoreCommand;

    public ObservableCommand GoToShop { get; } = new();

    public ObservableCommand Return { get; } = new();

    protected override void OnEnable()
    {
        GoToShop.ExecuteRequested += OpenStore;
        Return.ExecuteRequested += Close;
    }

    protected override void OnDisable()
    {
        GoToShop.ExecuteRequested -= OpenStore;
        Return.ExecuteRequested -= Close;
    }

    protected void Close() => uiFrame.CloseCurrentWindow().Execute();

    void OpenStore()
    {
        Close();
        openStoreCommand ??= commandsFactory.Create<OpenStoreCommand>().WithFocusCategory(category).WithSource(source);
        openStoreCommand.Execute();
    }
}

public sealed class NotEnoughStarsScreenViewModel() : NotEnoughScreenViewModel(StoreScreenCategory.StarsCurrency, "not_enough_stars_screen");

public sealed class NotEnoughTicketsScreenViewModel() : NotEnoughScreenViewModel(StoreScreenCategory.Tickets, null)
{
    [Inject] readonly TicketIssuingSystem tickets = null!;

    public ObservableVariable<int> MinutesPerTicket { get; } = new(0);

    protected override void OnEnable()
    {
        base.OnEnable();
        MinutesPerTicket.Value = (int)Math.Ceiling(tickets.IssuingRate.TotalMinutes);
    }
}
