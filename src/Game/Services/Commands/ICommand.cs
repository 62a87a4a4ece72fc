namespace Dova.Commands;

/// <summary>One action of the game, made for one use or kept and executed again.</summary>
public interface ICommand
{
    void Execute();
}
