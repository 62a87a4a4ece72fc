using Vell;

namespace Dova.Common;

/// <summary>Handlers that are let go of together, for those who listen to many things or to each item of a list.</summary>
public sealed class Subscriptions
{
    readonly List<Action> releases = [];

    public void On<T>(IReadOnlyObservableVariable<T> variable, ObservableVariableEventHandler<T> handler)
    {
        variable.Changed += handler;
        releases.Add(() => variable.Changed -= handler);
    }

    public void On<T>(IReadOnlyObservableVariable<T> variable, Action handler) => On(variable, _ => handler());

    public void On(IObservableCommand command, ObservableCommandEventHandler handler)
    {
        command.ExecuteRequested += handler;
        releases.Add(() => command.ExecuteRequested -= handler);
    }

    public void On<T>(IObservableCommand<T> command, ObservableCommandEventHandler<T> handler)
    {
        command.ExecuteRequested += handler;
        releases.Add(() => command.ExecuteRequested -= handler);
    }

    /// <summary>Can be filled again afterwards.</summary>
    public void Release()
    {
        foreach (var release in releases)
            release();
        releases.Clear();
    }
}
