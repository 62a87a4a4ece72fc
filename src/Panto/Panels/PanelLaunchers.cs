using Vell;
using Vell.Utils;

namespace Panto;

/// <summary>A request to show a panel, completed step by step and sent by one of the last two calls.</summary>
public interface IPanelShowLauncher
{
    /// <summary>Without one the panel keeps the view model it has.</summary>
    IPanelShowLauncher WithViewModel(IViewModel? viewModel);

    /// <summary>In place of the panel's own.</summary>
    IPanelShowLauncher WithPriority(PanelPriority priority);

    /// <summary>In place of the panel's own; null leaves it that.</summary>
    IPanelShowLauncher WithShowTransition(ITransition? transition);

    /// <summary>Has no effect: no panel makes way for another.</summary>
    IPanelShowLauncher WithHideTransition(ITransition? transition);

    /// <summary>Doesn't wait; a fault goes to the log.</summary>
    void Execute();

    /// <summary>Ends with the panel's transition.</summary>
    Task ExecuteAsync();
}

/// <summary>A request to hide a panel, completed step by step and sent by one of the last two calls.</summary>
public interface IPanelHideLauncher
{
    /// <summary>In place of the panel's own; null leaves it that.</summary>
    IPanelHideLauncher WithHideTransition(ITransition? transition);

    /// <summary>Has no effect: no panel comes in place of another.</summary>
    IPanelHideLauncher WithShowTransition(ITransition? transition);

    /// <summary>Doesn't wait; a fault goes to the log.</summary>
    void Execute();

    /// <summary>Ends with the panel's transition.</summary>
    Task ExecuteAsync();
}

/// <summary>A request to show a panel.</summary>
public sealed class PanelShowSettings(Type viewType, IViewModel? viewModel, PanelPriority? priority, ITransition? showTransition,
    ITransition? hideTransition) : IViewShowSettings
{
    public Type ViewType => viewType;
    public IViewModel? ViewModel => viewModel;

    /// <summary>Null leaves it to the view.</summary>
    public PanelPriority? Priority => priority;
    public ITransition? ShowTransition => showTransition;
    public ITransition? HideTransition => hideTransition;
}

/// <summary>A request to hide a panel.</summary>
public sealed class PanelHideSettings(Type viewType, ITransition? hideTransition, ITransition? showTransition) : IViewHideSettings
{
    public Type ViewType => viewType;
    public ITransition? HideTransition => hideTransition;
    public ITransition? ShowTransition => showTransition;
}

/// <inheritdoc/>
public sealed class PanelShowLauncher(Type panelType, Func<PanelShowSettings, Task> showCallback) : IPanelShowLauncher
{
    IViewModel? viewModel;
    PanelPriority? priority;
    ITransition? showTransition;
    ITransition? hideTransition;

    public IPanelShowLauncher WithViewModel(IViewModel? viewModel)
    {
        this.viewModel = viewModel;
        return this;
    }

    public IPanelShowLauncher WithPriority(PanelPriority priority)
    {
        this.priority = priority;
        return this;
    }

    public IPanelShowLauncher WithShowTransition(ITransition? transition)
    {
        showTransition = transition;
        return this;
    }

    public IPanelShowLauncher WithHideTransition(ITransition? transition)
    {
        hideTransition = transition;
        return this;
    }

    public void Execute() => ExecuteAsync().RunAndForget();

    public Task ExecuteAsync() => showCallback(new PanelShowSettings(panelType, viewModel, priority, showTransition, hideTransition));
}

/// <inheritdoc/>
public sealed class PanelHideLauncher(Type panelType, Func<PanelHideSettings, Task> hideCallback) : IPanelHideLauncher
{
    ITransition? hideTransition;
    ITransition? showTransition;

    public IPanelHideLauncher WithHideTransition(ITransition? transition)
    {
        hideTransition = transition;
        return this;
    }

    public IPanelHideLauncher WithShowTransition(ITransition? transition)
    {
        showTransition = transition;
        return this;
    }

    public void Execute() => ExecuteAsync().RunAndForget();

    public Task ExecuteAsync() => hideCallback(new PanelHideSettings(panelType, hideTransition, showTransition));
}
