using Dova.Commands;
using Dova.Engine.Injection;
using Dova.Engine.Tasks;
using Panto;

namespace Dova.UI.Commands;

/// <summary>Opens the locker room in place of all windows, so that no way leads back to them.</summary>
public sealed class OpenLockerRoomScreenCommand : ICommand
{
    [Inject] readonly UIFrame uiFrame = null!;
    [Inject] readonly LockerRoomScreenViewModel viewModel = null!;

    public void Execute()
    {
        uiFrame.HideAllWindows().Forget(this);
        uiFrame.ShowWindow<LockerRoomScreen>().WithViewModel(viewModel).Execute();
    }
}
