using Dova.Commands;
using Dova.Offers;
using Vell;

namespace Dova.Quests;

/// <summary>The way to the quests, among the tiles of the start screen.</summary>
public sealed class QuestsWidgetViewModel(QuestsAlertsDispatcher alerts, CommandsFactory commands)
    : TileViewModel(commands.Create<ShowQuestsScreenCommand>())
{
    public IReadOnlyObservableVariable<bool> HasAlert => alerts.HasAlert;
}
