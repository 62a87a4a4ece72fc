using Dova.Commands;

namespace Dova.Tutorial;

/// <summary>Runs the lessons that are due. The game has none yet.</summary>
public sealed class RunTutorialCommand : IAsyncCommand
{
    public Task ExecuteAsync() => Task.CompletedTask;
}
