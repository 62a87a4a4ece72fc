using Dova.Commands;
using Dova.Engine.Injection;
using Dova.Engine.Tasks;
using Panto;

namespace Dova.UI.Commands;

/// <summary>Closes the current window. One that the main menu opened has nothing behind it, and leads to the start of the race.</summary>
public sealed class LeaveScreenCommand : ICommand
{
    [Inject] readonly UIFrame uiFrame = null!;
    [Inject] readonly CommandsFactory commands = null!;

    public void Execute()
    {
        var isLast = uiFrame.CurrentWindowPath.Count == 1;
        uiFrame.CloseCurrentWindow().Execute();
        if (isLast)
            commands.Create<OpenRaceStartScreenCommand>().ExecuteAsync().Forget(this);
    }
}
