namespace Dova.Commands;

public sealed class CallbackCommand(Action? callback) : ICommand
{
    public void Execute() => callback?.Invoke();
}
