namespace Dova.Commands;

public static class CommandsExtensions
{
    /// <summary>Starts the command and lets it run on by itself.</summary>
    public static void Execute(this IAsyncCommand command) => ((ICommand)command).Execute();
}
