using Dova.Commands;
using Dova.Engine.Injection;
using Panto;

namespace Dova.UI.Commands;

/// <summary>The screen before the race, as the screens that lead back to it know it.</summary>
public interface IRaceStartScreenPresenter
{
    Task ShowAsync();
}

public sealed class OpenRaceStartScreenCommand : IAsyncCommand
{
    [Inject] readonly IRaceStartScreenPresenter presenter = null!;

    public Task ExecuteAsync() => presenter.ShowAsync();
}

/// <summary>The screen before the race, as the panels over it know it.</summary>
public interface IRaceStartWindow : IWindow;
