using Vell.Utils;

namespace Panto;

/// <summary>A request to close a window, completed step by step and sent by one of the last two calls.</summary>
public interface IWindowHideLauncher
{
    /// <summary>In place of the window's own; null leaves it that.</summary>
    IWindowHideLauncher WithHideTransition(ITransition? transition);

    /// <summary>For the window that comes next.</summary>
    IWindowHideLauncher WithShowTransition(ITransition? transition);

    /// <summary>Goes back to this window, past those between.</summary>
    IWindowHideLauncher WithDestination(Type destination);

    /// <summary>Handed to the window that comes next.</summary>
    IWindowHideLauncher AddPayload(string key, object? value);

    /// <summary>Doesn't wait; a fault goes to the log.</summary>
    void Execute();
    Task ExecuteAsync();
}

/// <summary>A request to close a window.</summary>
public sealed class WindowHideSettings(Type viewType, Dictionary<string, object?> payload, ITransition? hideTransition,
    ITransition? showTransition, Type? destinationViewType) : IViewHideSettings
{
    public Type ViewType => viewType;

    /// <summary>Values for the window that comes in; shared, not copied.</summary>
    public Dictionary<string, object?> Payload => payload;
    public ITransition? HideTransition => hideTransition;
    public ITransition? ShowTransition => showTransition;

    /// <summary>Where to go back to; null for the window before.</summary>
    public Type? DestinationViewType => destinationViewType;
}

/// <inheritdoc/>
public sealed class WindowHideLauncher(Type windowType, Func<WindowHideSettings, Task> hideCallback) : IWindowHideLauncher
{
    readonly Dictionary<string, object?> payload = [];
    ITransition? hideTransition;
    ITransition? showTransition;
    Type? destinationViewType;

    public IWindowHideLauncher WithHideTransition(ITransition? transition)
    {
        hideTransition = transition;
        return this;
    }

    public IWindowHideLauncher WithShowTransition(ITransition? transition)
    {
        showTransition = transition;
        return this;
    }

    public IWindowHideLauncher WithDestination(Type destination)
    {
        destinationViewType = destination;
        return this;
    }

    public IWindowHideLauncher AddPayload(string key, object? value)
    {
        payload[key] = value;
        return this;
    }

    public void Execute() => ExecuteAsync().RunAndForget();

    public Task ExecuteAsync() =>
        hideCallback(new WindowHideSettings(windowType, payload, hideTransition, showTransition, destinationViewType));
}
