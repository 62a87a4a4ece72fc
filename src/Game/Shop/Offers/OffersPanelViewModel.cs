/*
 * Holds what the start screen's tiles are bound to. Initialize makes the widgets once, and Refresh
 * then publishes those whose quests or offers are available, so Initialize has to come first and
 * Refresh must follow a change in availability.
 */
using Dova.Commands;
using Dova.Engine.Injection;
using Dova.Quests;
using Vell;

namespace Dova.Offers;

/// <summary>The tiles on the start screen: the day's quests, and one for each offer that is to be had now.</summary>
public sealed class OffersPanelViewModel : ViewModel
{
    [Inject] readonly CommandsFactory commands = null!;
    [Inject] readonly IReadOnlyList<IOffer> offers = null!;
    [Inject] readonly QuestsDataManager quests = null!;
    [Inject] readonly QuestsAlertsDispatcher questAlerts = null!;

    QuestsWidgetViewModel questsWidget = null!;
    OfferWidgetViewModel[] offerWidgets = [];

    public ObservableVariable<QuestsWidgetViewModel> QuestsWidget { get; } = new();

    public ObservableCollection<OfferWidgetViewModel> OfferWidgets { get; } = [];

    public void Initialize()
    {
        questsWidget = new(questAlerts, commands);
        offerWidgets = [.. offers.Select(offer => offer.CreateWidget(commands))];
    }

    public void Refresh()
    {
        if (quests.IsAvailable.Value)
            QuestsWidget.Value = questsWidget;
        else
            QuestsWidget.Clear();
        // Widgets share their index with the offers they were made from. With the second of three
        // unavailable, the first and third remain, in order.
        OfferWidgets.Set(offerWidgets.Where((_, i) => offers[i].IsAvailable));
    }
}
