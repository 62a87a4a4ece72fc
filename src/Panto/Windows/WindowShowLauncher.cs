using Vell;
using Vell.Utils;

namespace Panto;

/// <summary>A request to show a window, completed step by step and sent by one of the last five calls.</summary>
public interface IWindowShowLauncher
{
    /// <summary>Without one the window gets a new view model.</summary>
    IWindowShowLauncher WithViewModel(IViewModel? viewModel);

    /// <summary>A value that the window can take from its payload.</summary>
    IWindowShowLauncher AddPayload(string key, object? value);

    /// <summary>In place of the window's own; null leaves it that.</summary>
    IWindowShowLauncher WithShowTransition(ITransition? transition);

    /// <summary>For the window that is left.</summary>
    IWindowShowLauncher WithHideTransition(ITransition? transition);

    /// <summary>In place of the window's own.</summary>
    IWindowShowLauncher WithPriority(WindowPriority priority);

    /// <summary>Where closing this window leads, in place of the window before it.</summary>
    IWindowShowLauncher WithBackDestination(Type viewType);

    /// <summary>A second name under which this window counts as a destination.</summary>
    IWindowShowLauncher WithStubViewType(Type viewType);

    /// <summary>Doesn't wait; a fault goes to the log.</summary>
    void Execute();
    Task ExecuteAsync();

    /// <summary>Opens at once, whatever its priority; doesn't wait.</summary>
    void InForeground();

    /// <summary>Opens at once, whatever its priority.</summary>
    Task InForegroundAsync();

    /// <summary>Waits its turn while another window is open, whatever its priority.</summary>
    void Enqueue();
}

/// <summary>A request to show a window. <see cref="ViewModel"/> is filled in when the window gets a new one.</summary>
public sealed class WindowShowSettings(Type viewType, IViewModel? viewModel, Dictionary<string, object?> payload,
    ITransition? showTransition, ITransition? hideTransition, WindowPriority? priority, Type? backDestinationType, Type? stubViewType)
    : IViewShowSettings
{
    public Type ViewType => viewType;
    public IViewModel? ViewModel { get; set; } = viewModel;

    /// <summary>Values for the window that comes in; shared, not copied.</summary>
    public Dictionary<string, object?> Payload => payload;
    public ITransition? ShowTransition => showTransition;
    public ITransition? HideTransition => hideTransition;

    /// <summary>Null leaves it to the view.</summary>
    public WindowPriority? Priority => priority;

    /// <summary>Where closing the window leads; null for the window before it.</summary>
    public Type? BackDestinationType => backDestinationType;

    /// <summary>A second type under which the window counts as a destination.</summary>
    public Type? StubViewType => stubViewType;
}

/// <inheritdoc/>
public sealed class WindowShowLauncher(Type windowType, Func<WindowShowSettings, Task> showCallback) : IWindowShowLauncher
{
    readonly Dictionary<string, object?> payload = [];
    IViewModel? viewModel;
    ITransition? showTransition;
    ITransition? hideTransition;
    WindowPriority? priority;
    Type? backDestinationType;
    Type? stubViewType;

    public IWindowShowLauncher WithViewModel(IViewModel? viewModel)
    {
        this.viewModel = viewModel;
        return this;
    }

    public IWindowShowLauncher AddPayload(string key, object? value)
    {
        payload[key] = value;
        return this;
    }

    public IWindowShowLauncher WithShowTransition(ITransition? transition)
    {
        showTransition = transition;
        return this;
    }

    public IWindowShowLauncher WithHideTransition(ITransition? transition)
    {
        hideTransition = transition;
        return this;
    }

    public IWindowShowLauncher WithPriority(WindowPriority priority)
    {
        this.priority = priority;
        return this;
    }

    public IWindowShowLauncher WithBackDestination(Type viewType)
    {
        backDestinationType = viewType;
        return this;
    }

    public IWindowShowLauncher WithStubViewType(Type viewType)
    {
        stubViewType = viewType;
        return this;
    }

    public void Execute() => ExecuteAsync().RunAndForget();

    public Task ExecuteAsync() => Send(priority);

    public void InForeground() => InForegroundAsync().RunAndForget();

    public Task InForegroundAsync() => Send(WindowPriority.ForceForeground);

    public void Enqueue() => Send(WindowPriority.Enqueue).RunAndForget();

    Task Send(WindowPriority? sentPriority) => showCallback(new WindowShowSettings(
        windowType, viewModel, payload, showTransition, hideTransition, sentPriority, backDestinationType, stubViewType));
}
