using Dova.Common.VellExtensions;
using Dova.Engine;
using Panto;
using Vell;

namespace Dova.UI;

/// <summary>Most views are made when they are first wanted.</summary>
public static class ViewRegistration
{
    public static void EnsureRegistered<T>(this UIFrame uiFrame, IViewFactory viewFactory) where T : Component, IView
    {
        if (!uiFrame.IsViewRegistered<T>())
            uiFrame.RegisterView(viewFactory.Create<T>());
    }

    public static IWindowShowLauncher ShowWindow<T>(this UIFrame uiFrame, IViewFactory viewFactory, IViewModel viewModel)
        where T : Component, IWindow
    {
        uiFrame.EnsureRegistered<T>(viewFactory);
        return uiFrame.ShowWindow<T>().WithViewModel(viewModel);
    }

    /// <summary>Shows a window until the command is executed, also when that is while it still comes in; ends when it is hidden.</summary>
    public static async Task ShowUntilAsync<T>(this UIFrame uiFrame, IViewFactory viewFactory, IViewModel viewModel, IObservableCommand end)
        where T : Component, IWindow
    {
        var ended = end.WaitForExecuteAsync();
        await uiFrame.ShowWindow<T>(viewFactory, viewModel).ExecuteAsync();
        await ended;
        await uiFrame.HideWindow<T>().ExecuteAsync();
    }
}
