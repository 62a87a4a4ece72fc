using Dova.Engine.Tasks;

namespace Dova.Commands;

/// <summary>An action that takes time. Executed as a plain command it runs on by itself, and the log gets its fault.</summary>
public interface IAsyncCommand : ICommand
{
    Task ExecuteAsync();

    void ICommand.Execute() => ExecuteAsync().Forget(this);
}
