using Dova.Commands;
using Dova.Engine.Injection;
using Panto;
using Vell;

namespace Dova.UI.Commands;

/// <summary>Tells the player of something new, until he has read it.</summary>
public abstract class AnnouncementViewModel<TContent> : ViewModel
{
    public ObservableCommand Continue { get; } = new();

    public abstract void SetReward(TContent content);
}

/// <summary>Opens an announcement with a new view model, and ends when the player has closed it.</summary>
public abstract class AnnouncementCommand<TScreen, TViewModel, TContent> : IAsyncCommand
    where TScreen : Window<TViewModel> where TViewModel : AnnouncementViewModel<TContent>, new()
{
    [Inject] readonly UIFrame uiFrame = null!;
    [Inject] readonly IViewFactory viewFactory = null!;
    [Inject] readonly IResolver resolver = null!;

    TContent content = default!;

    public IAsyncCommand SetContent(TContent announced)
    {
        content = announced;
        return this;
    }

    public Task ExecuteAsync()
    {
        var viewModel = new TViewModel();
        resolver.Inject(viewModel);
        viewModel.SetReward(content);
        return uiFrame.ShowUntilAsync<TScreen>(viewFactory, viewModel, viewModel.Continue);
    }
}
