/*
 * Each launch creates a fresh LoadLevelCommand, which gets its level before Execute; the load
 * isn't awaited.
 */
using Dova.Commands;
using Dova.Core.Commands;

namespace Dova.Core.Levels;

public sealed class LevelLauncher(CommandsFactory commands) : ILevelLauncher
{
    public void Launch(LevelConfig level)
    {
        var load = commands.Create<LoadLevelCommand>();
        load.LevelConfig = level;
        load.Execute();
    }
}
