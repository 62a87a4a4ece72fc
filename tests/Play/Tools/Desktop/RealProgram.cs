using System.Diagnostics;

namespace Dova.Play.Desktop;

/// <summary>The game as a program of its own, started by a command that a player types.</summary>
sealed class RealProgram : IDisposable
{
    readonly Stopwatch clock = Stopwatch.StartNew();
    readonly string data;
    readonly Process game;

    /// <param name="folder">The one that the command is typed in.</param>
    /// <param name="data">For the player's saves.</param>
    /// <param name="variables">Further ones for its environment.</param>
    public RealProgram(string folder, string cache, string data, string[] command, params (string Name, string Value)[] variables)
    {
        this.data = data;
        foreach (var log in Logs())
            File.Delete(log);
        var start = new ProcessStartInfo(command[0], command[1..])
        {
            WorkingDirectory = folder,
            RedirectStandardOutput = true,
            Environment =
            {
                ["DOVA_DATA"] = data,
                ["XDG_CACHE_HOME"] = cache,
                ["SDL_AUDIO_DRIVER"] = "dummy",
                // The software driver compiles shaders far more slowly than a graphics card's: it keeps what it has.
                ["MESA_SHADER_CACHE_DIR"] = Path.Combine(Path.GetTempPath(), "dova-shaders"),
            },
        };
        foreach (var (name, value) in variables)
            start.Environment[name] = value;
        game = Process.Start(start)!;
        game.BeginOutputReadLine();
    }

    /// <summary>Waits until a race can be started, and gives the seconds since the command.</summary>
    public double AwaitRideable()
    {
        while (!game.HasExited && clock.Elapsed.TotalMinutes < 5 && !HasLoaded())
            Thread.Sleep(100);
        return HasLoaded() ? Math.Round(clock.Elapsed.TotalSeconds, 1) : double.PositiveInfinity;
    }

    /// <summary>Asked to end, it saves what it has measured.</summary>
    public void Dispose()
    {
        using (game)
        {
            Process.Start("kill", [$"{game.Id}"]).WaitForExit();
            if (!game.WaitForExit(TimeSpan.FromSeconds(5)))
                game.Kill(entireProcessTree: true);
        }
    }

    string[] Logs() => Directory.GetFiles(data, "events.log", SearchOption.AllDirectories);

    /// <summary>The game tells its publisher when the load screen has gone.</summary>
    bool HasLoaded() => Array.Exists(Logs(), log => File.ReadAllText(log).Contains("trackApplicationLoaded"));
}
