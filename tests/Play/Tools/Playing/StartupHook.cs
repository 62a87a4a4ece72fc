using Dova.Engine;
using Dova.Engine.Baking;
using Dova.Play.Measuring;
using Dova.Play.Saving;

/// <summary>
/// The runtime calls this in a program that was started with DOTNET_STARTUP_HOOKS, before the program's own first line: so the real
/// game is played, started by the very command that a player types.
/// </summary>
static class StartupHook
{
    public static void Initialize()
    {
        if (Environment.GetCommandLineArgs().Contains(Bakery.Argument))
            return;
        // Our own scratch folder is for games inside this assembly.
        App.PersistentDataPath = Environment.GetEnvironmentVariable("DOVA_DATA")!;
        if (Environment.GetEnvironmentVariable(Evening.Choice) != null)
            Evening.Begin();
        else
            FirstRaceWatch.Begin();
    }
}
