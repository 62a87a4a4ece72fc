using Dova.Engine.Injection;

namespace Dova.Commands;

/// <summary>Makes commands that get the services of the factory's own scope.</summary>
public sealed class CommandsFactory(IResolver resolver)
{
    public T Create<T>() where T : ICommand, new()
    {
        var command = new T();
        resolver.Inject(command);
        return command;
    }
}
